#pragma once

#include "assets/svg/ElementStyle.hpp"

/// The words of a text element as an outline. Each letter stands by itself, without kerning, so that it can be moved
/// and turned.
Outline writeLetters(const XmlNode& text, const ElementStyle& style);
