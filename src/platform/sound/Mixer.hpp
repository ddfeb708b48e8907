#pragma once

#include "platform/sound/Sound.hpp"

#include <mutex>
#include <span>

/// Mixes all playing sounds. Loops have no gap, and a sum that is too loud is clamped.
///
/// The audio thread calls mix(). Everything else is for the main thread.
class Mixer : public SoundOutput {
public:
    ~Mixer() override;

    bool hasDevice() const override { return _hasDevice; }
    void setHasDevice(bool has) { _hasDevice = has; }
    std::shared_ptr<SoundChannel> play(
        std::shared_ptr<const SoundData> sound, double fromMilliseconds, double volume, bool loops) override;

    /// Fills the buffer with interleaved stereo samples.
    void mix(std::span<std::int16_t> samples);
    /// Advances all sounds without mixing them, for when there is no audio device.
    void skip(double milliseconds);
    /// Sends SOUND_PASS and SOUND_END for the passes that have ended since the last call.
    void sendEndEvents();

private:
    class Voice;
    /// Guards the list of voices. A voice's own shared state is atomic.
    std::mutex _mutex;
    std::vector<std::shared_ptr<Voice>> _voices;
    std::vector<float> _sum;
    std::vector<std::int16_t> _read;
    bool _hasDevice = false;
};
