#pragma once

#include "platform/text/TextField.hpp"

#include <string_view>

// These are for messages from the service, which may have any length. The field must come from addParagraph and be as
// wide as the area. Its letters shrink until the text fits, and what is too much even then is cut off.

/// Puts a plain text into the middle of the area.
void fitInto(TextField& field, const Rect& area);
/// Sets markup as the field's text, and puts it into the middle of the area.
void fitMarkupInto(TextField& field, std::string_view markup, const Rect& area);
