#pragma once

#include "base/PlayArea.hpp"
#include "platform/display/Container.hpp"
#include "platform/text/TextField.hpp"

#include <cstdint>
#include <string_view>

/// The middle of the play area.
inline constexpr Point SCREEN_CENTER {PLAY_WIDTH / 2., PLAY_HEIGHT / 2.};

// These place and measure an object whose own origin is its top left corner. Places are rounded down to whole units.

/// Moves the object sideways until its middle is at x.
void centerX(DisplayObject& object, double x = SCREEN_CENTER.x);
/// Moves the object up or down until its middle is at y.
void centerY(DisplayObject& object, double y = SCREEN_CENTER.y);
void center(DisplayObject& object, Point middle = SCREEN_CENTER);
double rightOf(const DisplayObject& object);
double bottomOf(const DisplayObject& object);
Point middleOf(const DisplayObject& object);
Point middleOf(const Rect& area);
/// Centres the object in the area, and makes it smaller when it does not fit.
void scaleInto(DisplayObject& object, const Rect& area);

/// How a text in the game's font looks.
struct TextStyle {
    double size = 20;
    bool bold = false;
    std::uint32_t rgb = 0x000000;
    Align align = Align::Center;

    TextFormat format() const;
};

/// The colour of a message that says why a form was refused.
inline constexpr std::uint32_t ERROR_TEXT_RGB = 0xB60000;

/// The name with its first blank turned into a line break.
std::string onTwoLines(std::string_view name);

/// Adds a text whose box is as large as the text, now and after any change. Taps go through it.
TextField& addLabel(Container& parent, std::string_view text, const TextStyle& style);
/// Adds a text that wraps at the width, in a box whose height follows the text. Taps go through it.
TextField& addParagraph(Container& parent, std::string_view text, const TextStyle& style, double width);
/// Makes the letters of a plain text smaller until its box fits, for names and messages of any length.
void shrinkToFit(TextField& field, double maxWidth, double maxHeight);
