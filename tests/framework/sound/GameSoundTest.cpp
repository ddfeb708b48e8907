/*
 * Plays a GameSound into a mixer and judges it by the samples that come out. The fixture joins a
 * mixer and a device, and hear() is what lets playing time pass, so nothing moves on between two
 * calls of it. With ruler() the value of the last sample tells the position that playback has
 * reached.
 */
#include "framework/sound/GameSound.hpp"

#include "platform/device/Device.hpp"
#include "platform/sound/Mixer.hpp"

#include <gtest/gtest.h>

#include <numeric>
#include <utility>

namespace {

/// What is heard, in steps of a millisecond: 44 samples.
class GameSoundTest : public testing::Test {
protected:
    static Device::Options withMixer(const std::shared_ptr<Mixer>& mixer) {
        Device::Options options = Device::quiet();
        options.soundOutput = mixer;
        return options;
    }

    /// The last sample of the next so many milliseconds.
    int hear(int milliseconds) {
        // Two channels of 44 samples make the 88; hear(100) asks for 8800 values.
        std::vector<std::int16_t> samples(static_cast<std::size_t>(milliseconds) * 88);
        _mixer->mix(samples);
        _mixer->sendEndEvents();
        return samples.back();
    }

    /// Each sample tells its own place.
    static std::shared_ptr<const SoundData> ruler(int milliseconds) {
        // Numbering from 1 keeps the first sample apart from silence, which is 0. Beyond 744 ms
        // the numbers would leave the range of 16 bits.
        std::vector<std::int16_t> samples(static_cast<std::size_t>(milliseconds) * 44);
        std::iota(samples.begin(), samples.end(), std::int16_t {1});
        return soundFromSamples(std::move(samples));
    }

private:
    std::shared_ptr<Mixer> _mixer = std::make_shared<Mixer>();
    Device _device {withMixer(_mixer)};
};

TEST_F(GameSoundTest, OverlapsItselfAndBeginsTheOldestAnewWhenAllChannelsPlay) {
    GameSound sound(0, ruler(300));
    sound.maxSoundChannels = 2;
    for (int i = 0; i < 3; ++i) { // From 0, 100 and 200 ms on; the third takes over the first one's channel.
        sound.play();
        hear(100);
    }
    EXPECT_EQ(sound.numberOfChannelsPlaying(), 2);
    hear(99);
    EXPECT_EQ(sound.numberOfChannelsPlaying(), 2) << "the first one would have ended";
    // The second began at 100 ms and lasts 300; the calls so far add up to 300 + 99 + 2 = 401.
    hear(2);
    EXPECT_EQ(sound.numberOfChannelsPlaying(), 1) << "the second one has ended, the third goes on";
}

TEST_F(GameSoundTest, GoesOnWhereItWasPausedUnlessItWasStopped) {
    GameSound sound(0, ruler(700));
    sound.play();
    const int last = hear(100);
    sound.pause();
    EXPECT_FALSE(sound.playing());
    EXPECT_EQ(hear(100), 0);
    sound.resume();
    EXPECT_EQ(hear(100), last + 100 * 44);

    sound.pause();
    sound.stop();
    sound.resume();
    EXPECT_FALSE(sound.playing());
    EXPECT_EQ(hear(100), 0);

    // The first pause holds two channels. Playing anew gives them up, so the resume finds only the
    // third.
    sound.play();
    sound.play();
    sound.pause();
    sound.play();
    sound.pause();
    sound.resume();
    EXPECT_EQ(sound.numberOfChannelsPlaying(), 1) << "the two before have given way to the third";
}

TEST_F(GameSoundTest, LoopsForAsLongAsItShould) {
    GameSound sound(0, ruler(100));
    sound.loop = true;
    sound.play();
    // Four full passes take 400 ms, and the fifth is 50 ms in.
    EXPECT_EQ(hear(450), 50 * 44);
    sound.loop = false;
    hear(100);
    EXPECT_FALSE(sound.playing()) << "it ends with its present pass";
    sound.play();
    sound.loop = true;
    hear(110);
    EXPECT_TRUE(sound.playing());
}

TEST_F(GameSoundTest, VariesALittleEachTimeWhenItShould) {
    GameSound sound(0, ruler(300));
    sound.varies = true;
    for (int i = 0, before = 0; i < 20; ++i) {
        sound.play();
        const int place = hear(100);
        // exchange hands back the place of the round before while storing this one, so neighbours
        // are compared, the first with 0.
        EXPECT_NE(place, std::exchange(before, place));
        EXPECT_NEAR(place, 4400, 0.03 * 4400 + 1);
        sound.stop();
    }
}

TEST_F(GameSoundTest, SquaresItsVolumeWithItsMaximum) {
    GameSound sound(0, soundFromSamples(std::vector<std::int16_t>(44 * 1000, 1600)));
    sound.setVolume(.5);
    sound.play();
    EXPECT_EQ(hear(10), 400);
    sound.setMaxVolume(.5);
    // Setting the same maximum again must not multiply again: 1600 * (.5 * .5)^2 is 100, whereas
    // one more half would leave 25.
    sound.setMaxVolume(.5);
    EXPECT_EQ(hear(10), 100);
}

} // namespace
