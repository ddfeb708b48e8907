#pragma once

#include "platform/sound/Sound.hpp"

/// Plays another sound faster and higher, or slower and lower. It resamples on the fly.
class SpedSound : public SoundData {
public:
    /// A speed of 1 changes nothing. It is clamped to at most 2.
    SpedSound(std::shared_ptr<const SoundData> sound, double speed);

    int channels() const override { return _sound->channels(); }
    std::size_t length() const override;
    void read(std::size_t first, std::span<std::int16_t> to) const override;

private:
    std::shared_ptr<const SoundData> _sound;
    double _speed;
};
