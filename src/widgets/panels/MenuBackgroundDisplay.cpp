/*
 * Composes the menu background from a gradient, snack art and a white panel, and flattens it to
 * one picture of the screen's size. The pictures are cached by menu width, so drawAhead() and a
 * later display of the same width share one drawing.
 */
#include "widgets/panels/MenuBackgroundDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/display/Shape.hpp"
#include "platform/painting/Draw.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/panels/TrianglePatternDisplay.hpp"

namespace {

Picture drawMenu(int menuWidth) {
    constexpr double WIDTH = ProjectSettings::defaultWidth();
    constexpr double HEIGHT = ProjectSettings::defaultHeight();
    constexpr double STRIP = 5;
    constexpr std::uint32_t GREEN = 0x00836F;
    constexpr std::uint32_t SKY = 0x96D4D0;
    BrackleLibraryProxy& library = artLibrary();
    Container screen;
    // The pieces stack in the order in which they are added, so the order of the steps below
    // decides what covers what.
    const auto place = [&](std::shared_ptr<Clip> piece, double x, double y) {
        piece->setPosition(x, y);
        screen.addChild(std::move(piece));
    };
    const Rect all {0, 0, WIDTH, HEIGHT};
    screen.add<Shape>().addRectangle(all, Paint::down(all, {{40 / 255., SKY}, {215 / 255., GREEN}}));
    const auto right = library.snacksBackRight();
    place(library.snacksBackLeft(), 0, 131);
    place(right, WIDTH - right->width(), 145);

    const auto side = library.mainMenuSide();
    const double left = (WIDTH - menuWidth) / 2;
    const double sideWidth = side->width();
    const double top = HEIGHT - side->height();
    // The face reaches one unit under each side piece, so that no gap shows. With a menu of 590
    // and sides of 20 it is 552 wide instead of 550. The strip above it stays green as the panel's
    // upper border.
    const Rect face {left + sideWidth - 1, top + STRIP, menuWidth - 2 * sideWidth + 2, side->height() - STRIP};
    auto& sheet = screen.add<Shape>();
    sheet.addRectangle({face.x, top, face.width, STRIP}, Paint::flat(GREEN));
    sheet.addRectangle(face, Paint::flat(0xFFFFFF));
    addStretched(screen, std::make_shared<TrianglePatternDisplay>(toInt(face.width), toInt(face.height)), face);
    // White at the top and clear at the bottom, this lets the triangles emerge gradually
    // downwards.
    screen.add<Shape>().addRectangle(face, Paint::down(face, {{0, 0xFFFFFF}, {1, 0xFFFFFF, 0}}));
    addStretched(screen, side, {left, top, sideWidth, side->height()});
    // The negative width mirrors the left side's art; the piece runs back from the panel's right
    // edge.
    addStretched(screen, library.mainMenuSide(), {left + menuWidth, top, -sideWidth, side->height()});
    // These snacks come last because they stand in front of the panel.
    place(library.snacksFront(), 0, 364);
    return draw(screen, {.canvasWidth = WIDTH, .canvasHeight = HEIGHT});
}

Picture cachedMenu(int menuWidth) {
    // The width is part of the key, such as "menuBackground590"; without it, menus of different
    // widths would get the same picture.
    return drawOnce("menuBackground" + toText(menuWidth), [=] { return drawMenu(menuWidth); })[0];
}

} // namespace

MenuBackgroundDisplay::MenuBackgroundDisplay(int menuWidth) : ArtDisplay([=] { return cachedMenu(menuWidth); }) {}

void MenuBackgroundDisplay::drawAhead(int menuWidth) {
    // The returned picture can be dropped, since the cache is what matters here.
    cachedMenu(menuWidth);
}
