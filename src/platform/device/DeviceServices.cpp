/*
 * Hands out services that are created on the first request and then kept, so a game that never
 * asks for sound opens no sound device.
 */
#include "platform/device/DeviceParts.hpp"

Random& Device::random() {
    if (!_parts->random) {
        std::uint64_t seed = _parts->options.seed;
        // A seed of 0 is replaced by secret bytes, which are shifted in one after the other.
        if (seed == 0)
            for (const std::uint8_t byte : secretBytes(sizeof seed)) seed = seed << 8 | byte;
        _parts->random = std::make_unique<Random>(seed);
    }
    return *_parts->random;
}

LocalRecords& Device::records() {
    if (!_parts->records) _parts->records = openLocalRecords(_parts->options.home / "records");
    return *_parts->records;
}

Network& Device::network() {
    if (!_parts->network) _parts->network = openNetwork();
    return *_parts->network;
}

SoundOutput& Device::sound() {
    if (_parts->options.soundOutput) return *_parts->options.soundOutput;
    if (!_parts->mixer) {
        _parts->mixer = std::make_unique<Mixer>();
        // Sounds are advanced from now on, not for the time before the mixer existed.
        _parts->soundTime = _parts->clock->runTime();
        if (_parts->options.sound) _parts->soundDevice = std::make_unique<SoundDevice>(*_parts->mixer);
    }
    return *_parts->mixer;
}
