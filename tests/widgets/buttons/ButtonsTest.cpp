/*
 * Tests two kinds of button, one that fades a lit picture over its plate and one that steps
 * through the frames of a clip. The first tests call update directly and read alpha values or
 * frame numbers. ButtonsTest then puts either kind on the stage of a test device, sends it mouse
 * and finger input and compares screenshots with one taken at rest. The device does not advance
 * the button, so those tests call update themselves whenever the light should move.
 */
#include "drawing/SampleClip.hpp"
#include "framework/sound/SoundManager.hpp"
#include "platform/device/Device.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/buttons/BrackleBitmapButtonBase.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"

#include "support/CountingMixer.hpp"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

namespace {

const CustomButtonDescriptor OK("OK", 0, "green"), NO("NO", 0, "red");

/// A clip button lights up from frame 3 to 8.
std::shared_ptr<VectorCopyButton> clipButton() {
    std::vector<Pose> poses;
    // Each frame gets its own x, from 2 in the first to 16 in the eighth, so that their pictures
    // can be told apart.
    for (int frame = 1; frame <= 8; ++frame) poses.push_back({.x = frame * 2.});
    const auto clip = sampleClip(60, 40, 8, {{"over", 3}}, {.poses = poses});
    return std::make_shared<VectorCopyButton>(*clip);
}

// Whole percents let the tests compare a fade exactly, without rounding errors.
int litPercent(SimpleCustomBitmapButton& button) { // Its lit picture lies on top.
    return static_cast<int>(std::lround(button.childAt(button.childCount() - 1)->alpha() * 100));
}

// Counts children from the top: 1 is the lit picture of a caption button, 2 the plate beneath it.
// The child has to be a BitmapDisplay, as the result of the cast is used unchecked.
Picture shown(const IButton& button, int childFromTop = 1) {
    return std::dynamic_pointer_cast<BitmapDisplay>(button.childAt(button.childCount() - childFromTop))->bitmap();
}

// Notes the light before the first update and after each one, heading for the end opposite to
// where it starts: from 0 to 100, from anything else to 0. The limit of 200 ends a fade that never
// arrives.
std::vector<int> fade(SimpleCustomBitmapButton& button, double offset) {
    std::vector<int> percents {litPercent(button)};
    const int end = percents.front() == 0 ? 100 : 0;
    while (percents.back() != end && percents.size() < 200) {
        button.update(offset);
        percents.push_back(litPercent(button));
    }
    return percents;
}

} // namespace

TEST(SimpleCustomBitmapButtonTest, FadesInAndOut) {
    // One long step is not the sum of short ones: on the way in, one update of 2 reaches 51, while
    // two updates of 1 reach 45.
    const struct {
        double offset;
        std::vector<int> in, out;
    } CASES[] {
        {1, {0, 26, 45, 59, 70, 78, 84, 89, 92, 95, 97, 98, 99, 100}, {100, 74, 54, 39, 28, 20, 14, 9, 5, 2, 0}},
        {2, {0, 51, 76, 89, 95, 98, 100}, {100, 36, 12, 3, 0}},
    };
    SimpleCustomBitmapButton button(BrackleBitmapButtonBase(OK, 60, 32));
    // The same button serves both cases, since each ends at 0, where the next has to begin.
    for (const auto& [offset, in, out] : CASES) {
        button.setSelected(true);
        EXPECT_EQ(fade(button, offset), in);
        button.setSelected(false);
        EXPECT_EQ(fade(button, offset), out);
    }
    // This lights the button without selecting it, so the updates that follow put the light out
    // again.
    button.displayOverState();
    button.update(0); // Two frames within one millisecond.
    EXPECT_EQ(litPercent(button), 0);
    button.displayOverState();
    const std::vector<int> slowly = fade(button, 0.5);
    EXPECT_TRUE(std::ranges::is_sorted(slowly, std::greater())); // It never grows again.
    EXPECT_EQ(slowly.back(), 0);
}

TEST(SimpleCustomBitmapButtonTest, TurnsGreyAndBackAlsoWithANewCaption) {
    SimpleCustomBitmapButton button(BrackleBitmapButtonBase(OK, 60, 32));
    const Picture normal = shown(button, 2);
    button.setActive(false);
    const Picture grey = shown(button, 2);
    const std::uint32_t pixel = grey->pixel(8, 16);
    // In grey the lowest byte, blue, equals the red one in bits 16 to 23.
    EXPECT_EQ(pixel & 255, pixel >> 16 & 255);
    button.setActive(true);
    // Compares the pointers: the very same picture has to come back, not a new drawing of it.
    EXPECT_EQ(shown(button, 2), normal);
    button.setActive(false);
    EXPECT_EQ(shown(button, 2), grey);

    // The button is still inactive here. The new plate has to replace the grey one at once and
    // show its normal colours after the button becomes active.
    button.setNewDisplay(BrackleBitmapButtonBase(NO, 80, 32));
    EXPECT_FALSE(shown(button, 2)->samePixels(*grey));
    EXPECT_EQ(button.width(), 80);
    button.setActive(true);
    EXPECT_TRUE(shown(button, 2)->samePixels(*BrackleBitmapButtonBase(NO, 80, 32).offState()));
}

TEST(VectorCopyButtonTest, PlaysItsFramesForwardAndBack) {
    const auto button = clipButton();
    // Finds the shown picture in the array by its pointer and counts from 1. A picture from
    // elsewhere would give one more than the number of frames.
    const auto frame = [&] {
        const auto& frames = button->bitmapDataArray();
        return static_cast<int>(std::ranges::find(frames, shown(*button)) - frames.begin()) + 1;
    };
    const auto after = [&](double offset) {
        button->update(offset);
        return frame();
    };
    EXPECT_EQ(frame(), 1);
    EXPECT_EQ(after(1), 3); // Where its way to the light begins.
    button->setSelected(true);
    EXPECT_EQ(after(1), 4);
    EXPECT_EQ(after(3), 7);
    // Three more than 7 would be 10, but the last frame is 8.
    EXPECT_EQ(after(3), 8);
    button->setSelected(false);
    EXPECT_EQ(after(2), 6);
    button->displayOverState();
    EXPECT_EQ(frame(), 8);
    button->displayOffState();
    EXPECT_EQ(frame(), 1);
    // Unlike displayOffState, which goes to frame 1, reset goes to frame 3, where the lighting
    // begins.
    button->reset();
    EXPECT_EQ(frame(), 3);

    const auto clip = sampleClip(60, 40, 8, {{"over", 3}});
    // A second button can take over the frames of the first; the equal pointers show that they are
    // shared and not drawn again.
    const VectorCopyButton twin(*clip, button->bitmapDataArray());
    EXPECT_EQ(shown(twin), button->bitmapDataArray()[0]);

    // On a touch screen a new button first shows its last frame, index 7, and the first update
    // takes it to frame 3, index 2.
    ProjectSettings::getInstance().isTouchScreen = true;
    VectorCopyButton forFingers(*clip, button->bitmapDataArray());
    EXPECT_EQ(shown(forFingers), button->bitmapDataArray()[7]);
    forFingers.update(1);
    EXPECT_EQ(shown(forFingers), button->bitmapDataArray()[2]);
}

/// Both kinds follow the pointer alike.
class ButtonsTest : public testing::TestWithParam<bool> {
protected:
    ButtonsTest() {
        if (GetParam())
            button = clipButton();
        else
            button = std::make_shared<SimpleCustomBitmapButton>(BrackleBitmapButtonBase(OK, 60, 40));
        button->setPosition(100, 100);
        device.stage().addChild(button);
        // The first update takes a clip button from frame 1 to 3, where it rests. The dark picture
        // has to be taken after that, or isDark would never hold for it again.
        button->update(1);
        dark = look();
    }
    // Lets the device run before the screenshot, so that it shows the latest changes. This does
    // not update the button.
    Picture look() {
        device.run(40);
        return device.screenshot();
    }
    bool isDark() { return look()->samePixels(*dark); }
    // The tests pass 15 frames, enough for either way: a caption button needs 13 updates of 1 to
    // light up and 10 to go dark, a clip button 5.
    void update(int frames) {
        while (frames--) button->update(1);
    }

    Device::Options withMixer() {
        Device::Options options = Device::quiet();
        options.soundOutput = mixer;
        mixer->setHasDevice(true);
        return options;
    }

    // Has to stand before the device: members are built in the order of their declaration, and
    // withMixer already uses the mixer.
    std::shared_ptr<CountingMixer> mixer = std::make_shared<CountingMixer>();
    Device device {withMixer()};
    Pointers& pointers = device.pointers();
    std::shared_ptr<IButton> button;
    Picture dark;
};

TEST_P(ButtonsTest, LightsUpUnderTheMouseWhileItIsActive) {
    pointers.move(Pointers::MOUSE, {130, 120});
    update(15);
    EXPECT_FALSE(isDark());
    EXPECT_TRUE(device.stage().handCursor());
    button->setActive(false);
    update(15);
    // Called for the time it lets pass, not for its picture.
    look();
    EXPECT_FALSE(device.stage().handCursor());
    button->setActive(true); // The mouse still rests on it.
    update(15);
    EXPECT_FALSE(isDark());
    pointers.move(Pointers::MOUSE, {10, 10});
    update(15);
    EXPECT_TRUE(isDark());
    EXPECT_FALSE(device.stage().handCursor());
}

TEST_P(ButtonsTest, AnswersAFingerAtOnceAndNeverSticks) {
    int clicks = 0;
    const auto listening = button->on(EventType::CLICK, [&] { ++clicks; });
    pointers.press(1, {130, 120});
    const Picture pressed = look(); // No update has come yet.
    EXPECT_FALSE(pressed->samePixels(*dark));
    pointers.release(1, {130, 120});
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(isDark()); // It lets go softly.
    update(15);
    EXPECT_TRUE(isDark());
    EXPECT_FALSE(device.stage().handCursor());

    pointers.press(1, {130, 120}); // The finger slides off.
    pointers.move(1, {130, 170});
    // The finger leaves at y 170, below the button's end at 140, so there is no click, but the
    // light still has to go out.
    pointers.release(1, {130, 170});
    update(15);
    EXPECT_EQ(clicks, 1);
    EXPECT_TRUE(isDark());
}

TEST_P(ButtonsTest, TicksUnderTheMouseAndWithACaptionUnderFingersToo) {
    button->setOverSound(SoundManager::getInstance().addSound(soundFromSamples({1, 2, 3})));
    pointers.move(Pointers::MOUSE, {130, 120});
    EXPECT_EQ(mixer->played, 1);
    pointers.move(Pointers::MOUSE, {10, 10});
    pointers.press(1, {130, 120});
    pointers.release(1, {130, 120});
    // The mouse gave the first tick. The finger adds a second one with a caption button and none
    // with a clip.
    EXPECT_EQ(mixer->played, GetParam() ? 1 : 2);
}

TEST_P(ButtonsTest, TakesTapsAroundItsArt) {
    int clicks = 0;
    const auto listening = button->on(EventType::CLICK, [&] { ++clicks; });
    const auto tap = [&](double x, double y) {
        device.run(1000); // No double tap.
        pointers.press(1, {x, y});
        pointers.release(1, {x, y});
        return clicks;
    };
    // The button begins at (100, 100), so this tap misses it by 5 and 3.
    EXPECT_EQ(tap(95, 97), 0);
    // The area now runs from 90 to 170 across and from 95 to 145 down: 169 hits and 171 misses.
    button->expandHitArea(10, 5);
    EXPECT_EQ(tap(91, 96), 1);
    EXPECT_EQ(tap(169, 144), 2);
    EXPECT_EQ(tap(171, 144), 2);
    EXPECT_EQ(button->width(), 60); // Its own size stays.
    // The width follows the drawn 60 units, not the 80 of the widened area.
    button->setScale(0.5);
    EXPECT_EQ(button->width(), 30);
    button->setScale(1);
    // Zero takes the margin away, so the tap that missed at first misses again.
    button->expandHitArea(0, 0);
    EXPECT_EQ(tap(95, 97), 2);
}

INSTANTIATE_TEST_SUITE_P(Kinds, ButtonsTest, testing::Bool(), [](const auto& kind) {
    return kind.param ? "OfAClip" : "WithACaption";
});
