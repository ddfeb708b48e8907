#pragma once

#include <cstdint>
#include <vector>

/// Numbers that come out the same for the same seed, on every machine. The order of draws is part of the game's rules.
class Random {
public:
    explicit Random(std::uint64_t seed);
    double next();      // From 0 up to, not including, 1.
    int below(int end); // A whole number from 0 to end - 1.

private:
    std::uint64_t _state[4];
};

/// Bytes that nobody can guess, from the system.
std::vector<std::uint8_t> secretBytes(std::size_t count);
