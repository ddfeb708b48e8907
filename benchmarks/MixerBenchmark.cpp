/*
 * Compares the mixer, playing 32 sounds, with a plain loop that adds 32 buffers of floats and
 * converts the sum to 16 bits. Both produce the same number of blocks, and the mixer may take
 * three times as long.
 */
#include "Figure.hpp"

#include "platform/sound/Mixer.hpp"

#include <array>
#include <functional>

/// A second of 32 sounds at once, beside plain adding of as many buffers.
int main(int argc, char** argv) {
    if (!isWanted(argc, argv, "mixer")) return 0;
    constexpr std::size_t SOUNDS = 32, SAMPLES = 2 * 44'100, BLOCK = 2 * 1'024;
    const std::vector<std::int16_t> sound(SAMPLES, 100);
    std::vector<std::int16_t> mixed(BLOCK);

    // Each sound gets its own copy, so that the loop reads 32 separate stretches of memory.
    const std::vector buffers(SOUNDS, sound);
    const double yardstick = bestOf(20, [&] {
        std::array<float, BLOCK> sum;
        // Only whole blocks: 88,200 samples hold 43 blocks of 2,048, and the last 136 are left
        // out.
        for (std::size_t start = 0; start + BLOCK <= SAMPLES; start += BLOCK) {
            sum.fill(0);
            for (const auto& buffer : buffers)
                std::transform(
                    sum.begin(), sum.end(), buffer.begin() + static_cast<std::ptrdiff_t>(start), sum.begin(),
                    std::plus<float>());
            std::ranges::copy(sum, mixed.begin());
        }
    });

    Mixer mixer;
    for (std::size_t i = 0; i < SOUNDS; ++i) mixer.play(soundFromSamples(sound, 2), 0, 0.5, true);
    const double ours = bestOf(20, [&] {
        for (std::size_t start = 0; start + BLOCK <= SAMPLES; start += BLOCK) mixer.mix(mixed);
    });
    printRatio("mixer", ours, {"one thread each, beside plain adding", yardstick}, 3);
}
