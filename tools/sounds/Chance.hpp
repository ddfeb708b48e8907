#pragma once

#include <cstdint>
#include <string_view>

namespace sounds {

/// Random numbers (SplitMix64) that are the same on every machine, so that a recipe always gives the same bytes.
class Chance {
public:
    explicit Chance(std::string_view seed) {
        for (const char letter : seed) _state = (_state ^ static_cast<unsigned char>(letter)) * 0x100000001b3;
    }

    double between(double low, double high) {
        std::uint64_t mixed = _state += 0x9e3779b97f4a7c15;
        mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
        mixed ^= mixed >> 31;
        return low + (high - low) * static_cast<double>(mixed >> 11) * 0x1p-53;
    }

private:
    std::uint64_t _state = 0xcbf29ce484222325;
};

} // namespace sounds
