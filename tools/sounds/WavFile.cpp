/*
 * Builds a WAV file in memory, as a string of bytes. toWav lets one of two encoders make the
 * sample data, describes it in a format chunk and wraps both into a RIFF file; every number goes
 * through put. The packed way runs one Packer per channel, which tries each possible code on a
 * copy of its Adpcm state and carries state and error on from sample to sample.
 */
#include "sounds/WavFile.hpp"

#include "platform/sound/Adpcm.hpp"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdlib>

namespace sounds {
namespace {

// Lowest byte first, as WAV wants it: 0x1234 in two bytes becomes 34 12. Higher bytes are dropped,
// which is why a negative sample can be cast to unsigned: -2 becomes FE FF.
void put(std::string& file, std::uint32_t number, int bytes) {
    for (; bytes > 0; --bytes, number >>= 8) file += static_cast<char>(number & 255);
}

// Expects -1 to 1. Nothing is clamped here, and put keeps just the low 16 bits.
int toSample(double value) {
    return static_cast<int>(std::lround(value * 32767));
}

std::string plainSamples(const Recording& recording) {
    std::string data;
    for (const auto& frame : recording.frames)
        for (int channel = 0; channel < recording.channels; ++channel)
            put(data, static_cast<std::uint32_t>(toSample(frame[static_cast<std::size_t>(channel)])), 2);
    return data;
}

// The step that comes nearest to a sample.
int bestCode(const Adpcm& state, double sample) {
    // Each code is tried on a copy, so the caller's state stays as it was. Of equally good codes
    // the lowest wins.
    int best = 0;
    double smallest = 1e9;
    for (int code = 0; code < 16; ++code) {
        Adpcm next = state;
        next.take(code);
        const double error = std::abs(next.sample - sample);
        if (error >= smallest) continue;
        smallest = error;
        best = code;
    }
    return best;
}

// Packs one channel. Each sample makes up for most of the error of the one before: the hiss that packing leaves moves
// up to where ears are dull.
class Packer {
public:
    const Adpcm& state() const { return _state; }

    // Only the sample starts afresh with a block; the step size and the error carry over.
    void begin(int sample) { _state.sample = sample; }

    // If the last sample came out 100 too high, 1000 is sought as 930. Should 950 be the nearest,
    // the new error is 20 and the next sample is sought 14 lower. Must be called once per sample,
    // in order.
    std::uint32_t pack(int sample) {
        const double wanted = sample - .7 * _error;
        const int code = bestCode(_state, wanted);
        _state.take(code);
        _error = std::clamp(_state.sample - wanted, -LARGEST_ERROR, LARGEST_ERROR);
        return static_cast<std::uint32_t>(code);
    }

private:
    static constexpr double LARGEST_ERROR = 2000; // After a leap that no step can follow.

    Adpcm _state;
    double _error = 0;
};

// Each block begins with the first sample and the step size of each channel. Groups of eight codes
// follow, the channels taking turns. The last block is filled up with silence, so blocks are
// always whole.
std::string packedSamples(const Recording& recording) {
    const auto sample = [&](std::size_t at, std::size_t channel) {
        return at < recording.frames.size() ? toSample(recording.frames[at][channel]) : 0;
    };
    const std::size_t channels = static_cast<std::size_t>(recording.channels);
    // Room for two channels at most.
    std::array<Packer, 2> packers;
    std::string data;
    for (std::size_t block = 0; block < recording.frames.size(); block += Adpcm::BLOCK_SAMPLES) {
        for (std::size_t channel = 0; channel < channels; ++channel) {
            packers[channel].begin(sample(block, channel));
            put(data, static_cast<std::uint32_t>(packers[channel].state().sample), 2);
            put(data, static_cast<std::uint32_t>(packers[channel].state().size), 2);
        }
        // The block's first sample is in its head already, so the codes begin with the second. The
        // samples after it must divide by eight.
        for (std::size_t group = block + 1; group < block + Adpcm::BLOCK_SAMPLES; group += 8) {
            for (std::size_t channel = 0; channel < channels; ++channel) {
                // Eight codes of four bits, the earliest in the lowest bits.
                std::uint32_t codes = 0;
                for (std::size_t i = 0; i < 8; ++i)
                    codes |= packers[channel].pack(sample(group + i, channel)) << (4 * i);
                put(data, codes, Adpcm::GROUP_BYTES);
            }
        }
    }
    return data;
}

} // namespace

std::string toWav(const Recording& recording, Packing packing) {
    const bool isPacked = packing == Packing::Packed;
    const std::string data = isPacked ? packedSamples(recording) : plainSamples(recording);
    const auto rate = static_cast<std::uint32_t>(RATE);
    const auto channels = static_cast<std::uint32_t>(recording.channels);
    const std::uint32_t block = channels * (isPacked ? Adpcm::BLOCK_BYTES : 2);

    std::string format;
    // The format numbers of WAV: 0x11 is IMA ADPCM, 1 is plain PCM.
    put(format, isPacked ? 0x11 : 1, 2);
    put(format, channels, 2);
    put(format, rate, 4);
    // Bytes per second. Multiplied first, because the division drops the remainder.
    put(format, isPacked ? rate * block / Adpcm::BLOCK_SAMPLES : rate * block, 4);
    put(format, block, 2);
    put(format, isPacked ? 4 : 16, 2);
    if (isPacked) {
        put(format, 2, 2); // So many bytes follow.
        put(format, Adpcm::BLOCK_SAMPLES, 2);
    }

    // Part of the counted content: the size after "RIFF" covers everything but the first eight
    // bytes.
    std::string chunks = "WAVE";
    // RIFF wants chunks to start at even places. Nothing is padded here, so content must have an
    // even size.
    const auto add = [&chunks](const char* name, const std::string& content) {
        chunks += name;
        put(chunks, static_cast<std::uint32_t>(content.size()), 4);
        chunks += content;
    };
    add("fmt ", format);
    if (isPacked) {
        std::string length;
        // The true length in frames, which the filled-up last block would otherwise hide.
        put(length, static_cast<std::uint32_t>(recording.frames.size()), 4);
        add("fact", length);
    }
    add("data", data);

    std::string file = "RIFF";
    put(file, static_cast<std::uint32_t>(chunks.size()), 4);
    return file + chunks;
}

} // namespace sounds
