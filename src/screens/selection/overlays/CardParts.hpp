#pragma once

#include "platform/display/Container.hpp"
#include "widgets/Layout.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

#include <memory>
#include <string>
#include <string_view>

// What the character overlay and the pet overlay have in common, apart from their FlipBox.

/// Adds a text in the middle of the area. A long one shrinks and wraps, and never leaves the area.
void addCardText(Container& page, std::string_view text, const TextStyle& style, const Rect& area);
/// Adds the icon of a school, in any spelling. A school that the game does not know has none.
void addSchoolIcon(Container& page, std::string_view school, Point middle);

/// Adds a heading across the top edge of the panel.
void addHeader(Container& view, std::shared_ptr<const DisplayObject> art, const Rect& panel);
/// Adds the button in the bottom right corner of the panel. Its action plays the click sound, since it may do nothing.
IButton& addSelectButton(
    ButtonGroup& buttons, Container& parent, std::string_view id, const Rect& panel, ButtonGroup::Action action);
