/*
 * Checks how raw presses, moves and releases become events on display objects: which object is
 * hit, in what order events climb to its containers, and when a release counts as a click, a swipe
 * or the end of a pinch. Objects passed to hears() write what they hear into one shared log, and
 * heard() returns that log and empties it. Time comes from a manual clock, so a test that depends
 * on pauses has to advance it itself.
 */
#include "platform/input/Pointers.hpp"

#include "platform/display/Clip.hpp"

#include <gtest/gtest.h>

#include <sstream>

namespace {

// It has bounds and paints nothing, so a hit can depend on the box alone.
class Block : public DisplayObject {
public:
    Block(double width, double height) : _bounds {0, 0, width, height} {}
    Rect ownBounds() const override { return _bounds; }
    void paintInto(PaintList&, const Matrix&, double) const override {}

private:
    Rect _bounds;
};

/// A stage of 640 by 480 whose objects write down what they hear, as "name:event".
class PointersTest : public testing::Test {
protected:
    template <class T> T& hears(T& object, std::string_view name) {
        object.setName(name);
        const auto note = [this, name = std::string(name)](Event& event) {
            _heard << (_heard.str().empty() ? "" : " ") << name << ':' << event.type;
        };
        for (const auto kind :
             {EventType::MOVE, EventType::ENTER, EventType::PRESS, EventType::RELEASE, EventType::CLICK,
              EventType::LEAVE})
            _listenings.on(object, kind, note);
        // These two have event classes of their own, SwipeEvent and PinchEvent; the note gets by
        // with the type.
        _listenings.on(object, EventType::SWIPE, note);
        _listenings.on(object, EventType::PINCH, note);
        return object;
    }
    // Emptying the log makes the next check see just what came after this one. Some tests call it
    // merely to drop the events of a setup step.
    std::string heard() {
        std::string all = _heard.str();
        _heard.str("");
        return all;
    }
    // No time passes between press and release. The contact matters: a mouse keeps resting on the
    // spot afterwards, while a finger is gone and its target hears a leave.
    std::string tap(double x, double y, Pointers::Contact contact = Pointers::MOUSE) {
        pointers.press(contact, {x, y});
        pointers.release(contact, {x, y});
        return heard();
    }

    // The order counts: pointers is built from the stage and the clock, so both must be declared
    // before it.
    ManualClock clock;
    std::shared_ptr<Stage> stage = std::make_shared<Stage>(640, 480);
    Pointers pointers {*stage, clock};

private:
    std::ostringstream _heard;
    Listenings _listenings;
};

TEST_F(PointersTest, TheTopmostBoxTakesTheTapAndItsContainerTheClick) {
    auto& screen = hears(stage->add<Container>(), "screen");
    auto& button = hears(screen.add<Container>(), "button");
    auto& up = button.add<Block>(100, 40);
    auto& down = button.add<Block>(100, 40);
    down.setVisible(false);
    auto& card = hears(screen.add<Container>(), "card");
    card.setPosition(200, 0);
    // The card takes the events for all it holds, so "stat" appears in none of the logs below
    // although the tap lands on its block.
    card.setPointerMode(PointerMode::OneTarget);
    hears(card.add<Container>(), "stat").add<Block>(50, 50);
    auto& effects = hears(screen.add<Container>(), "effects");
    // It lies on top and fills the stage, yet pointers go through it to what is below.
    effects.setPointerMode(PointerMode::None);
    effects.add<Block>(640, 480);

    // The button shows another picture while it is held.
    Listening pressed = button.on(EventType::PRESS, [&] {
        // The release therefore hits another block than the press did. It is still a click, since
        // both blocks lie in the same button.
        up.setVisible(false);
        down.setVisible(true);
    });
    // Events climb from the button to the screen, but entering goes from the outside in.
    EXPECT_EQ(
        tap(10, 10),
        "button:move screen:move screen:enter button:enter button:press screen:press button:release "
        "screen:release button:click screen:click");
    // The pointer stays within the screen, so the screen hears neither a leave nor another enter.
    EXPECT_EQ(
        tap(210, 10),
        "card:move screen:move button:leave card:enter card:press screen:press card:release "
        "screen:release card:click screen:click");

    auto& cover = screen.add<Block>(640, 480);
    // Invisible by alpha is not the same as hidden: the cover still takes the tap from the card.
    // There is no move in the log, as the mouse rests at (210, 10) already.
    cover.setAlpha(0);
    EXPECT_EQ(tap(210, 10), "card:leave screen:press screen:release screen:click");
    cover.setVisible(false);
    effects.setVisible(false);
    EXPECT_EQ(tap(400, 300), "screen:leave") << "nothing is there";
}

TEST_F(PointersTest, ArtIsHitInItsWholeFrame) {
    // The definition has no drawing at all, so only its width and height can make the clip hit.
    auto definition = std::make_shared<ClipDefinition>();
    definition->width = 50;
    definition->height = 20;
    hears(stage->add<Clip>(definition), "clip");
    EXPECT_EQ(tap(49, 19), "clip:move clip:enter clip:press clip:release clip:click");
    EXPECT_EQ(tap(51, 19), "clip:leave");
}

TEST_F(PointersTest, APressHereAndAReleaseThereIsNoClick) {
    hears(stage->add<Container>(), "left").add<Block>(50, 50);
    auto& right = hears(stage->add<Container>(), "right");
    right.setX(50);
    right.add<Block>(50, 50);
    hears(*stage, "stage");
    pointers.press(Pointers::MOUSE, {45, 10});
    heard();
    // The release comes from a new place, so the move, leave and enter it implies are told first.
    // No click follows, not even for the stage, which holds both sides.
    pointers.release(Pointers::MOUSE, {55, 10});
    EXPECT_EQ(heard(), "right:move stage:move left:leave right:enter right:release stage:release");
    pointers.press(Pointers::MOUSE, {55, 10});
    heard();
    pointers.release(Pointers::MOUSE, {-900, 10});
    EXPECT_EQ(heard(), "stage:move right:leave stage:release") << "heard outside the window too";
}

// The listener removes the objects whose events are being told and puts a new screen under the
// same point. The round must end without "next" hearing any of it.
TEST_F(PointersTest, AScreenMayClearItselfInItsOwnClick) {
    auto& screen = hears(stage->add<Container>(), "screen");
    hears(screen.add<Container>(), "button").add<Block>(50, 50);
    Listening left = screen.on(EventType::CLICK, [&] {
        stage->removeChildren();
        hears(stage->add<Container>(), "next").add<Block>(640, 480);
    });
    EXPECT_EQ(
        tap(10, 10, 1),
        "button:move screen:move screen:enter button:enter button:press screen:press button:release "
        "screen:release button:click screen:click button:leave");
    // With a mouse this would enter "next", which fills the stage; a lifted finger points at
    // nothing.
    pointers.updateHover();
    EXPECT_EQ(heard(), "") << "the finger has gone";
}

// A step of the tutorial is shown by a release; the same tap must not end it.
TEST_F(PointersTest, WhatAReleaseShowsIsNotClicked) {
    auto& screen = hears(stage->add<Container>(), "screen");
    screen.add<Block>(50, 50);
    // The step lies above the screen when the click is decided, yet the click goes to the screen
    // that was pressed.
    Listening shows = screen.on(EventType::RELEASE, [&] { hears(stage->add<Container>(), "step").add<Block>(50, 50); });
    EXPECT_EQ(tap(10, 10), "screen:move screen:enter screen:press screen:release screen:click");
    pointers.updateHover();
    EXPECT_EQ(heard(), "screen:leave step:enter") << "a resting mouse notices what has come between";
}

// The first tap shows an answer under the finger, and the second half of a double tap must not
// choose it unread. By these cases a second tap is dropped after 500 ms but counts after 600, and
// is dropped some 18 units away (15 across, 10 down) but counts at 50. An object that takes every
// tap is exempt.
TEST_F(PointersTest, TheSecondHalfOfADoubleTapMissesWhatHasComeMeanwhile) {
    const struct {
        const char* name;
        double pause;
        Point second;
        bool takesEveryTap;
        bool counts;
    } cases[] {
        {"half a second later", 500, {100, 100}, false, false},
        {"a finger's tremble beside", 200, {115, 110}, false, false},
        {"another tap", 600, {100, 100}, false, true},
        {"another place", 100, {150, 100}, false, true},
        {"harmless", 200, {100, 100}, true, true},
    };
    auto& question = stage->add<Container>();
    question.add<Block>(640, 480);
    auto& answer = hears(stage->add<Container>(), "answer");
    answer.add<Block>(640, 480);
    answer.setPointerMode(PointerMode::Button);
    Listening asks = question.on(EventType::CLICK, [&] { answer.setVisible(true); });
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        // Long enough for the last tap of the case before to be forgotten.
        clock.advance(1000);
        answer.setVisible(false);
        answer.setTakesEveryTap(one.takesEveryTap);
        tap(100, 100, 1);
        ASSERT_TRUE(answer.visible());
        clock.advance(one.pause);
        // Asked before the tap is sent, and the forecast has to agree with whether a click comes.
        EXPECT_EQ(pointers.ignoresTap(one.second), !one.counts);
        const std::string all = tap(one.second.x, one.second.y, 1);
        EXPECT_EQ(all.find("click") != all.npos, one.counts);
        EXPECT_NE(all.find("release"), all.npos) << "a pressed button must come up";
    }
}

TEST_F(PointersTest, QuickTapsOnOneButtonAndOnItsNeighbourCount) {
    auto& first = hears(stage->add<Container>(), "first");
    first.add<Block>(100, 100);
    auto& second = hears(stage->add<Container>(), "second");
    second.setX(100);
    second.add<Block>(100, 100);
    // Taps 100 ms and at most 10 units apart, the third across the border at 100. They count
    // because both buttons were there before the first tap: being quick and near is not enough to
    // be dropped.
    for (const double x : {95., 95., 105., 95.}) {
        clock.advance(100);
        EXPECT_NE(tap(x, 50, 1).find("click"), std::string::npos);
    }
}

TEST_F(PointersTest, OneStrokeIsOneSwipeAndNoClick) {
    struct Stroke {
        Point to;
        double milliseconds;
        int offsetX, offsetY;
    };
    auto& screen = hears(stage->add<Container>(), "screen");
    screen.add<Block>(640, 480);
    int offsetX = 0, offsetY = 0;
    Listening swiped = screen.on(EventType::SWIPE, [&](SwipeEvent& event) {
        offsetX += event.offsetX;
        offsetY += event.offsetY;
    });
    // From (320, 240): 180 to the right, 220 to the left and 200 up in 200 ms are swipes. The same
    // 180 in two seconds is too slow, and 5 by 3 units is too short, so those two stay clicks.
    for (const Stroke& stroke :
         {Stroke {{500, 260}, 200, 1, 0}, Stroke {{100, 200}, 200, -1, 0}, Stroke {{310, 40}, 200, 0, -1},
          Stroke {{500, 240}, 2000, 0, 0}, Stroke {{325, 243}, 50, 0, 0}}) {
        offsetX = offsetY = 0;
        pointers.press(1, {320, 240});
        // The stroke comes in ten pieces, and the offsets are added up, so a swipe told twice
        // would show as 2.
        for (int part = 1; part <= 10; ++part) {
            clock.advance(stroke.milliseconds / 10);
            pointers.move(1, {320 + (stroke.to.x - 320) * part / 10, 240 + (stroke.to.y - 240) * part / 10});
        }
        pointers.release(1, stroke.to);
        EXPECT_EQ(offsetX, stroke.offsetX);
        EXPECT_EQ(offsetY, stroke.offsetY);
        const std::string all = heard();
        EXPECT_NE(all.find("release"), all.npos);
        EXPECT_EQ(all.find("click") == all.npos, offsetX != 0 || offsetY != 0);
    }
}

TEST_F(PointersTest, ATapCountsWhenAnotherFingerComesDownMeanwhile) {
    hears(stage->add<Container>(), "map").add<Block>(640, 480);
    pointers.press(7, {300, 200});
    pointers.press(9, {400, 200});
    // A drift of 5 units, too little to make the first finger's tap anything else.
    pointers.move(9, {404, 203});
    heard();
    pointers.release(7, {300, 200});
    EXPECT_EQ(heard(), "map:pinch map:release map:click map:leave");
}

TEST_F(PointersTest, TwoFingersPinchWhileTheFirstGoesOnPointing) {
    auto& map = hears(stage->add<Container>(), "map");
    map.add<Block>(640, 480);
    // Each factor is relative to the event before, not to the start. The fingers are 100 apart at
    // first (1), then 200 (2), then 400 (2 again, where the start would give 4), and lifting one
    // adds a closing 1. The palm at (0, 0) changes none of these distances.
    std::vector<double> factors;
    Listening pinched = map.on(EventType::PINCH, [&](PinchEvent& event) { factors.push_back(event.factor); });
    pointers.press(7, {300, 200});
    pointers.press(9, {400, 200});
    pointers.press(4, {0, 0}); // A palm.
    pointers.move(9, {500, 200});
    pointers.move(7, {100, 200});
    EXPECT_EQ(stage->pointer(), (Point {100, 200}));
    pointers.release(9, {500, 200});
    pointers.release(7, {100, 200});
    EXPECT_EQ(factors, (std::vector<double> {1, 2, 2, 1}));
    EXPECT_EQ(
        heard(), "map:move map:enter map:press map:pinch map:pinch map:move map:pinch map:pinch map:release map:leave");
}

} // namespace
