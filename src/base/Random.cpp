#include "base/Random.hpp"

#include <algorithm>
#include <bit>
#include <stdexcept>
#include <unistd.h>

// The generator is xoshiro256**, its state is filled by splitmix64, both by Blackman and Vigna. The standard library's
// distributions differ between machines, so the draws are made by hand.
Random::Random(std::uint64_t seed) {
    for (std::uint64_t& word : _state) {
        seed += 0x9E3779B97F4A7C15;
        std::uint64_t mixed = (seed ^ (seed >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        word = mixed ^ (mixed >> 31);
    }
}

double Random::next() {
    const std::uint64_t drawn = std::rotl(_state[1] * 5, 7) * 9;
    const std::uint64_t shifted = _state[1] << 17;
    _state[2] ^= _state[0];
    _state[3] ^= _state[1];
    _state[1] ^= _state[2];
    _state[0] ^= _state[3];
    _state[2] ^= shifted;
    _state[3] = std::rotl(_state[3], 45);
    return static_cast<double>(drawn >> 11) * 0x1p-53;
}

int Random::below(int end) {
    return static_cast<int>(next() * end);
}

std::vector<std::uint8_t> secretBytes(std::size_t count) {
    constexpr std::size_t CHUNK_BYTES = 256; // The limit of getentropy().
    std::vector<std::uint8_t> bytes(count);
    for (std::size_t done = 0; done < count; done += CHUNK_BYTES) {
        if (getentropy(bytes.data() + done, std::min(CHUNK_BYTES, count - done)) != 0)
            throw std::runtime_error("The system gives no random bytes.");
    }
    return bytes;
}
