#pragma once

#include "platform/sound/Sound.hpp"

/// Another sound, a little faster and higher or slower and lower. It keeps no samples of its own.
class SpedSound : public SoundData {
public:
    SpedSound(std::shared_ptr<const SoundData> sound, double speed); // 1: as it is; 2 at most.

    int channels() const override { return _sound->channels(); }
    std::size_t length() const override;
    void read(std::size_t first, std::span<std::int16_t> to) const override;

private:
    std::shared_ptr<const SoundData> _sound;
    double _speed;
};
