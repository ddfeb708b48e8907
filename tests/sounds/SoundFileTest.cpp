/*
 * Turns a synthetic recording into WAV bytes with toWav, loads them with soundFromFile and
 * compares the 16-bit samples with the numbers that went in. Further tests read from odd offsets,
 * cut the file short and spoil single header bytes, for both the plain and the packed form.
 */
#include "platform/sound/SoundFile.hpp"

#include "sounds/WavFile.hpp"

#include <gtest/gtest.h>

#include <cmath>

namespace {

using namespace sounds;

// A swelling chord, another one on each side.
Recording chord(int channels) {
    Recording recording;
    recording.channels = channels;
    for (int i = 0; i < 5000; ++i) {
        const double swell = i / 5000.;
        // Peaks stay within .8 on one side and .5 on the other, so nothing clips when scaled by
        // 32767. Both sides are filled even for one channel.
        recording.frames.push_back(
            {.8 * swell * std::sin(i * .05), .3 * std::sin(i * .031) + .2 * swell * std::sin(i * .2)});
    }
    return recording;
}

// Counts in frames, so two channels give twice as many samples. The 99s show up in a comparison if
// sound.read leaves part of the buffer unwritten.
std::vector<std::int16_t> read(const SoundData& sound, std::size_t first, std::size_t count) {
    std::vector<std::int16_t> samples(count * static_cast<std::size_t>(sound.channels()), 99);
    sound.read(first, samples);
    return samples;
}

TEST(SoundFile, TheGameHearsWhatTheToolWrote) {
    for (const int channels : {1, 2}) {
        for (const Packing packing : {Packing::Plain, Packing::Packed}) {
            const Recording recording = chord(channels);
            const auto sound = soundFromFile(toWav(recording, packing));
            ASSERT_TRUE(sound);
            ASSERT_EQ(sound->channels(), channels);
            ASSERT_EQ(sound->length(), recording.frames.size());
            const std::vector<std::int16_t> samples = read(*sound, 0, sound->length());
            double signal = 0, noise = 0;
            for (std::size_t i = 0; i < samples.size(); ++i) {
                const auto width = static_cast<std::size_t>(channels);
                const double wanted = recording.frames[i / width][i % width] * 32767;
                signal += wanted * wanted;
                noise += (samples[i] - wanted) * (samples[i] - wanted);
            }
            // In decibels: 80 allows noise a hundred-millionth of the signal's power, 35 about one
            // part in 3200.
            EXPECT_GT(10 * std::log10(signal / noise), packing == Packing::Plain ? 80 : 35);
        }
    }
}

TEST(SoundFile, CanBeReadFromAnyPlaceAndIsSilentAfterItsEnd) {
    for (const Packing packing : {Packing::Plain, Packing::Packed}) {
        const auto sound = soundFromFile(toWav(chord(2), packing));
        const std::vector<std::int16_t> whole = read(*sound, 0, 6000);
        // Reading 400 frames from 4990 crosses the end at 5000. The whole has 6000 frames so that
        // even 5500 + 400 stays inside it.
        for (const std::size_t first : {1, 1016, 1017, 1018, 3333, 4990, 5000, 5500}) {
            const std::vector<std::int16_t> part = read(*sound, first, 400);
            EXPECT_TRUE(std::equal(part.begin(), part.end(), whole.begin() + static_cast<long>(first) * 2)) << first;
        }
        EXPECT_EQ(std::vector(whole.begin() + 10000, whole.end()), std::vector<std::int16_t>(2000, 0));
    }
}

TEST(SoundFile, WhatIsBrokenIsRefusedOrPlayedAsFarAsItGoes) {
    for (const Packing packing : {Packing::Plain, Packing::Packed}) {
        const std::string file = toWav(chord(2), packing);
        const std::vector<std::int16_t> whole = read(*soundFromFile(file), 0, 5000);
        // Tries each length up to 80 bytes, then 589, 1098 and so on. Below 80 a refusal is
        // accepted; from 80 on, a cut file must load and match the start of the whole.
        for (std::size_t size = 0; size < file.size(); size += size < 80 ? 1 : 509) {
            const auto sound = soundFromFile(file.substr(0, size));
            ASSERT_TRUE(sound || size < 80);
            if (!sound) continue;
            const std::vector<std::int16_t> part = read(*sound, 0, sound->length());
            ASSERT_LE(part.size(), whole.size());
            EXPECT_TRUE(std::equal(part.begin(), part.end(), whole.begin())) << size;
        }
        struct Change {
            std::size_t place;
            char value;
        };
        for (const Change& change :
             {Change {0, 'X'}, {8, 'X'}, {12, 'X'}, {20, 3}, {22, 0}, {22, 3}, {24, 0}, {32, 1}}) {
            std::string broken = file;
            broken[change.place] = change.value;
            EXPECT_FALSE(soundFromFile(broken)) << change.place;
        }
    }
}

} // namespace
