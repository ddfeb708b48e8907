/*
 * Checks how draw() turns display objects into pictures: their size in pixels and units, their
 * place, filters, gradients and fading. Each test builds a small object, draws it and reads single
 * pixels, whose top byte is alpha. The last test goes through Snapshot and drawAll() instead,
 * where looks are gathered first and drawn together, and equal looks share one picture.
 */
#include "platform/painting/Draw.hpp"

#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Clip.hpp"
#include "platform/display/Container.hpp"
#include "platform/display/Shape.hpp"

#include <gtest/gtest.h>

#include <cmath>

namespace {

constexpr std::uint32_t RED = 0xFFFF0000;

// Adds its one rectangle on construction, so that a shape can be made within a single expression
// or by Container::add().
struct Rectangle : Shape {
    explicit Rectangle(const Rect& area, const Paint& paint = Paint::flat(0xFF0000)) { addRectangle(area, paint); }
};

TEST(Draw, DensityIsForSharpnessAndFactorForSize) {
    const Rectangle piece({0, 0, 12, 8});
    struct Case {
        const char* use;
        DrawOptions options;
        int pixelWidth, pixelHeight;
        double width, height;
    };
    // Pixels are size times factor times density, units are size times factor alone. The map: 12 *
    // 0.25 * 2 = 6 pixels, shown 12 * 0.25 = 3 units wide. A canvas takes the place of the
    // object's own size: 20 * 1.5 = 30 pixels.
    for (const Case& one : {
             Case {"as large as it is, on a window of 720", {.density = 1.5}, 18, 12, 12, 8},
             Case {"digits of twice the size", {.density = 1.5, .factor = 2}, 36, 24, 24, 16},
             Case {"a small preview, shown large", {.density = 0.25}, 3, 2, 12, 8},
             Case {"a map at a quarter of its size", {.density = 2, .factor = 0.25}, 6, 4, 3, 2},
             Case {"in a screen laid out in pixels", {.factor = 1.5}, 18, 12, 18, 12},
             Case {"wider only", {.density = 1.5, .factorX = 2}, 36, 12, 24, 8},
             Case {"on a canvas", {.density = 1.5, .canvasWidth = 20, .canvasHeight = 4}, 30, 6, 20, 4},
         }) {
        const Picture picture = draw(piece, one.options);
        EXPECT_EQ(Point(picture->pixelWidth(), picture->pixelHeight()), Point(one.pixelWidth, one.pixelHeight))
            << one.use;
        // A BitmapDisplay takes its size from pixels and density, so this also proves that the
        // picture carries a density that fits.
        const BitmapDisplay display(picture);
        EXPECT_EQ(Point(display.width(), display.height()), Point(one.width, one.height)) << one.use;
    }
}

TEST(Draw, BrokenSizesBecomeWholePixels) {
    struct Case {
        double size;
        PixelSize rule;
        int pixels;
        std::uint32_t lastAlpha;
    };
    // StretchUp widens 12.3 to 13 full pixels, while Round keeps the size and leaves the last of
    // the 13 pixels for 12.5 half covered, alpha 128. Errors of floating point must not add or
    // cost a pixel: 480 * (481 / 480.) stays 481, and 12.9999999 is not cut to 12. An empty size
    // still gives one clear pixel.
    for (const Case& one :
         {Case {12.3, PixelSize::StretchUp, 13, 255},
          {12.3, PixelSize::Cut, 12, 255},
          {12.3, PixelSize::Round, 12, 255},
          {12.5, PixelSize::Round, 13, 128},
          {480 * (481 / 480.), PixelSize::StretchUp, 481, 255},
          {12.9999999, PixelSize::Cut, 13, 255},
          {0, PixelSize::StretchUp, 1, 0}}) {
        const Picture picture = draw(Rectangle({0, 0, one.size, 5}), {.size = one.rule});
        EXPECT_EQ(picture->pixelWidth(), one.pixels) << one.size;
        EXPECT_EQ(picture->pixel(one.pixels - 1, 2) >> 24, one.lastAlpha) << one.size;
    }
}

TEST(Draw, ShowsWhatTheObjectHoldsAtItsPlaceButNotHowItIsShown) {
    Container art;
    art.add<Rectangle>(Rect {0, 0, 12, 12});
    // Hidden and on top: if it were drawn, the pixels below would be green instead of red.
    art.add<Rectangle>(Rect {0, 0, 12, 12}, Paint::flat(0x00FF00)).setVisible(false);
    art.setPosition(5, 3); // Leaves a margin, and the far edges are cut off.
    art.setScale(3);
    art.setAlpha(0.2);
    art.setVisible(false);
    const Picture placed = draw(art);
    // The picture begins at the parent's origin and is 12 wide like the content, so the shift by 5
    // leaves only 7 red columns. A scale of 3 would have made it larger.
    EXPECT_EQ(placed->pixelWidth(), 12);
    EXPECT_EQ(placed->pixel(4, 3), 0u);
    EXPECT_EQ(placed->pixel(5, 2), 0u);
    EXPECT_EQ(placed->pixel(5, 3), RED);
    EXPECT_EQ(placed->pixel(11, 11), RED);
    EXPECT_EQ(draw(art, {.ownPlace = false})->pixel(0, 0), RED);
    // Drawing without the object's own scale must not alter the object itself.
    EXPECT_EQ(art.scaleX(), 3);

    art.childAt(0)->setAlpha(0.5); // What lies inside fades as it is shown.
    // 255 * 0.5 gives 128. If the container's own alpha of 0.2 counted too, it would be about 26.
    EXPECT_EQ(draw(art)->pixel(8, 8) >> 24, 128u);
}

// On premultiplied colours the brightening would count twice for the half-transparent red.
TEST(Draw, FiltersWorkOnTheColoursThatAreSeen) {
    Container art;
    art.add<Rectangle>(Rect {0, 0, 40, 40}, Paint {}); // Room for the glow.
    art.add<Rectangle>(Rect {10, 10, 20, 20}, Paint::flat(0xFF0000, 0.5));
    constexpr double R = 0.3, G = 0.6, B = 0.1;
    // Each row holds the factors for red, green, blue and alpha and then an offset. Red gives 255
    // * 0.3 + 50 = 126.5 in each channel. On premultiplied values it would be 128 * 0.3 + 50 = 88,
    // which becomes about 176 once alpha is divided out.
    art.setFilter({.colorMatrix = {R, G, B, 0, 50, R, G, B, 0, 50, R, G, B, 0, 50, 0, 0, 0, 1, 0}});
    const std::uint32_t gray = draw(art)->pixel(20, 20);
    EXPECT_EQ(gray >> 24, 128u);
    for (const int shift : {0, 8, 16}) EXPECT_NEAR(gray >> shift & 255, 255 * R + 50, 2);

    art.setFilter({.glowRgb = 0x0000FF, .glowBlur = 6});
    const Picture glowing = draw(art, {.density = 2});
    // Takes units: at density 2, unit x lies at pixel 2x, and row 40 is the middle of the square.
    // The square begins at unit 10, so 8 and 6 are 2 and 4 units away from it, and 2 lies 8 units
    // away, out of reach.
    const auto alphaAt = [&](int x) { return glowing->pixel(x * 2, 40) >> 24; };
    EXPECT_EQ(glowing->pixel(16, 40) & 0xFFFFFF, 0x0000FFu);
    EXPECT_GT(alphaAt(8), alphaAt(6));
    EXPECT_GT(alphaAt(6), 0u);
    EXPECT_EQ(alphaAt(2), 0u) << "It reaches 6 units, whatever the density";
}

// A white button's plate: half-ellipses at its ends, and a face that darkens from top to bottom.
TEST(Draw, PlatesHaveRoundEndsAndGradients) {
    Shape plate;
    const Rect area {0, 0, 124, 32};
    // 22 and 111 are whole widths and heights of the corners. 111 is more than the plate's height
    // of 32 and is limited to it, which leaves radii of 11 and 16.
    plate.addRectangle(area, Paint::down(area, {{0, 0x00FF00}, {1, 0x6BCA0B}}), 22, 111);
    const Picture picture = draw(plate);
    EXPECT_EQ(picture->pixel(0, 0), 0u);
    // With round corners of radius 11 this pixel would be partly covered, since its inner corner
    // (3, 4) is 10.6 from the centre (11, 11).
    EXPECT_EQ(picture->pixel(2, 3), 0u) << "a corner of 11 by 16, not a circle's";
    EXPECT_EQ(picture->pixel(1, 16) >> 24, 255u);
    EXPECT_EQ(picture->pixel(11, 0) >> 24, 255u);
    const auto redAt = [&](int y) { return static_cast<int>(picture->pixel(62, y) >> 16 & 255); };
    EXPECT_LE(redAt(0), 3);
    EXPECT_NEAR(redAt(16), 0x6B / 2, 3);
    EXPECT_GE(redAt(31), 0x6B - 3);

    // The gradient runs from the middle (62, 16) to the ellipse that fits into the area, with
    // radii of 62 and 16. Opacity falls from 1 to 0, so x = 31 has half of it, and the corners
    // beyond the ellipse stay clear.
    const Picture glow = draw(Rectangle(area, Paint::outward(area, {{0, 0xFFFFFF}, {1, 0xFFFFFF, 0}})));
    EXPECT_GE(glow->pixel(62, 16) >> 24, 245u);
    EXPECT_NEAR(glow->pixel(31, 16) >> 24, 128, 4) << "halfway to the ellipse";
    EXPECT_LE(glow->pixel(62, 31) >> 24, 12u);
    EXPECT_EQ(glow->pixel(3, 3), 0u);
}

// It is painted on a layer of its own, which is only as large as what it touches.
TEST(Draw, WhatFadesAsAWholeKeepsItsEdges) {
    struct Case {
        const char* what;
        Stroke line;
        Matrix place;
    };
    // Only the group has the opacity, so the shape must be painted whole and then faded. The chain
    // is shape, part, group, clip; the shift by 100 brings the outline's origin to the middle of
    // the 200 by 200 picture.
    const auto drawFaded = [](const Case& one, double opacity) {
        Outline corner;
        corner.moveTo(-20, -3);
        corner.lineTo(20, 0);
        corner.lineTo(-20, 3);
        auto shape = std::make_shared<VectorShape>(VectorShape {std::make_shared<Outline>(corner), {}, one.line});
        auto part = std::make_shared<VectorPart>();
        part->place = one.place.then(Matrix::translation(100, 100));
        part->shape = std::move(shape);
        auto group = std::make_shared<VectorPart>();
        group->opacity = opacity;
        group->parts.push_back(std::move(part));
        auto art = std::make_shared<ClipDefinition>();
        art->width = art->height = 200;
        art->drawing = std::move(group);
        return draw(Clip(art));
    };
    const Paint red = Paint::flat(0xFF0000);
    // Each line reaches beyond its outline in another way. The spike's sides meet at about 9
    // degrees, so a pointed join runs far past the corner. A square end of width 30 has its
    // corners 15 * 1.41, about 21, from the end point, and turned by 45 degrees they point nearly
    // along the axes. The last matrix stretches down but shrinks across, so one margin for both
    // directions would not do.
    for (const Case& one : {
             Case {"a spike", {.paint = red, .width = 4}, {}},
             Case {"square ends", {red, 30, Stroke::Join::Round, Stroke::Cap::Square}, Matrix::rotation(45)},
             Case {"a line that is stretched", {red, 8, Stroke::Join::Round}, Matrix::scaling(0.5, 8)},
         }) {
        const Picture whole = drawFaded(one, 1);
        const Picture faded = drawFaded(one, 0.5);
        int wrongPixels = 0;
        for (int y = 0; y < 200; ++y) {
            for (int x = 0; x < 200; ++x) {
                const double expected = (whole->pixel(x, y) >> 24) / 2.;
                // A layer that is too small would cut off pixels that the whole picture has. A
                // difference of 1 is left for rounding.
                if (std::abs((faded->pixel(x, y) >> 24) - expected) > 1) ++wrongPixels;
            }
        }
        EXPECT_EQ(wrongPixels, 0) << one.what;
    }
}

TEST(Draw, LookingAlikeGivesOnePicture) {
    Container art;
    auto& dot = art.add<Rectangle>(Rect {0, 0, 10, 10});
    const auto look = [&](double x) {
        dot.setX(x);
        return Snapshot(art, {});
    };
    // The braces are evaluated from left to right, so all five snapshots are taken from the same
    // moving dot before any is drawn. Each must therefore hold its own state.
    const std::vector<Picture> pictures = drawAll(std::vector {look(0), look(1), look(0), look(1), look(1.0001)});
    dot.setX(5); // What has been looked at stays.
    // These compare pointers, not pixels: equal looks must share the very same bitmap.
    EXPECT_EQ(pictures[0], pictures[2]);
    EXPECT_EQ(pictures[1], pictures[3]);
    EXPECT_EQ(pictures[3], pictures[4]) << "so small a step changes no pixel";
    EXPECT_EQ(pictures[0]->pixel(0, 0), RED);
    EXPECT_EQ(pictures[1]->pixel(0, 0), 0u);
}

} // namespace
