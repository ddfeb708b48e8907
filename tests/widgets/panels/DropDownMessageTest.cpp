/*
 * Counts the updates a message takes to slide in from above, wait and slide out, and checks where
 * it stands. Each activate starts a new stay, also for a message on its way out.
 */
#include "widgets/panels/DropDownMessage.hpp"

#include "base/PlayArea.hpp"
#include "widgets/WidgetFixture.hpp"

struct DropDownMessageTest : WidgetFixture {
    DropDownMessage message;
    // Compares exactly, as the slide ends precisely on its goal; the limit ends a wait for a place
    // never reached.
    int framesUntil(double y) {
        int frames = 0;
        for (; message.y() != y && frames < 1000; ++frames) message.update(1);
        return frames;
    }
};

TEST_F(DropDownMessageTest, SlidesDownStaysAndSlidesBack) {
    message.update(1); // Nobody has said anything yet.
    message.activate("Welcome back!");
    const double height = message.height();
    EXPECT_EQ(message.y(), -height);
    EXPECT_EQ(message.x() * 2 + message.width(), 640);
    // It moves 5 units a frame, so a height of 30 would take 6 frames.
    EXPECT_EQ(framesUntil(0), height / 5);
    EXPECT_EQ(framesUntil(-height), 149 + height / 5); // The first of 150 frames was that of its arrival.
    message.update(1);
    EXPECT_EQ(message.y(), -height);

    message.activate("Hello");
    framesUntil(0);
    // After 149 still frames it has gone back 3 steps, so 3 are enough to return.
    for (int i = 0; i < 152; ++i) message.update(1);
    EXPECT_LT(message.y(), 0);
    message.activate("And hello again"); // On its way back.
    EXPECT_LE(framesUntil(0), 3);
    EXPECT_EQ(framesUntil(-height), 149 + height / 5);
}

TEST_F(DropDownMessageTest, ALongNameStaysOnTheScreen) {
    message.activate("Welcome back " + std::string(48, 'W') + "!");
    EXPECT_GE(message.x(), 0);
    EXPECT_LE(message.x() + message.width(), PLAY_WIDTH);
}

TEST_F(DropDownMessageTest, IsDrawnAgainForALargerWindowWhereItStands) {
    redrawAll(message);
    EXPECT_FALSE(message.bitmap());
    message.activate("Welcome back!");
    framesUntil(0);
    setDisplayScale(2);
    redrawAll(message);
    EXPECT_EQ(message.bitmap()->density(), 2);
    EXPECT_EQ(message.y(), 0);
}
