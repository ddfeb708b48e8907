/*
 * Animates a bordered panel by scaling one finished picture about its centre. display() and
 * remove() set the direction, update() moves the frame within its limits, and showFrame() turns
 * the frame into visibility, scale and position. The picture comes from drawPanel() and is kept
 * until resize() drops it, so an animation step moves and scales but does not draw again.
 */
#include "widgets/panels/DialogueBacking.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/display/Shape.hpp"
#include "widgets/panels/TrianglePatternDisplay.hpp"

#include <algorithm>
#include <array>

DialogueBacking::DialogueBacking(int width, int height)
    : DialogueBacking(width, height, &BrackleLibraryProxy::dialogueBox_topLeft, 0x65989C) {}

DialogueBackingGold::DialogueBackingGold(int width, int height)
    : DialogueBacking(width, height, &BrackleLibraryProxy::dialogueBoxGold_topLeft, 0xFFA402) {}

DialogueBacking::DialogueBacking(int width, int height, Art corner, std::uint32_t borderRgb)
    : _corner(corner), _borderRgb(borderRgb), _panel(add<BitmapDisplay>()) {
    resize(width, height);
}

void DialogueBacking::displayOpen() {
    _frame = totalFrames();
    showFrame();
}

void DialogueBacking::reset() {
    // Both values have to be set before update(1): from 0 and growing it passes the check there,
    // lands on frame 1 and hides the panel. While shrinking, it would return early and leave an
    // open panel on the screen.
    _frame = 0;
    _appears = true;
    update(1);
}

void DialogueBacking::update(double offset) {
    if (_appears ? _frame >= totalFrames() : _frame <= 1) return;
    // The limits keep currentFrame() - 1 a valid index of SIZES, even for a large offset: 9 + 2.5
    // becomes 10.
    _frame = std::clamp(_frame + (_appears ? offset : -offset), 1., static_cast<double>(totalFrames()));
    showFrame();
}

void DialogueBacking::resize(int width, int height) {
    _displayWidth = width;
    _displayHeight = height;
    // No picture means that it is outdated. showFrame() draws a new one at once if the panel is
    // visible, otherwise when it next reaches frame 2.
    _panel.setBitmap(nullptr);
    showFrame();
}

void DialogueBacking::showFrame() {
    constexpr std::array SIZES {0.01, 0.025, 0.2, 0.44, 0.64, 0.79, 0.89, 0.95, 0.98, 1.};
    static_assert(SIZES.size() == totalFrames());
    // Frame 1 is the closed state, so its size 0.01 is not seen. Leaving early also avoids the
    // index -1 while _frame is 0.
    _panel.setVisible(_frame >= 2);
    if (!_panel.visible()) return;
    if (!_panel.bitmap()) _panel.setBitmap(drawPanel());
    const double size = SIZES[static_cast<std::size_t>(currentFrame() - 1)];
    _panel.setScale(size);
    // Half of the space left over goes on each side. At frame 5 a panel 400 wide has the scale
    // 0.64, is 256 wide and stands at x = 72.
    _panel.setPosition(_displayWidth * (1 - size) / 2, _displayHeight * (1 - size) / 2);
}

Picture DialogueBacking::drawPanel() const {
    constexpr double BORDER = 4;
    const auto makeCorner = [this] { return (artLibrary().*_corner)(); };
    const double width = _displayWidth;
    const double height = _displayHeight;
    const double corner = makeCorner()->width();
    // One unit below the corners, so that nothing shines through where they meet.
    const double start = corner - 1;
    // With a width of 300 and corners of 20, start is 19 and across is 262. The strip ends at 281,
    // one unit under the right corner too.
    const double across = width - 2 * start;
    const double down = height - 2 * start;
    Container panel;
    auto& sheet = panel.add<Shape>();
    // Two crossing rectangles leave the four corners free for the art. Both border rectangles must
    // come before the white ones, or the second would paint a coloured bar across the white.
    sheet.addRectangle({start, 0, across, height}, Paint::flat(_borderRgb));
    sheet.addRectangle({0, start, width, down}, Paint::flat(_borderRgb));
    sheet.addRectangle({start, BORDER, across, height - 2 * BORDER}, Paint::flat(0xFFFFFF));
    sheet.addRectangle({BORDER, start, width - 2 * BORDER, down}, Paint::flat(0xFFFFFF));

    const Rect middle {BORDER, corner, width - 2 * BORDER, height - 2 * corner};
    addStretched(panel, std::make_shared<TrianglePatternDisplay>(_displayWidth, _displayHeight), middle);
    // This white veil lies over the triangles. It is opaque for about the upper fifth and then
    // fades, so the pattern shows more strongly towards the bottom.
    panel.add<Shape>().addRectangle(
        middle, Paint::down(middle, {{0, 0xFFFFFF}, {50 / 255., 0xFFFFFF}, {1, 0xFFFFFF, 0}}));

    addStretched(panel, makeCorner(), {0, 0, corner, corner});
    // A negative size runs back from the given point and mirrors the art, so one upper left corner
    // serves for all four.
    addStretched(panel, makeCorner(), {width, 0, -corner, corner});
    addStretched(panel, makeCorner(), {0, height, corner, -corner});
    addStretched(panel, makeCorner(), {width, height, -corner, -corner});
    return drawSharp(panel);
}
