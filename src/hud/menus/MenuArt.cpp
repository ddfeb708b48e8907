/*
 * Draws small pictures from text, shapes and library art. Each function makes a string key from
 * its parameters and gives drawOnce() a callback that does the drawing. A new parameter that
 * changes the look has to go into the key too, or different pictures would share one entry.
 */
#include "hud/menus/MenuArt.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/SharpArt.hpp"
#include "hud/Placement.hpp"
#include "platform/display/Shape.hpp"

namespace {

constexpr std::uint32_t WHITE = 0xFFFFFF;
constexpr std::uint32_t INK = 0x3A2140;
constexpr Rect DISC {0, 0, 53, 53};
constexpr double SIGN_SIZE = 2.45;
constexpr double SIGN_INSET = 2;
constexpr double STAT_BAR_HEIGHT = 42;

} // namespace

Picture menuText(const std::string& text, double size, std::uint32_t rgb, Rim rim) {
    // Size, colour and rim are part of the key, so the same text in another look gets its own
    // picture.
    const std::string look = toText(size) + ' ' + std::to_string(rgb) + (rim == Rim::Yes ? " rim " : " ");
    return drawOnce("menuText " + look + text, [&] {
        TextField field({.font = "Verdana", .size = size, .rgb = rgb, .bold = true}, text);
        field.setAutoSize(true);
        if (rim == Rim::Yes) field.setFilter({.glowRgb = INK, .glowBlur = 2, .glowStrength = 8});
        return drawSharp(field);
    })[0];
}

Picture buyIcon(School school) {
    return drawOnce(std::string(schoolName(school)) + "SaleIcon", [&] {
        Container icon;
        // The disc is added first so that it lies behind the sign.
        icon.add<Shape>().addEllipse(DISC, Paint::flat(WHITE));
        const auto sign = artLibrary().getPetTowerIcon(schoolName(school));
        sign->setScale(SIGN_SIZE);
        sign->setPosition(SIGN_INSET, SIGN_INSET);
        icon.addChild(sign);
        return drawSharp(icon);
    })[0];
}

Picture statBar(int width) {
    return drawOnce("statBar" + toText(width), [&] {
        // Multiplying by 1. makes the width a double, as braces do not allow an int variable to be
        // narrowed to one.
        const Rect whole {0, 0, 1. * width, STAT_BAR_HEIGHT};
        // The three layers are nested and drawn from the largest to the smallest, so each leaves
        // an edge of the one before in sight. For a width of 165 the rim is 161 by 38 and the face
        // 156 by 33.
        const Rect rim = widened(whole, -2, -2);
        const Rect face = widened(rim, -2.5, -2.5);
        Shape bar;
        bar.addRectangle(whole, Paint::flat(WHITE), 10, 10);
        bar.addRectangle(rim, Paint::flat(0x65989C), 9, 9);
        bar.addRectangle(face, Paint::down(face, {{0, WHITE}, {1, 0xA2C4C4}}), 8, 8);
        return drawSharp(bar);
    })[0];
}
