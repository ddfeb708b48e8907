/*
 * Steps the slide between worlds frame by frame and records its places. The slide reports the
 * moment at which the world has to change, and its user does the changing; a second tap before or
 * after that moment therefore has different results.
 */
#include "screens/selection/maps/WorldSlide.hpp"

#include <gtest/gtest.h>

#include <vector>

namespace {

constexpr int WORLDS = 5;

struct Paging {
    void step(int frames, double offset = 1) {
        // Stops early once the slide is at rest, so a large number of frames simply means "to the
        // end".
        for (; frames > 0 && slide.isRunning(); --frames) {
            if (slide.step(offset) == WorldSlide::Moment::WorldChanges)
                world = turnedWorld(world, slide.turn(), WORLDS);
            places.push_back(slide.x());
        }
    }

    WorldSlide slide {30, 100};
    int world = 0;
    std::vector<double> places;
};

} // namespace

TEST(WorldSlide, LeavesAtOneSideAndComesToRestFromTheOther) {
    Paging next;
    next.slide.start(Turn::Next);
    next.step(100, 3);
    // An offset of 3 moves 150 a frame. From 30 it reaches -120, past the left edge at -100, so it
    // goes on from 640: 490, 340, 190, 40. The last step would overshoot and stops at 30.
    EXPECT_EQ(next.places, (std::vector<double> {-120, 490, 340, 190, 40, 30}));

    Paging previous;
    previous.slide.start(Turn::Previous);
    previous.step(100, 4);
    // Here 200 a frame: 630 is short of 640, 830 is past it, and from -100 the next place is 100.
    EXPECT_EQ(previous.places, (std::vector<double> {230, 430, 630, 830, 100, 30}));
}

TEST(WorldSlide, ASecondTapTurnsItRoundOrGoesOneWorldFurther) {
    // At 50 a frame the slide passes -100 in the third frame, so 2 frames lie in the first half
    // and 6 in the second.
    const struct {
        const char* name;
        int framesBetween;
        Turn second;
        int world;
    } cases[] {
        {"turned round in the first half, wrapping to the last world", 2, Turn::Previous, WORLDS - 1},
        {"tapped again in the first half", 2, Turn::Next, 1},
        {"tapped again in the second half", 6, Turn::Next, 2},
        {"turned round in the second half", 6, Turn::Previous, 0},
    };
    for (const auto& c : cases) {
        Paging paging;
        paging.slide.start(Turn::Next);
        paging.step(c.framesBetween);
        paging.slide.start(c.second);
        paging.step(100);
        EXPECT_EQ(paging.world, c.world) << c.name;
        EXPECT_FALSE(paging.slide.isRunning()) << c.name;
    }
    EXPECT_EQ(turnedWorld(WORLDS - 1, Turn::Next, WORLDS), 0);
}
