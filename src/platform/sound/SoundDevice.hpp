#pragma once

#include "platform/sound/Mixer.hpp"

/// Plays what a mixer mixes on the system's sound device, while there is one. Inside this folder only.
class SoundDevice {
public:
    explicit SoundDevice(Mixer& mixer); // Without a device the mixer stays without one.
    ~SoundDevice();
    SoundDevice(const SoundDevice&) = delete;
    SoundDevice& operator=(const SoundDevice&) = delete;
    void look(); // Notices that the device has been unplugged.

private:
    Mixer& _mixer;
    unsigned _device = 0; // 0: none.
};
