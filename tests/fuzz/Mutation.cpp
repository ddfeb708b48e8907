/*
 * Makes the damaged input for the fuzzer. mutate() breaks and mixes samples, and
 * mendPngChecksums() can then repair the checksums, so that the damage reaches the code behind a
 * PNG reader's first test. Chance comes only from the caller's Random, which moves on with each
 * draw.
 */
#include "fuzz/Mutation.hpp"

#include <zlib.h>

#include <algorithm>

std::string mutate(const std::vector<std::string>& samples, Random& random) {
    const auto any = [&](std::size_t count) { return static_cast<std::size_t>(random.below(static_cast<int>(count))); };
    const auto sample = [&]() -> const std::string& { return samples[any(samples.size())]; };
    std::string bytes = sample();
    for (std::size_t changes = 1 + any(6); changes > 0; --changes) {
        // place may be the very end, which suits inserting; length is 0 to 31, clipped to what is
        // left.
        const std::size_t place = any(bytes.size() + 1), length = std::min(any(32), bytes.size() - place);
        const std::string& other = sample();
        const std::size_t otherPlace = any(other.size() + 1);
        switch (any(8)) {
        case 0: bytes.erase(place, length); break;
        case 1: bytes.insert(place, bytes.substr(place, length)); break;
        case 2: bytes.insert(place, other, otherPlace, any(64)); break;
        case 3: bytes.replace(place, length, other, otherPlace, length); break;
        case 4: bytes.insert(place, 1 + any(3), static_cast<char>(any(256))); break;
        // Cuts the text off in only one of 16 cases, or the texts would soon be short.
        case 5: bytes.resize(any(16) == 0 ? place : bytes.size()); break;
        default:
            if (place == bytes.size()) break;
            constexpr char EXTREMES[] {'\0', '\x7F', '\x80', '\xFF', '<', '&'};
            bytes[place] = any(2) ? EXTREMES[any(std::size(EXTREMES))] : static_cast<char>(bytes[place] ^ 1 << any(8));
        }
    }
    return bytes;
}

void mendPngChecksums(std::string& file) {
    constexpr std::size_t SIGNATURE = 8, AROUND = 12; // A part's length and name stand before it, its checksum behind.
    if (!file.starts_with("\x89PNG")) return;
    const auto* const bytes = reinterpret_cast<const unsigned char*>(file.data());
    for (std::size_t start = SIGNATURE; start + AROUND <= file.size();) {
        std::size_t length = 0;
        for (int byte = 0; byte < 4; ++byte) length = length << 8 | bytes[start + byte];
        // The loop's condition keeps start + AROUND within the file, so the subtraction cannot
        // wrap. A length that reaches too far ends the mending here.
        if (length > file.size() - start - AROUND) return;
        // The sum covers name and data. For 13 bytes of data in a part at 8, it is stored at 8 + 8
        // + 13 = 29, and the next part starts at 33.
        const auto sum = crc32(0, bytes + start + 4, static_cast<uInt>(length + 4));
        for (int byte = 0; byte < 4; ++byte)
            file[start + 8 + length + byte] = static_cast<char>(sum >> (24 - 8 * byte));
        start += length + AROUND;
    }
}
