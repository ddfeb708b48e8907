/*
 * Decodes a JPEG or PNG file from memory into a bitmap of premultiplied pixels, choosing the
 * decoder by the first bytes. Both decoders read the header first and compare the longer side with
 * the limit before they allocate the bitmap, then decode directly into its memory. A file that is
 * refused or cannot be decoded gives null. Small guard objects release the library's state on
 * every return.
 */
#include "platform/painting/Pixels.hpp"

#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>
#include <png.h>

#include <algorithm>
#include <string>

namespace {

/// Returns the file without its texts and its colour profile. They are packed, and the library would unpack them all.
std::string withoutPackedChunks(std::span<const std::byte> file) {
    constexpr std::size_t SIGNATURE_BYTES = 8;
    constexpr std::size_t FRAME_BYTES = 12; // A chunk's length, type and checksum.
    std::string_view rest(reinterpret_cast<const char*>(file.data()), file.size());
    std::string kept(rest.substr(0, SIGNATURE_BYTES));
    // A file shorter than the signature is kept whole, so the size of what was kept is removed,
    // not 8.
    rest.remove_prefix(kept.size());
    while (rest.size() >= FRAME_BYTES) {
        const std::size_t length = png_get_uint_32(reinterpret_cast<png_const_bytep>(rest.data()));
        // The stored length counts only the data: 13 bytes of data make a chunk of 25. If it
        // points past the end of the file, substr() stops there.
        const std::string_view chunk = rest.substr(0, FRAME_BYTES + length);
        const std::string_view type = chunk.substr(4, 4);
        // Plain tEXt chunks are not compressed and stay.
        if (type != "zTXt" && type != "iTXt" && type != "iCCP") kept += chunk;
        rest.remove_prefix(chunk.size());
    }
    return kept;
}

Picture readPng(std::span<const std::byte> wholeFile, double density, int maxSide) {
    const std::string file = withoutPackedChunks(wholeFile);
    png_image image {};
    image.version = PNG_IMAGE_VERSION;
    struct Release {
        png_image* image;
        ~Release() { png_image_free(image); }
    } release {&image};
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return nullptr;
    if (std::max(image.width, image.height) > static_cast<png_uint_32>(maxSide)) return nullptr;
    image.format = PNG_FORMAT_BGRA; // In memory: 0xAARRGGBB.
    auto picture = std::make_shared<Bitmap>(static_cast<int>(image.width), static_cast<int>(image.height), density);
    const Bitmap::Pixels& pixels = picture->pixels();
    // The library counts the stride in channels, four to a pixel.
    if (!png_image_finish_read(&image, nullptr, pixels.first, pixels.stride * 4, nullptr)) return nullptr;
    for (int y = 0; y < pixels.height; ++y)
        std::transform(pixels.row(y), pixels.row(y) + pixels.width, pixels.row(y), premultiplied);
    return picture;
}

struct JpegFault : jpeg_error_mgr {
    std::jmp_buf escape;
};

// Each scan of a progressive picture goes over all its pixels. Encoders write about ten.
void refuseEndlessScans(j_common_ptr jpeg) {
    constexpr int MAX_SCANS = 50;
    // error_exit does not return: it jumps back into decodeJpeg(), which then reports failure.
    if (reinterpret_cast<j_decompress_ptr>(jpeg)->input_scan_number > MAX_SCANS) jpeg->err->error_exit(jpeg);
}

// The library leaves it by a long jump when the file is damaged: nothing in here may need a destructor.
bool decodeJpeg(jpeg_decompress_struct& jpeg, JpegFault& fault, const Bitmap::Pixels* pixels) {
    // Set anew in each call, because a jump may only lead into a function that is still running.
    if (setjmp(fault.escape)) return false;
    // Without pixels only the header is read. A second call with the same `jpeg` continues from
    // there.
    if (!pixels) return jpeg_read_header(&jpeg, TRUE) == JPEG_HEADER_OK;
    // The library fills the fourth byte with 255, so the pixels are opaque and need no
    // premultiplying.
    jpeg.out_color_space = JCS_EXT_BGRA;
    jpeg_start_decompress(&jpeg);
    while (jpeg.output_scanline < jpeg.output_height) {
        auto* row = reinterpret_cast<JSAMPLE*>(pixels->row(static_cast<int>(jpeg.output_scanline)));
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    return jpeg_finish_decompress(&jpeg) != FALSE;
}

Picture readJpeg(std::span<const std::byte> file, double density, int maxSide) {
    JpegFault fault;
    jpeg_decompress_struct jpeg {};
    jpeg.err = jpeg_std_error(&fault);
    // The library's own handler would end the whole process.
    fault.error_exit = [](j_common_ptr failed) { std::longjmp(static_cast<JpegFault*>(failed->err)->escape, 1); };
    fault.output_message = [](j_common_ptr) {};
    jpeg_create_decompress(&jpeg);
    struct Release {
        jpeg_decompress_struct* jpeg;
        ~Release() { jpeg_destroy_decompress(jpeg); }
    } release {&jpeg};
    jpeg_progress_mgr progress {};
    progress.progress_monitor = refuseEndlessScans;
    // Must follow jpeg_create_decompress(), which clears the struct except for a few fields such
    // as `err`.
    jpeg.progress = &progress;
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    if (!decodeJpeg(jpeg, fault, nullptr)) return nullptr;
    if (std::max(jpeg.image_width, jpeg.image_height) > static_cast<JDIMENSION>(maxSide)) return nullptr;
    // The bitmap is owned here, outside decodeJpeg(), so a long jump cannot skip its destructor.
    auto picture =
        std::make_shared<Bitmap>(static_cast<int>(jpeg.image_width), static_cast<int>(jpeg.image_height), density);
    return decodeJpeg(jpeg, fault, &picture->pixels()) ? picture : nullptr;
}

} // namespace

Picture readPicture(std::span<const std::byte> file, double density, int maxSide) {
    // Every JPEG file starts with these two bytes. Anything else, even an empty file, goes to the
    // PNG reader, which checks the signature itself.
    const bool isJpeg = file.size() > 2 && file[0] == std::byte {0xFF} && file[1] == std::byte {0xD8};
    return isJpeg ? readJpeg(file, density, maxSide) : readPng(file, density, maxSide);
}
