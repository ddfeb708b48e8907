/*
 * Stores pictures as premultiplied pixels in cairo image surfaces and converts colours at the edge
 * of the interface. A Bitmap has a nominal size, while its Pixels may hold just a box of it,
 * placed by left and top; what lies outside the box is clear. Bitmaps are filled at full size by
 * the constructor, setPixel() and copy(), then trimmed() makes the small shared form and records
 * its runs. part() and cropped() go the same way, and several pictures may share one Pixels.
 */
#include "platform/painting/Pixels.hpp"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <string>

// Scales the colours by alpha, where adding 127 rounds to the nearest value. For 0x80FF0000 red
// becomes (255 * 128 + 127) / 255 = 128, which gives 0x80800000.
std::uint32_t premultiplied(std::uint32_t argb) {
    const std::uint32_t alpha = argb >> 24;
    const auto channel = [&](int shift) { return ((argb >> shift & 255) * alpha + 127) / 255 << shift; };
    return alpha << 24 | channel(16) | channel(8) | channel(0);
}

// Undoes premultiplied() up to rounding. Faint colours lose detail: 0x01640000 is stored as
// 0x01000000 and reads back as that. Alpha 0 returns early to avoid dividing by zero, and the
// limit of 255 keeps a channel larger than its alpha from spilling into its neighbour.
std::uint32_t straight(std::uint32_t argb) {
    const std::uint32_t alpha = argb >> 24;
    if (alpha == 0) return 0;
    const auto channel = [&](int shift) {
        return std::min(255u, ((argb >> shift & 255) * 255 + alpha / 2) / alpha) << shift;
    };
    return alpha << 24 | channel(16) | channel(8) | channel(0);
}

Bitmap::Pixels::Pixels(int pixelWidth, int pixelHeight, int leftInBitmap, int topInBitmap)
    : Pixels(
        CairoSurface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixelWidth, pixelHeight)), leftInBitmap,
        topInBitmap) {
    if (cairo_surface_status(surface.get()) != CAIRO_STATUS_SUCCESS)
        throw std::length_error(
            "Bitmap: no memory for " + std::to_string(pixelWidth) + " by " + std::to_string(pixelHeight) + " pixels");
    // Without this, cairo would treat the surface as empty whatever is written to its memory.
    cairo_surface_mark_dirty(surface.get());
}

// The base reads the size and the address from the surface before the last initialiser moves the
// pointer into its member.
Bitmap::Pixels::Pixels(CairoSurface made, int leftInBitmap, int topInBitmap)
    : PixelRows(made.get()), left(leftInBitmap), top(topInBitmap), surface(std::move(made)) {}

// Copies between two boxes, where x and y place the other bitmap in this one. fromLeft and fromTop
// are where its first stored pixel falls in this box. With fromLeft -2, a source 3 wide and a box
// 10 wide, begin is 0 and end is 1, so source column 2 lands in column 0.
void Bitmap::Pixels::copy(const Pixels& from, int x, int y) {
    const int fromLeft = from.left + x - left;
    const int fromTop = from.top + y - top;
    const int begin = std::max(0, fromLeft);
    const int end = std::min(width, fromLeft + from.width);
    if (begin >= end) return;
    for (int i = std::max(0, fromTop); i < std::min(height, fromTop + from.height); ++i)
        std::copy_n(from.row(i - fromTop) + begin - fromLeft, end - begin, row(i) + begin);
}

// Splits each row into stretches of visible pixels that are either all opaque or all translucent.
// Alphas 0, 255, 255, 128, 0 give an opaque run at 1 of length 2 and a translucent one at 3 of
// length 1. Runs come out by row, then from left to right, and around() relies on that order.
std::vector<Bitmap::Pixels::Run> Bitmap::Pixels::findRuns() const {
    const auto isSeen = [](std::uint32_t argb) { return argb >> 24 != 0; };
    const auto isOpaque = [](std::uint32_t argb) { return argb >> 24 == 255; };
    std::vector<Run> found;
    for (int y = 0; y < height; ++y) {
        const std::uint32_t* const begin = row(y);
        const std::uint32_t* const end = begin + width;
        for (auto* from = std::find_if(begin, end, isSeen); from != end;) {
            const bool opaque = isOpaque(*from);
            const auto* to =
                std::find_if(from, end, [&](std::uint32_t argb) { return isOpaque(argb) != opaque || !isSeen(argb); });
            found.push_back(
                {static_cast<std::int16_t>(from - begin), static_cast<std::int16_t>(y),
                 static_cast<std::int16_t>(to - from), opaque});
            from = std::find_if(to, end, isSeen);
        }
    }
    return found;
}

// Two runs of full width cannot share a row, so as many of them as there are rows cover the box.
// It reads the stored runs, which trimmed() fills in.
bool Bitmap::Pixels::isOpaque() const {
    return std::ssize(runs) == height
        && std::ranges::all_of(runs, [&](const Run& run) { return run.isOpaque && run.length == width; });
}

Bitmap::Bitmap(int pixelWidth, int pixelHeight, double density, std::uint32_t argb)
    : Bitmap(nullptr, std::max(1, pixelWidth), std::max(1, pixelHeight), density) {
    _pixels = std::make_shared<Pixels>(_pixelWidth, _pixelHeight);
    // A new cairo surface is already clear, so a colour that premultiplies to 0 needs no filling.
    if (const std::uint32_t color = premultiplied(argb))
        for (int y = 0; y < _pixelHeight; ++y) std::fill_n(_pixels->row(y), _pixelWidth, color);
}

Bitmap::Bitmap(std::shared_ptr<Pixels> pixels, int pixelWidth, int pixelHeight, double density)
    : _pixelWidth(pixelWidth), _pixelHeight(pixelHeight), _density(density), _pixels(std::move(pixels)) {}

Bitmap::~Bitmap() = default;

Picture Bitmap::withDensity(double density) const {
    return std::make_shared<Bitmap>(_pixels, _pixelWidth, _pixelHeight, density);
}

std::uint32_t Bitmap::pixel(int x, int y) const {
    return straight(_pixels->at(x, y));
}

void Bitmap::setPixel(int x, int y, std::uint32_t argb) {
    // Indexes the rows without left and top, so the stored box must be the whole bitmap. Trimmed
    // pictures are handed out as const and cannot get here.
    if (x >= 0 && y >= 0 && x < _pixelWidth && y < _pixelHeight) _pixels->row(y)[x] = premultiplied(argb);
}

void Bitmap::copy(const Bitmap& from, int x, int y) {
    // Clears the covered area first, then copies the stored box over it. As in setPixel(), this
    // bitmap must store its full size, but the source may be trimmed.
    const int left = std::max(0, x);
    const int right = std::min(_pixelWidth, x + from._pixelWidth);
    for (int i = std::max(0, y); i < std::min(_pixelHeight, y + from._pixelHeight) && left < right; ++i)
        std::fill(_pixels->row(i) + left, _pixels->row(i) + right, 0); // Also where `from` keeps no pixels.
    _pixels->copy(*from._pixels, x, y);
}

Picture Bitmap::part(int x, int y, int pixelWidth, int pixelHeight) const {
    // The result has at least one pixel. In a bitmap 10 wide, x = 8 with width 5 gives columns 8
    // to 9, and x = 20 gives just column 9.
    const int left = std::clamp(x, 0, _pixelWidth - 1);
    const int top = std::clamp(y, 0, _pixelHeight - 1);
    const int right = std::clamp(x + pixelWidth, left + 1, _pixelWidth);
    const int bottom = std::clamp(y + pixelHeight, top + 1, _pixelHeight);
    Bitmap part(right - left, bottom - top, _density);
    part.copy(*this, -left, -top);
    // The whole list is taken over, whichever area was cut out. It must be set before trimmed(),
    // which passes it on.
    part._pixels->texts = texts();
    return part.trimmed();
}

namespace {

struct Span {
    int left, top, right, bottom;
    bool isEmpty() const { return right <= left; }
};

// Without runs, left stays above right, which isEmpty() recognises. The bottom needs no maximum,
// because the last run is in the lowest row.
Span around(const std::vector<Bitmap::Pixels::Run>& runs) {
    Span span {INT16_MAX, INT16_MAX, 0, 0};
    for (const Bitmap::Pixels::Run& run : runs) {
        span.left = std::min<int>(span.left, run.x);
        span.right = std::max<int>(span.right, run.x + run.length);
        span.top = std::min<int>(span.top, run.y);
        span.bottom = run.y + 1;
    }
    return span;
}

} // namespace

Picture Bitmap::cropped() const {
    const Span seen = around(_pixels->findRuns());
    if (seen.isEmpty()) return std::make_shared<Bitmap>(1, 1, _density);
    // The runs count from the corner of the stored box, while part() expects positions in the
    // bitmap, so the box's offset is added.
    return part(_pixels->left + seen.left, _pixels->top + seen.top, seen.right - seen.left, seen.bottom - seen.top);
}

Picture Bitmap::trimmed() const {
    const Pixels& all = *_pixels;
    std::vector<Pixels::Run> runs = all.findRuns();
    Span span = around(runs);
    if (span.isEmpty()) span = {0, 0, 1, 1};
    // One clear pixel stays all around, so that the edge still fades when the picture is shown larger or turned.
    const int left = std::max(0, span.left - 1);
    const int right = std::min(all.width, span.right + 1);
    const int top = std::max(0, span.top - 1);
    const int bottom = std::min(all.height, span.bottom + 1);
    auto kept = std::make_shared<Pixels>(right - left, bottom - top, all.left + left, all.top + top);
    // Both boxes know their place in the bitmap, so no shift is needed. If columns 10 to 19 of a
    // box 100 wide are visible, columns 9 to 20 are kept, and a run at 10 moves to 1 below.
    kept->copy(all, 0, 0);
    for (Pixels::Run& run : runs) {
        run.x -= left;
        run.y -= top;
    }
    kept->runs = std::move(runs);
    kept->texts = all.texts;
    return std::make_shared<Bitmap>(std::move(kept), _pixelWidth, _pixelHeight, _density);
}

bool Bitmap::samePixels(const Bitmap& other) const {
    if (_pixelWidth != other._pixelWidth || _pixelHeight != other._pixelHeight) return false;
    const Pixels &one = *_pixels, &two = *other._pixels;
    // With equal boxes, comparing the stored rows is enough, as everything outside is clear in
    // both. Otherwise each position of the full size is compared, since different boxes can still
    // look the same. Density plays no part.
    if (one.left == two.left && one.top == two.top && one.width == two.width && one.height == two.height) {
        for (int y = 0; y < one.height; ++y)
            if (!std::equal(one.row(y), one.row(y) + one.width, two.row(y))) return false;
        return true;
    }
    for (int y = 0; y < _pixelHeight; ++y)
        for (int x = 0; x < _pixelWidth; ++x)
            if (one.at(x, y) != two.at(x, y)) return false;
    return true;
}

std::size_t Bitmap::bytes() const {
    // Counts the stored box with its row padding, not the nominal size. Pictures that share their
    // pixels each report the full amount.
    return sizeof(std::uint32_t) * static_cast<std::size_t>(_pixels->stride)
        * static_cast<std::size_t>(_pixels->height);
}

const std::vector<std::string>& Bitmap::texts() const {
    return _pixels->texts;
}

bool Bitmap::writePng(const char* path) const {
    // The surface may hold just the trimmed box, so a copy at full size is written to keep the
    // picture's dimensions.
    Bitmap whole(_pixelWidth, _pixelHeight);
    whole.copy(*this, 0, 0);
    return cairo_surface_write_to_png(whole._pixels->surface.get(), path) == CAIRO_STATUS_SUCCESS;
}
