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

/// Sound data with random access. It has 44,100 samples per second, in one channel or two interleaved ones.
class SoundData {
public:
    virtual ~SoundData() = default;
    virtual int channels() const = 0;       // 1 or 2.
    virtual std::size_t length() const = 0; // The samples per channel.
    /// Fills `to` from sample `first` on; what lies beyond the end is silence. Called by the mixing thread.
    virtual void read(std::size_t first, std::span<std::int16_t> to) const = 0;

    double milliseconds() const { return static_cast<double>(length()) / 44.1; }
};

/// Makes a sound of uncompressed samples.
std::shared_ptr<const SoundData> soundFromSamples(std::vector<std::int16_t> samples, int channels = 1);

/// One playing sound. Between frames it sends SOUND_PASS after each pass of a loop, and SOUND_END when it has ended.
class SoundChannel : public EventSource {
public:
    virtual double position() const = 0; // Milliseconds into the sound.
    virtual double volume() const = 0;
    /// The volume is clamped to the range 0 to 5. It changes without a click.
    virtual void setVolume(double volume) = 0;
    /// No SOUND_END follows.
    virtual void stop() = 0;
};

/// Plays several sounds at once. Without an audio device it is silent, but sounds still take their time and end.
class SoundOutput {
public:
    virtual ~SoundOutput() = default;
    virtual bool hasDevice() const = 0;
    /// Returns null when the system cannot play one more sound. The game's own mixer never does that.
    virtual std::shared_ptr<SoundChannel> play(
        std::shared_ptr<const SoundData> sound, double fromMilliseconds = 0, double volume = 1, bool loops = false) = 0;
};
