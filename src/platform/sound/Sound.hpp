#pragma once

#include "base/Event.hpp"

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace EventType {
inline constexpr EventKind<Event> SOUND_PASS {"soundPass"};
inline constexpr EventKind<Event> SOUND_END {"soundEnd"};
} // namespace EventType

/// Sound that can be read from any place: 44,100 samples a second, one channel or two, taken in turns.
class SoundData {
public:
    virtual ~SoundData() = default;
    virtual int channels() const = 0;       // 1 or 2.
    virtual std::size_t length() const = 0; // Samples of one channel.
    /// Fills `to` from sample `first` on; what lies beyond the end is silence. Called by the mixing thread.
    virtual void read(std::size_t first, std::span<std::int16_t> to) const = 0;

    double milliseconds() const { return static_cast<double>(length()) / 44.1; }
};

/// Sound that lies in memory as it is played.
std::shared_ptr<const SoundData> soundFromSamples(std::vector<std::int16_t> samples, int channels = 1);

/// One playback. Sends soundPass after each pass of a loop and soundEnd when it is over, between frames.
class SoundChannel : public EventSource {
public:
    virtual double position() const = 0; // Milliseconds into the sound.
    virtual double volume() const = 0;
    virtual void setVolume(double volume) = 0; // 0 to 5, at once and without a click.
    virtual void stop() = 0;                   // No soundEnd follows.
};

/// Plays sounds side by side. Without an audio device it stays silent and keeps the time all the same.
class SoundOutput {
public:
    virtual ~SoundOutput() = default;
    virtual bool hasDevice() const = 0;
    /// None when the system refuses one more. Our own mixer never does.
    virtual std::shared_ptr<SoundChannel> play(
        std::shared_ptr<const SoundData> sound, double fromMilliseconds = 0, double volume = 1, bool loops = false) = 0;
};
