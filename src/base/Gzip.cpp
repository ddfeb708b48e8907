/*
 * Packs and unpacks whole texts in memory with zlib. Packing takes one call with a buffer of
 * sufficient size, while unpacking goes piece by piece, because the final size is unknown and must
 * stay limited.
 */
#include "base/Gzip.hpp"

#include <zlib.h>

#include <memory>
#include <new>

namespace {

// Selects the gzip format instead of zlib's own.
constexpr int GZIP = 16 + MAX_WBITS;

void feed(z_stream& stream, std::string_view bytes) {
    stream.next_in = const_cast<Bytef*>(reinterpret_cast<const Bytef*>(bytes.data())); // It is only read.
    stream.avail_in = static_cast<uInt>(bytes.size());
}

} // namespace

std::string gzip(std::string_view bytes) {
    z_stream stream {};
    if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, GZIP, 9, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    // The bound covers the worst case, so a single deflate() with Z_FINISH can complete; the text
    // is cut to its real length afterwards.
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    feed(stream, bytes);
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<std::string> gunzip(std::string_view packed, std::size_t maxBytes) {
    z_stream stream {};
    if (inflateInit2(&stream, GZIP) != Z_OK) throw std::bad_alloc();
    // Releases zlib's state on every way out, also when append() throws.
    const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, inflateEnd);
    feed(stream, packed);
    std::string bytes;
    char piece[1 << 16];
    for (int result = Z_OK; result != Z_STREAM_END;) {
        stream.next_out = reinterpret_cast<Bytef*>(piece);
        stream.avail_out = sizeof piece;
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.append(piece, sizeof piece - stream.avail_out);
        // Input that ends too early gets here as well: inflate() then reports Z_BUF_ERROR.
        if ((result != Z_OK && result != Z_STREAM_END) || bytes.size() > maxBytes) return std::nullopt;
    }
    return bytes;
}
