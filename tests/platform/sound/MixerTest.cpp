/*
 * Drives a Mixer by hand, without a sound device: leftOf() asks for samples as a device would, and
 * skip() lets time pass unheard. Mixing only notes that a sound has ended or begun again;
 * listeners are told later, when sendEndEvents() is called. The sounds are ramps or constant
 * levels, so that a sample's value shows its place or the volume used.
 */
#include "platform/sound/Mixer.hpp"

#include <gtest/gtest.h>

#include <numeric>

namespace {

// Each sample is one more than the one before, so a gap, a repeat or a wrong start shows at once.
std::shared_ptr<const SoundData> steps(int count, int first = 1) {
    std::vector<std::int16_t> samples(static_cast<std::size_t>(count));
    std::iota(samples.begin(), samples.end(), static_cast<std::int16_t>(first));
    return soundFromSamples(std::move(samples));
}

std::vector<int> leftOf(Mixer& mixer, std::size_t count) {
    // Left and right samples alternate, so a count of frames needs twice as many values.
    std::vector<std::int16_t> both(count * 2);
    mixer.mix(both);
    std::vector<int> left(count);
    for (std::size_t i = 0; i < count; ++i) left[i] = both[i * 2];
    return left;
}

TEST(Mixer, LoopsWithoutAGapAndTellsOfEachPass) {
    Mixer mixer;
    const auto channel = mixer.play(steps(1000), 0, 1, true);
    int passes = 0, ends = 0;
    Listening pass = channel->on(EventType::SOUND_PASS, [&] { ++passes; });
    Listening end = channel->on(EventType::SOUND_END, [&] { ++ends; });
    int expected = 0;
    // 5 blocks of 512 are 2560 samples: two full passes of 1000, and 560 into the third.
    for (int block = 0; block < 5; ++block) // Their ends lie anywhere within the sound.
        for (const int sample : leftOf(mixer, 512)) ASSERT_EQ(sample, expected++ % 1000 + 1);
    EXPECT_EQ(passes, 0) << "never from the mixing thread";
    mixer.sendEndEvents();
    EXPECT_EQ(passes, 2);
    EXPECT_NEAR(channel->position(), 560 / 44.1, 1e-9);

    channel->stop();
    // Lets the sound fade out after the stop before silence is expected.
    leftOf(mixer, 1000);
    mixer.sendEndEvents();
    EXPECT_EQ(leftOf(mixer, 1)[0], 0);
    EXPECT_EQ(passes + ends, 2) << "a stop is no end";
}

TEST(Mixer, EndsOnceWithOrWithoutADevice) {
    for (const bool heard : {true, false}) {
        Mixer mixer;
        // 441 samples last 10 ms. Starting at 5 ms leaves about 5, so the first 4.99 ms must not
        // end it and the second must.
        const auto channel = mixer.play(steps(441), 5, 1, false);
        int ends = 0;
        Listening end = channel->on(EventType::SOUND_END, [&] { ++ends; });
        heard ? (void)leftOf(mixer, 220) : mixer.skip(4.99);
        mixer.sendEndEvents();
        EXPECT_EQ(ends, 0);
        heard ? (void)leftOf(mixer, 220) : mixer.skip(4.99);
        mixer.sendEndEvents();
        mixer.sendEndEvents();
        EXPECT_EQ(ends, 1);
    }
}

TEST(Mixer, CutsWhatIsTooLoudAndChangesVolumesSmoothly) {
    Mixer mixer;
    const auto loud = soundFromSamples(std::vector<std::int16_t>(20'000, 20'000), 2);
    const auto quiet = soundFromSamples(std::vector<std::int16_t>(10'000, -10'000));
    // 20,000 * 5 = 100,000 is far above the range of 16 bits and is cut to 32767 instead of
    // wrapping round.
    const auto one = mixer.play(loud, 0, 5, false);
    EXPECT_EQ(leftOf(mixer, 1)[0], 32767);
    const auto two = mixer.play(quiet, 0, 1, false);
    one->setVolume(0.5);
    // Once the volume has settled, 20,000 * 0.5 and -10,000 cancel out. At 80 per sample at most,
    // the way down from 32767 takes at least 410 samples.
    const std::vector<int> change = leftOf(mixer, 4000);
    EXPECT_EQ(change.back(), 0);
    for (std::size_t i = 1; i < change.size(); ++i) ASSERT_LE(std::abs(change[i] - change[i - 1]), 80);
}

} // namespace
