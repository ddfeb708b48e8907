#pragma once

#include <cstdint>
#include <vector>

/// Random numbers that are the same for the same seed, on every machine. The order of draws is part of the game's
/// rules.
class Random {
public:
    explicit Random(std::uint64_t seed);
    /// Returns a number from 0 up to, but not including, 1.
    double next();
    /// Returns a whole number from 0 to end - 1.
    int below(int end);

private:
    std::uint64_t _state[4];
};

/// Returns cryptographically secure random bytes from the system.
std::vector<std::uint8_t> secretBytes(std::size_t count);
