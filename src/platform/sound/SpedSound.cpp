/*
 * Resamples another sound by linear interpolation between neighbouring samples. Each position is
 * computed from the sample's index and not added up, so chunks and separate reads join exactly.
 */
#include "platform/sound/SpedSound.hpp"

#include <algorithm>
#include <array>
#include <cmath>

namespace {

// The constructor clamps the speed to this, and read() sizes its buffer by it.
constexpr std::size_t MAX_SPEED = 2;
// The samples per chunk. The buffer is on the stack, because the audio thread must not allocate.
constexpr std::size_t CHUNK_SAMPLES = 256;

} // namespace

SpedSound::SpedSound(std::shared_ptr<const SoundData> sound, double speed)
    : _sound(std::move(sound)), _speed(std::min<double>(speed, MAX_SPEED)) {}

std::size_t SpedSound::length() const {
    return static_cast<std::size_t>(std::ceil(static_cast<double>(_sound->length()) / _speed));
}

void SpedSound::read(std::size_t first, std::span<std::int16_t> to) const {
    const auto sides = static_cast<std::size_t>(channels());
    const auto placeOf = [this](std::size_t sample) { return static_cast<double>(sample) * _speed; };
    std::array<std::int16_t, (CHUNK_SAMPLES * MAX_SPEED + 2) * 2> source;

    while (const std::size_t count = std::min(to.size() / sides, CHUNK_SAMPLES)) {
        const auto begin = static_cast<std::size_t>(placeOf(first));
        // The end is exclusive, and the sample after the last position is needed for the
        // interpolation.
        const auto end = static_cast<std::size_t>(placeOf(first + count - 1)) + 2;
        _sound->read(begin, std::span(source).first((end - begin) * sides));
        for (std::size_t i = 0; i < count * sides; ++i) {
            // At speed 1.5, sample 3 lies at 4.5, halfway between samples 4 and 5. In stereo the
            // neighbour is two values on, on the same side.
            const double place = placeOf(first + i / sides) - static_cast<double>(begin);
            const std::size_t before = static_cast<std::size_t>(place) * sides + i % sides;
            to[i] = static_cast<std::int16_t>(
                std::lround(std::lerp(source[before], source[before + sides], place - std::floor(place))));
        }
        first += count;
        to = to.subspan(count * sides);
    }
}
