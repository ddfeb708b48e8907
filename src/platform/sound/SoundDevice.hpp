#pragma once

#include "platform/sound/Mixer.hpp"

/// Plays a mixer's output on the system's audio device. Only the platform library uses it.
class SoundDevice {
public:
    /// Tells the mixer whether an audio device could be opened.
    explicit SoundDevice(Mixer& mixer);
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;
    SoundDevice& operator=(const SoundDevice&) = delete;
    /// Closes the device and tells the mixer when it has been unplugged.
    void checkUnplugged();

private:
    Mixer& _mixer;
    unsigned _device = 0; // 0 when no device is open.
};
