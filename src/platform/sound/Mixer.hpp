#pragma once

#include "platform/sound/Sound.hpp"

#include <mutex>
#include <span>

/// Adds up all sounds that play, to the sample: a loop has no gap, and what is too loud for the device is cut at its
/// limits.
///
/// The audio device's own thread takes the samples; all else belongs to the thread of the main loop.
class Mixer : public SoundOutput {
public:
    ~Mixer() override;

    bool hasDevice() const override { return _hasDevice; }
    void setHasDevice(bool has) { _hasDevice = has; }
    std::shared_ptr<SoundChannel> play(
        std::shared_ptr<const SoundData> sound, double fromMilliseconds, double volume, bool loops) override;

    void mix(std::span<std::int16_t> samples); // Left and right in turns.
    void skip(double milliseconds);            // Time that passes without anybody who listens.
    void tellEnds();                           // Sends soundPass and soundEnd for what has been played since.

private:
    class Voice;
    std::mutex _mutex; // Guards the list; the voices look after themselves.
    std::vector<std::shared_ptr<Voice>> _voices;
    std::vector<float> _sum;
    std::vector<std::int16_t> _read;
    bool _hasDevice = false;
};
