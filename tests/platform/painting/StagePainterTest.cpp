/*
 * Checks that StagePainter, which keeps its pixels from one paint() to the next and repaints what
 * has changed, shows the same as painting everything at once. Each test changes objects on a
 * Stage, calls paint() and reads the painter's pixels, or compares them with a fresh painter or
 * with draw(). The result of paint() tells whether anything had to be painted. Other tests cover
 * edges between pixels and sizes or scales at the extremes.
 */
#include "platform/painting/StagePainter.hpp"
#include "base/Random.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Shape.hpp"
#include "platform/display/Stage.hpp"
#include "platform/painting/Draw.hpp"
#include "platform/text/TextField.hpp"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <span>

namespace {

// Rows follow each other without a gap, pixelWidth() pixels each. The top byte is dropped, so an
// untouched pixel counts as black, 0.
std::uint32_t rgbAt(const StagePainter& painter, int x, int y) {
    return painter.pixels()[y * painter.pixelWidth() + x] & 0xFFFFFF;
}

// Of any channel of any pixel.
int greatestDifference(const StagePainter& one, const StagePainter& other) {
    int greatest = 0;
    for (int i = 0; i < one.pixelWidth() * one.pixelHeight(); ++i)
        for (const int shift : {0, 8, 16}) {
            const auto channel = [&](const StagePainter& painter) {
                return static_cast<int>(painter.pixels()[i] >> shift & 255);
            };
            greatest = std::max(greatest, std::abs(channel(one) - channel(other)));
        }
    return greatest;
}

TEST(StagePainter, PaintsOnlyWhatHasChanged) {
    Stage stage(700, 500); // Its corner lies 30 and 10 units outside the middle area.
    StagePainter painter;
    EXPECT_TRUE(painter.paint(stage));
    // The first call paints even an empty stage; without a change the second has nothing to do.
    EXPECT_FALSE(painter.paint(stage));

    auto& dot = stage.add<BitmapDisplay>(std::make_shared<Bitmap>(2, 2, 1, 0xFF102030));
    EXPECT_TRUE(painter.paint(stage));
    // The dot's place (0, 0) is the origin of the middle area, hence pixel (30, 10).
    EXPECT_EQ(rgbAt(painter, 30, 10), 0x102030);
    EXPECT_EQ(rgbAt(painter, 32, 10), 0);

    dot.setX(0.2); // Still the same pixel.
    EXPECT_FALSE(painter.paint(stage));
    dot.setX(1);
    EXPECT_TRUE(painter.paint(stage));
    // From x = 1 the dot covers columns 31 and 32. Column 30 must be cleared, so the old place is
    // repainted as well as the new one.
    EXPECT_EQ(rgbAt(painter, 30, 10), 0);
    EXPECT_EQ(rgbAt(painter, 32, 10), 0x102030);

    // Even without a pixel the new size counts as a change once, not at each call.
    stage.resize(0, 0);
    EXPECT_TRUE(painter.paint(stage));
    EXPECT_FALSE(painter.paint(stage));
}

// Only the changed area of each band is painted again. Whatever comes, goes and moves: the picture must be the one that
// somebody sees who paints it all at once. Where an area cuts through a slanting edge, cairo gives that another shade,
// by 12 of 255 at most.
TEST(StagePainter, WhatIsPaintedPieceByPieceIsTheWholePicture) {
    // The fixed seed gives the same steps in each run, so a failure can be repeated.
    Random random(7);
    const auto upTo = [&](double end) { return random.next() * end; };
    Stage stage(200, 150);
    auto& screen = stage.add<Container>();
    // Puts the screen's origin at the top left pixel. At a scale of 1.25 the stage is 160 by 120
    // of its units.
    screen.setPosition(stage.corner().x, stage.corner().y);
    screen.setScale(1.25);

    Shape ball;
    ball.addEllipse({0, 0, 20, 20}, Paint::outward({0, 0, 20, 20}, {{0, 0xFF8800}, {1, 0x0044FF, 0.5}}));
    // The first ball has the density of the screen and fits it pixel by pixel as long as it is not
    // stretched or turned. The second must be scaled, and the third is a single half-transparent
    // pixel.
    const Picture pictures[] = {
        draw(ball, {.density = 1.25}), draw(ball, {.density = 2}), std::make_shared<Bitmap>(1, 1, 1, 0x80FF0000),
        std::make_shared<Bitmap>(30, 20, 1.25, 0xFF00AA00)->trimmed()}; // The last one hides what is below.
    // Lives through all steps, so what an earlier step left behind would still be seen. The
    // painter it is compared with is new in each step.
    StagePainter painter(4);
    for (int step = 0; step < 300; ++step) {
        const int count = screen.childCount();
        std::shared_ptr<DisplayObject> object;
        if (count < 12 && random.next() < 0.5) {
            if (random.next() < 0.2) {
                auto shape = std::make_shared<Shape>();
                shape->addPolygon({{0, 0}, {upTo(40), 3}, {5, upTo(40)}}, Paint::flat(0x33CCFF, 0.7));
                object = shape;
            } else {
                object = std::make_shared<BitmapDisplay>(pictures[random.below(4)]);
            }
            // One more than the count, so that the topmost place can be chosen too.
            screen.addChildAt(object, random.below(count + 1));
        } else if (count > 0) {
            object = screen.childAt(random.below(count));
            // The pointer keeps the removed object alive. What is set on it below must not show,
            // but the place it has left must be repainted.
            if (random.next() < 0.2) object->removeFromParent();
        }
        // Nothing was added and there was nothing to choose from.
        if (!object) continue;
        // From -20 up to 160 and 120: objects hang over the edges or lie outside altogether.
        object->setPosition(upTo(180) - 20, upTo(140) - 20);
        if (random.next() < 0.3) object->setWidth(upTo(60));
        if (random.next() < 0.2) object->setRotation(upTo(360));
        // A third of these values are above 1, beyond fully opaque.
        if (random.next() < 0.2) object->setAlpha(upTo(1.5));

        painter.paint(stage);
        StagePainter whole(1);
        whole.paint(stage);
        ASSERT_LE(greatestDifference(painter, whole), 12) << "in step " << step;
    }
}

// Most pictures on the stage are copied by hand, all others by cairo.
TEST(StagePainter, CopiedPicturesAreMixedLikeAllOthers) {
    Random random(1);
    Bitmap shades(256, 100), ground(256, 100);
    for (int y = 0; y < 100; ++y)
        for (int x = 0; x < 256; ++x) {
            // Column x has alpha x, so each of the 256 alphas meets 100 random colours on an
            // opaque random ground.
            shades.setPixel(
                x, y, static_cast<std::uint32_t>(x) << 24 | static_cast<std::uint32_t>(random.below(1 << 24)));
            ground.setPixel(x, y, 0xFF000000 | static_cast<std::uint32_t>(random.below(1 << 24)));
        }
    Stage stage(256, 100);
    auto& screen = stage.add<Container>();
    screen.setPosition(stage.corner().x, stage.corner().y);
    screen.add<BitmapDisplay>(ground.trimmed());
    screen.add<BitmapDisplay>(shades.trimmed());
    StagePainter painter;
    painter.paint(stage);
    // Compared without tolerance: copying by hand must round exactly as draw() does.
    EXPECT_TRUE(painter.picture()->samePixels(*draw(screen, {.ownPlace = false})));
}

// Corners, one-pixel strips and a fill, all half transparent: a gap or an overlap would show as another colour.
TEST(StagePainter, PanelsHoldTogetherWhileTheySlide) {
    for (const int height : {480, 500, 533, 600, 720, 768, 800, 900, 1080, 1200}) {
        const double scale = height / 480.;
        Stage stage(600, 400);
        auto& screen = stage.add<Container>();
        screen.setPosition(stage.corner().x, stage.corner().y);
        screen.setScale(scale);

        struct Span {
            double at, length;
            int pixels;
        };
        constexpr int CORNER = 14;
        // In pixels the pieces are 14, 198.5 and 14 wide, so the middle one ends at 212.5. The
        // whole panel is 226.5 by 169.5 pixels, which could become 226 or 227 wide depending on
        // where it lies.
        const double edge = CORNER / scale, width = 198.5 / scale, length = 141.5 / scale; // They meet on half pixels.
        auto& panel = screen.add<Container>();
        for (const Span& x : {Span {0, edge, CORNER}, {edge, width, 1}, {edge + width, edge, CORNER}}) {
            for (const Span& y : {Span {0, edge, CORNER}, {edge, length, 1}, {edge + length, edge, CORNER}}) {
                // Density equals the scale, so the corners need no scaling. The pieces between
                // them are one pixel that is stretched along one side, or along both in the
                // middle.
                auto& part = panel.add<BitmapDisplay>(std::make_shared<Bitmap>(x.pixels, y.pixels, scale, 0x80FFFFFF));
                part.setPosition(x.at, y.at);
                part.setWidth(x.length);
                part.setHeight(y.length);
            }
        }

        StagePainter painter(1);
        std::set<std::ptrdiff_t> areas;
        for (int frame = 0; frame < 20; ++frame) {
            // Steps of broken size bring the edges to ever other fractions of a pixel. Even at the
            // largest scale, 2.5, the panel stays within the stage, so its area is never cut.
            panel.setPosition(20.2 + frame * 3, 30.1 + frame * 1.7);
            painter.paint(stage);
            const std::span pixels(
                painter.pixels(), static_cast<std::size_t>(stage.pixelWidth() * stage.pixelHeight()));
            const auto count = [&](std::uint32_t rgb) {
                return std::ranges::count(pixels, rgb, [](std::uint32_t pixel) { return pixel & 0xFFFFFF; });
            };
            // Half-transparent white on black gives 0x808080. Where two pieces overlapped it would
            // be about 0xC0C0C0, and a partly covered pixel would have yet another shade.
            areas.insert(count(0x808080));
            ASSERT_EQ(count(0) + count(0x808080), std::ssize(pixels)) << "height " << height << ", frame " << frame;
        }
        // The set keeps different areas only, so one entry means the same number of pixels in all
        // 20 frames.
        EXPECT_EQ(areas.size(), 1u) << "The panel changes its size on the way at height " << height;
    }
}

TEST(StagePainter, AStretchedPixelIsFullToItsEdges) {
    Stage stage(640, 480);
    stage.add<BitmapDisplay>(std::make_shared<Bitmap>(1, 1, 1, 0xFFFFFFFF));
    auto& veil = *stage.childAt(0);
    veil.setWidth(640);
    veil.setHeight(480);
    StagePainter painter;
    painter.paint(stage);
    // If the pixel were blended with clear surroundings while it is enlarged, the stage would fade
    // towards its edges.
    for (const auto& [x, y] : {std::pair {0, 0}, {639, 0}, {0, 479}, {639, 479}, {320, 240}})
        EXPECT_EQ(rgbAt(painter, x, y), 0xFFFFFF) << x << ", " << y;

    // From 10.6 to 10.8 the line covers no pixel's centre. Its start is rounded to 11, and that
    // one column is painted in full.
    veil.setWidth(0.2); // At least one pixel stays of a thin line.
    veil.setX(10.6);
    painter.paint(stage);
    EXPECT_EQ(rgbAt(painter, 11, 100), 0xFFFFFF);
    EXPECT_EQ(rgbAt(painter, 10, 100), 0);
    EXPECT_EQ(rgbAt(painter, 12, 100), 0);
}

TEST(StagePainter, GoesOnPaintingAfterWhatCannotBePainted) {
    for (const double scale : {1.4e-16, 1e-5, 3e-5, 1e12}) {
        Stage stage(640, 480);
        StagePainter painter;
        auto& odd = stage.add<BitmapDisplay>(std::make_shared<Bitmap>(50, 50, 1, 0xFFFF0000));
        odd.setPosition(100, 100);
        odd.setScale(scale);
        stage.add<BitmapDisplay>(std::make_shared<Bitmap>(2, 2, 1, 0xFF102030)).setPosition(300, 100);
        painter.paint(stage);
        // For the huge scale only what comes afterwards is checked.
        if (scale < 1) {
            EXPECT_EQ(rgbAt(painter, 300, 100), 0x102030) << scale;
        }
        // A cairo context keeps its first error and ignores what is drawn later. The same painter
        // must therefore recover by itself once the scale is normal again.
        odd.setScale(1);
        painter.paint(stage);
        EXPECT_EQ(rgbAt(painter, 100, 100), 0xFF0000) << scale;
        EXPECT_EQ(rgbAt(painter, 300, 100), 0x102030) << scale;
    }
}

TEST(StagePainter, PaintsAStageOrATextThatIsWiderThanAnyBitmap) {
    // A cairo image may be at most 32767 pixels wide. The stage is wider, and so is the line of
    // 5000 letters.
    Stage stage(40'000, 480);
    auto& text = stage.add<TextField>(TextFormat {.size = 20, .rgb = 0xFFFFFF}, std::string(5000, 'M'));
    text.setAutoSize(true);
    StagePainter painter;
    painter.paint(stage);
    // The text starts at the middle area's corner, pixel (40000 - 640) / 2 = 19680 of the row. Row
    // 14 runs through the letters, and one fully white pixel proves that they were painted.
    const auto line = std::span(painter.pixels() + 14 * painter.pixelWidth(), painter.pixelWidth());
    EXPECT_TRUE(std::ranges::any_of(line, [](std::uint32_t pixel) { return (pixel & 0xFFFFFF) == 0xFFFFFF; }));
}

} // namespace
