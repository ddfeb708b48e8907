#pragma once

#include <algorithm>
#include <array>
#include <cstdint>

/// The state of one channel of IMA ADPCM, for both the encoder and the decoder. Each sample is coded in four bits as a
/// step from the previous one, and the step size adapts to the sound.
struct Adpcm {
    /// The size of one channel's block. Its first four bytes hold the state.
    static constexpr int BLOCK_BYTES = 512;
    static constexpr int BLOCK_SAMPLES = (BLOCK_BYTES - 4) * 2 + 1;
    /// The channels are interleaved in groups of this many bytes, which are eight samples.
    static constexpr int GROUP_BYTES = 4;

    int sample = 0;
    /// The size of the next step, as an index into STEPS.
    int size = 0;

    /// Decodes one sample. The highest bit of `code` is the sign, and the others are the distance in quarters of a
    /// step.
    constexpr void take(int code) {
        const int step = STEPS[static_cast<std::size_t>(size)];
        int way = step >> 3;
        if (code & 4) way += step;
        if (code & 2) way += step >> 1;
        if (code & 1) way += step >> 2;
        sample = std::clamp(code & 8 ? sample - way : sample + way, -32768, 32767);
        size = std::clamp(size + GROWTH[static_cast<std::size_t>(code & 7)], 0, LARGEST_SIZE);
    }

    static constexpr std::array<int, 8> GROWTH {-1, -1, -1, -1, 2, 4, 6, 8};
    static constexpr std::array<int, 89> STEPS {
        7,    8,     9,     10,    11,    12,    13,    14,    16,    17,    19,    21,    23,    25,   28,
        31,   34,    37,    41,    45,    50,    55,    60,    66,    73,    80,    88,    97,    107,  118,
        130,  143,   157,   173,   190,   209,   230,   253,   279,   307,   337,   371,   408,   449,  494,
        544,  598,   658,   724,   796,   876,   963,   1060,  1166,  1282,  1411,  1552,  1707,  1878, 2066,
        2272, 2499,  2749,  3024,  3327,  3660,  4026,  4428,  4871,  5358,  5894,  6484,  7132,  7845, 8630,
        9493, 10442, 11487, 12635, 13899, 15289, 16818, 18500, 20350, 22385, 24623, 27086, 29794, 32767};
    static constexpr int LARGEST_SIZE = 88;
};
