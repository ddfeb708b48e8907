/*
 * Checks how the size, scale, rotation and position of a display object work together through its
 * matrix. Width and height are measured in the parent's units after scaling and turning, and
 * setting one of them changes the scale. The cases are those where a plain division or a rebuilt
 * matrix would lose something: a width of zero, mirroring, shear and an empty container.
 */
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"

#include <gtest/gtest.h>

namespace {

Picture picture(int width, int height) {
    return std::make_shared<Bitmap>(width, height, 1, 0xFFFFFFFF);
}

TEST(DisplayObject, SizeComesBackFromNothing) {
    Container bars;
    auto& bar = bars.add<BitmapDisplay>(picture(13, 4));
    bar.setScaleX(-1); // Mirrored: it lies left of its x.
    bar.setX(30);
    // A 13 wide picture needs scale 2 for 26 and 0 for 0. From 0 neither size nor sign can be read
    // back, yet the last round must end at -1.
    for (const double width : {26., 0., 26., 13.}) {
        bar.setWidth(width);
        EXPECT_DOUBLE_EQ(bar.width(), width);
        EXPECT_DOUBLE_EQ(bar.height(), 4);
        EXPECT_DOUBLE_EQ(bars.width(), width); // Whatever holds it follows.
    }
    EXPECT_DOUBLE_EQ(bar.scaleX(), -1);
    // Mirrored, it reaches from 30 - 13 = 17 to 30.
    EXPECT_DOUBLE_EQ(bars.ownBounds().x, 17);

    bars.setHeight(8);
    EXPECT_DOUBLE_EQ(bars.scaleY(), 2);
    EXPECT_DOUBLE_EQ(bar.height(), 4); // In units of its parent.

    Container empty;
    // Without content no scale could reach 50, so the scale stays as it was.
    empty.setWidth(50);
    EXPECT_DOUBLE_EQ(empty.width(), 0);
    EXPECT_DOUBLE_EQ(empty.scaleX(), 1);
}

TEST(DisplayObject, SizeIsThatOfTheTurnedBox) {
    BitmapDisplay plank(picture(30, 10));
    plank.setRotation(90);
    EXPECT_DOUBLE_EQ(plank.width(), 10);
    plank.setWidth(5);
    EXPECT_DOUBLE_EQ(plank.width(), 5);
    EXPECT_DOUBLE_EQ(plank.height(), 30);
    plank.setRotation(30);
    plank.setWidth(40);
    EXPECT_NEAR(plank.width(), 40, 1e-9);
}

TEST(DisplayObject, KeepsAWholeMatrix) {
    const Matrix cases[] = {
        {2, 0, 0, 3, 5, 7}, {-1, 0, 0, 1, 0, 0}, {0, 2, -2, 0, 1, 1}, {1, 0.2, 0.7, 1.5, 0, 0}, {1, 0, 0.5, -1, 3, 4}};
    for (const Matrix& matrix : cases) {
        BitmapDisplay object(picture(1, 1));
        object.setMatrix(matrix);
        object.setX(matrix.tx + 1);
        // Doubling scaleX may touch a and b alone.
        object.setScaleX(object.scaleX() * 2); // The rest stays, shear too.
        const Matrix& now = object.matrix();
        EXPECT_NEAR(now.a, matrix.a * 2, 1e-9);
        EXPECT_NEAR(now.b, matrix.b * 2, 1e-9);
        EXPECT_NEAR(now.c, matrix.c, 1e-9);
        EXPECT_NEAR(now.d, matrix.d, 1e-9);
        EXPECT_DOUBLE_EQ(now.tx, matrix.tx + 1);
        EXPECT_DOUBLE_EQ(now.ty, matrix.ty);
    }
}

TEST(DisplayObject, PointsGoToTheStageAndBack) {
    Container outer, *inner = &outer.add<Container>();
    outer.setPosition(100, 50);
    outer.setScale(2);
    inner->setPosition(10, 0);
    inner->setRotation(90);
    // (5, 1) turned by 90 is (-1, 5), moved (9, 5), doubled (18, 10) and moved again (118, 60).
    EXPECT_EQ(inner->toStage({5, 1}), (Point {118, 60}));
    EXPECT_EQ(inner->toLocal({118, 60}), (Point {5, 1}));
    // A scale of 0 has no inverse, so the answer is the origin.
    outer.setScaleX(0);
    EXPECT_EQ(inner->toLocal({118, 60}), (Point {0, 0}));
}

} // namespace
