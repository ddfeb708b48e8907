/*
 * Serves samples straight from the bytes of a WAV file. soundFromFile() lets readLayout() check
 * the header and find the samples; FileSound then keeps the bytes and the Layout, and its read()
 * either copies 16-bit samples or has unpack() decode the ADPCM blocks it touches. The length in
 * the Layout is cut to what the file holds, and unpack() relies on that when it indexes the bytes
 * without a check.
 */
#include "platform/sound/SoundFile.hpp"

#include "platform/sound/Adpcm.hpp"

#include <algorithm>
#include <optional>
#include <string_view>

namespace {

// Reads a little-endian number. Bytes beyond the end read as 0.
std::uint32_t number(std::string_view bytes, std::size_t at, int size) {
    std::uint32_t value = 0;
    for (int i = 0; i < size; ++i) {
        const std::size_t place = at + static_cast<std::size_t>(i);
        if (place < bytes.size())
            value |= static_cast<std::uint32_t>(static_cast<unsigned char>(bytes[place])) << (8 * i);
    }
    return value;
}

// The bytes FF FF give 65,535, which the cast turns into -1.
int signed16(std::string_view bytes, std::size_t at) {
    return static_cast<std::int16_t>(number(bytes, at, 2));
}

struct Layout {
    bool isPacked = false;
    std::size_t channels = 0;
    std::size_t data = 0;   // Where the samples begin, in bytes.
    std::size_t length = 0; // Samples of one channel.
};

std::optional<Layout> readLayout(std::string_view file) {
    constexpr std::uint32_t PLAIN = 1;
    constexpr std::uint32_t PACKED = 0x11;
    if (!file.starts_with("RIFF") || file.size() < 12 || file.substr(8, 4) != "WAVE") return {};
    Layout layout;
    // The number of samples that an ADPCM file declares. Its last block is rarely full.
    std::size_t declared = file.size();
    // Walks the chunks, each with a name of four bytes and a size of four before its content.
    // Unknown chunks are skipped, and the walk ends at "data", so "fmt " must come before it.
    for (std::size_t at = 12; at + 8 <= file.size();) {
        const std::string_view name = file.substr(at, 4);
        const std::size_t size = number(file, at + 4, 4);
        at += 8;
        if (name == "fmt ") {
            const std::uint32_t format = number(file, at, 2);
            layout.isPacked = format == PACKED;
            layout.channels = number(file, at + 2, 2);
            if ((!layout.isPacked && format != PLAIN) || layout.channels < 1 || layout.channels > 2) return {};
            // The bytes of one block for all channels together: 4 for 16-bit stereo, 1,024 for
            // packed stereo. Comparing it also turns away plain 8-bit files, whose block is half
            // as large.
            const std::size_t block = layout.channels * (layout.isPacked ? Adpcm::BLOCK_BYTES : 2);
            if (number(file, at + 4, 4) != 44100 || number(file, at + 12, 2) != block) return {};
        } else if (name == "fact") {
            declared = number(file, at, 4);
        } else if (name == "data") {
            if (layout.channels == 0) return {};
            layout.data = at;
            // A truncated file may promise more bytes than follow.
            const std::size_t ofOne = std::min(size, file.size() - at) / layout.channels;
            // An incomplete last block is dropped: 10,000 bytes of mono hold 19 whole blocks, so
            // at most 19 * 1,017 = 19,323 samples.
            const std::size_t packed = std::min(declared, ofOne / Adpcm::BLOCK_BYTES * Adpcm::BLOCK_SAMPLES);
            layout.length = layout.isPacked ? packed : ofOne / 2;
            return layout;
        }
        // A chunk of odd size is followed by a padding byte.
        at += size + size % 2;
    }
    return {};
}

class FileSound : public SoundData {
public:
    FileSound(std::string bytes, const Layout& layout) : _bytes(std::move(bytes)), _layout(layout) {}

    int channels() const override { return static_cast<int>(_layout.channels); }
    std::size_t length() const override { return _layout.length; }

    void read(std::size_t first, std::span<std::int16_t> to) const override {
        const std::size_t channels = _layout.channels;
        const std::size_t count = std::min(to.size() / channels, _layout.length - std::min(first, _layout.length));
        std::ranges::fill(to.subspan(count * channels), std::int16_t {0});
        if (!_layout.isPacked) {
            for (std::size_t i = 0; i < count * channels; ++i)
                to[i] = static_cast<std::int16_t>(signed16(_bytes, _layout.data + 2 * (first * channels + i)));
            return;
        }
        // Goes block by block. From sample 2,000 on, 100 samples lie in two blocks: 34 from place
        // 983 of block 1, then 66 from the start of block 2.
        for (std::size_t done = 0; done < count;) {
            const std::size_t block = (first + done) / Adpcm::BLOCK_SAMPLES;
            const std::size_t skip = (first + done) % Adpcm::BLOCK_SAMPLES;
            const std::size_t end = std::min<std::size_t>(Adpcm::BLOCK_SAMPLES, skip + count - done);
            for (std::size_t channel = 0; channel < channels; ++channel)
                unpack(block, channel, skip, end, to.subspan(done * channels));
            done += end - skip;
        }
    }

private:
    // Decodes a block from its start, because each sample depends on the previous one. Keeps those from `skip` to
    // `end`.
    void unpack(
        std::size_t block, std::size_t channel, std::size_t skip, std::size_t end, std::span<std::int16_t> to) const {
        const std::size_t channels = _layout.channels;
        const std::size_t begin = _layout.data + block * channels * Adpcm::BLOCK_BYTES + channel * Adpcm::GROUP_BYTES;
        // The block's head holds its first sample and the step index. The index is limited because
        // take() looks it up in a table of 89 entries.
        Adpcm state {
            signed16(_bytes, begin), std::min<int>(static_cast<unsigned char>(_bytes[begin + 2]), Adpcm::LARGEST_SIZE)};
        for (std::size_t i = 0; i < end; ++i) {
            if (i > 0) {
                const std::size_t code = i - 1;
                // Group 0 is the head, so the codes start in group 1. In stereo, sample 10 has
                // code 9: group 2, which is 16 bytes after `begin`, and there the upper half of
                // the first byte.
                const std::size_t group = 1 + code / 8;
                const auto pair =
                    static_cast<unsigned char>(_bytes[begin + group * channels * Adpcm::GROUP_BYTES + code % 8 / 2]);
                state.take(code % 2 == 0 ? pair & 15 : pair >> 4);
            }
            if (i >= skip) to[(i - skip) * channels + channel] = static_cast<std::int16_t>(state.sample);
        }
    }

    std::string _bytes; // The whole file.
    Layout _layout;
};

} // namespace

std::shared_ptr<const SoundData> soundFromFile(std::string bytes) {
    const std::optional<Layout> layout = readLayout(bytes);
    if (!layout) return nullptr;
    // The layout holds offsets and no views, so it stays valid when the bytes are moved.
    return std::make_shared<FileSound>(std::move(bytes), *layout);
}
