/*
 * Adds one to the count before it hands the sound on to Mixer, so a call counts whatever Mixer
 * returns.
 */
#pragma once

#include "platform/sound/Mixer.hpp"

#include <memory>
#include <utility>

/// Counts the sounds that are started.
struct CountingMixer : Mixer {
    std::shared_ptr<SoundChannel> play(
        std::shared_ptr<const SoundData> sound, double from, double volume, bool loops) override {
        ++played;
        return Mixer::play(std::move(sound), from, volume, loops);
    }
    int played = 0;
};
