#include "screens/game/MapCamera.hpp"

#include <gtest/gtest.h>

namespace {

class MapCameraTest : public testing::Test {
protected:
    MapCameraTest() {
        camera.followFingers(*screen, [this](bool is) { isGesture = is; });
    }

    void send(EventKind<PointerEvent> kind, Point place) {
        PointerEvent event(kind, Bubbles::Yes);
        event.stagePoint = place;
        camera.send(event);
    }

    void pinch(Point place, double factor) {
        using enum PinchEvent::Phase;
        send(EventType::PRESS, place);
        for (const PinchEvent::Phase phase : {Begin, Change, End}) {
            PinchEvent event(EventType::PINCH);
            event.stagePoint = place;
            event.phase = phase;
            event.factor = phase == Change ? factor : 1;
            camera.send(event);
        }
        send(EventType::RELEASE, place);
    }

    void drag(Point from, Point to) {
        send(EventType::PRESS, from);
        send(EventType::MOVE, to);
        send(EventType::RELEASE, to);
    }

    Point place() const { return {camera.x(), camera.y()}; }

    std::shared_ptr<Container> screen = std::make_shared<Container>();
    MapCamera& camera = screen->add<MapCamera>();
    bool isGesture = false;
};

TEST_F(MapCameraTest, APinchHoldsItsPointWithinTheLimitsOfTheZoom) {
    pinch({0, 100}, 2);
    EXPECT_EQ(camera.scaleX(), 1);

    pinch({200, 100}, 9);
    EXPECT_EQ(camera.scaleX(), 3);
    EXPECT_EQ(place(), (Point {-400, -200}));
    EXPECT_TRUE(isGesture);

    pinch({600, 400}, 0.1);
    EXPECT_EQ(camera.scaleX(), 1);
    EXPECT_EQ(place(), Point {});
}

TEST_F(MapCameraTest, OnlyALongDragOnAZoomedMapIsNoTap) {
    drag({300, 200}, {100, 100});
    EXPECT_EQ(place(), Point {});
    EXPECT_FALSE(isGesture);

    pinch({100, 100}, 2);
    drag({300, 200}, {308, 200});
    EXPECT_EQ(place(), (Point {-96, -100}));
    EXPECT_FALSE(isGesture);

    drag({10, 10}, {630, 470});
    EXPECT_EQ(place(), Point {});
    EXPECT_TRUE(isGesture);
}

TEST_F(MapCameraTest, WithoutControlsTheZoomEasesBackAndLeavesNoGap) {
    pinch({600, 450}, 2.5);
    camera.setControlsActive(false);
    pinch({300, 200}, 2);
    camera.update();
    EXPECT_DOUBLE_EQ(camera.scaleX(), 2.4);
    for (int frame = 0; frame < 15; ++frame) {
        camera.update();
        EXPECT_GT(camera.x() + 640 * camera.scaleX(), 639.9);
    }
    EXPECT_EQ(camera.scaleX(), 1);
    EXPECT_EQ(place(), Point {});
}

} // namespace
