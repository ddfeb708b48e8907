/*
 * Turns display objects into bitmaps in two steps. The Snapshot constructor works out the pixel
 * size and the placement and records the art in a paint list; draw then paints from that list
 * without going back to the art. This split lets drawAll compare snapshots before painting, share
 * the work for the different ones among a crew, and give equal ones the same result.
 */
#include "platform/Draw.hpp"

#include "platform/Crew.hpp"
#include "platform/Painter.hpp"
#include "platform/Pixels.hpp"

#include <algorithm>
#include <cmath>

namespace {

int wholeSize(double pixels, PixelSize size) {
    constexpr double MOST = 1 << 20; // More than any bitmap can have: making it fails with a message.
    // Sizes that are not finite become 1, and nothing goes below 1, so empty art still gets a
    // bitmap of one pixel.
    pixels = std::isfinite(pixels) ? std::clamp(pixels, 1., MOST) : 1;
    const double nearest = std::round(pixels);
    if (std::abs(pixels - nearest) < 1e-6) return static_cast<int>(nearest); // 480 * 481 / 480 is a little above 481.
    switch (size) {
    // 10.2 becomes 11 here; Cut turns 10.9 into 10, and Round turns 10.5 into 11.
    case PixelSize::StretchUp: return static_cast<int>(std::ceil(pixels));
    case PixelSize::Cut: return static_cast<int>(pixels);
    case PixelSize::Round: break;
    }
    return static_cast<int>(std::floor(pixels + 0.5));
}

} // namespace

Snapshot::Snapshot(const DisplayObject& art, const DrawOptions& options) : _density(options.density) {
    const Matrix turn = options.ownPlace ? Matrix::rotation(art.rotation()) : Matrix {};
    const double scale = options.density * options.factor;
    Matrix place = Matrix::scaling(scale * options.factorX, scale * options.factorY).then(turn);
    const Rect covered = place.boxOf(art.ownBounds());
    _pixelWidth = wholeSize(covered.width, options.size);
    _pixelHeight = wholeSize(covered.height, options.size);
    if (options.size == PixelSize::StretchUp && !covered.isEmpty()) {
        // Stretches the art to fill the pixels gained by rounding up: 10.2 pixels in a bitmap of
        // 11 are scaled by 11 / 10.2. An axis with a canvas size of its own is left as it is.
        place = place.then(Matrix::scaling(
            options.canvasWidth > 0 ? 1 : _pixelWidth / covered.width,
            options.canvasHeight > 0 ? 1 : _pixelHeight / covered.height));
    }
    // A given canvas replaces the measured size: 50.4 at a density of 2 makes 100.8, cut to 100
    // pixels.
    if (options.canvasWidth > 0) _pixelWidth = wholeSize(options.canvasWidth * options.density, PixelSize::Cut);
    if (options.canvasHeight > 0) _pixelHeight = wholeSize(options.canvasHeight * options.density, PixelSize::Cut);
    if (options.ownPlace) {
        // The position is set after the scaling and follows the density alone, so neither the
        // factors nor the stretching move the art.
        place.tx = art.x() * options.density;
        place.ty = art.y() * options.density;
    }
    auto list = std::make_shared<PaintList>(PaintList::For::Picture, options.density);
    list->addWithFilter(art, place, 1);
    _list = std::move(list);
}

bool Snapshot::looksLike(const Snapshot& other) const {
    // The cheap comparisons come first, and a shared list spares comparing the contents.
    return _pixelWidth == other._pixelWidth && _pixelHeight == other._pixelHeight && _density == other._density
        && (_list == other._list || *_list == *other._list);
}

Picture Snapshot::draw() const {
    const Bitmap work(_pixelWidth, _pixelHeight, _density);
    const CairoCanvas canvas(cairo_create(work.pixels().surface.get()));
    Painter(canvas.get(), {0, 0, static_cast<double>(_pixelWidth), static_cast<double>(_pixelHeight)}).paint(*_list);
    return work.trimmed();
}

Picture draw(const DisplayObject& art, const DrawOptions& options) {
    return Snapshot(art, options).draw();
}

std::vector<Picture> drawAll(std::span<const Snapshot> snapshots) {
    std::vector<std::size_t> different, sameAs; // The first of each look; for every snapshot its place among them.
    for (const Snapshot& snapshot : snapshots) {
        const auto found =
            std::ranges::find_if(different, [&](std::size_t i) { return snapshots[i].looksLike(snapshot); });
        // When nothing is found, this is the size of the list, which is just the place that the
        // next line fills. For looks A, B, A the lists end as 0, 1 and 0, 1, 0: two drawings for
        // three pictures.
        sameAs.push_back(static_cast<std::size_t>(found - different.begin()));
        if (found == different.end()) different.push_back(sameAs.size() - 1);
    }
    std::vector<Picture> drawn(different.size()), pictures;
    // Each task writes only to its own slot in a vector that already has its full size, so the
    // tasks need no lock. The loop below relies on all of them being done.
    Crew::shared().share(static_cast<int>(drawn.size()), [&](int i) {
        drawn[static_cast<std::size_t>(i)] = snapshots[different[static_cast<std::size_t>(i)]].draw();
    });
    for (const std::size_t same : sameAs) pictures.push_back(drawn[same]);
    return pictures;
}
