/*
 * Turns display objects into pictures in two steps. A Snapshot first works out the size in pixels
 * and records the art as a paint list; its draw() then needs nothing but these. That split lets
 * drawAll() find snapshots that look alike by hash() and looksLike(), draw each different one once
 * on the thread pool, and hand out shared pictures in the order of the input.
 */
#include "platform/painting/Draw.hpp"

#include "base/Numbers.hpp"
#include "platform/painting/Painter.hpp"
#include "platform/painting/Pixels.hpp"
#include "platform/painting/ThreadPool.hpp"

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace {

int wholeSize(double pixels, PixelSize size) {
    constexpr double MAX_SIDE = 1 << 20; // More than any bitmap can have: making it fails with a message.
    // Sizes that are not finite become 1, and the limits keep the result at one pixel or more and
    // within the range of an int.
    pixels = std::isfinite(pixels) ? std::clamp(pixels, 1., MAX_SIDE) : 1;
    switch (size) {
    case PixelSize::StretchUp: return pixelsUp(pixels);
    case PixelSize::Cut: return pixelsCut(pixels);
    case PixelSize::Round: break;
    }
    return pixelsRound(pixels);
}

} // namespace

Snapshot::Snapshot(const DisplayObject& art, const DrawOptions& options) : _density(options.density) {
    const Matrix turn = options.ownPlace ? Matrix::rotation(art.rotation()) : Matrix {};
    const double scale = options.density * options.factor;
    Matrix place = Matrix::scaling(scale * options.factorX, scale * options.factorY).then(turn);
    const Rect covered = place.boxOf(art.ownBounds());
    _pixelWidth = wholeSize(covered.width, options.size);
    _pixelHeight = wholeSize(covered.height, options.size);
    // Stretches the art to fill the whole pixels: if a width of 10.4 became 11, the factor is 11 /
    // 10.4. A side with a fixed canvas is not stretched, and an empty box is left out because it
    // would divide by zero.
    if (options.size == PixelSize::StretchUp && !covered.isEmpty()) {
        place = place.then(Matrix::scaling(
            options.canvasWidth > 0 ? 1 : _pixelWidth / covered.width,
            options.canvasHeight > 0 ? 1 : _pixelHeight / covered.height));
    }
    // A canvas replaces the measured size and follows the density alone, not the factors: 100
    // units at density 2 ask for 200 pixels.
    if (options.canvasWidth > 0) _pixelWidth = wholeSize(options.canvasWidth * options.density, PixelSize::Cut);
    if (options.canvasHeight > 0) _pixelHeight = wholeSize(options.canvasHeight * options.density, PixelSize::Cut);
    // The position is set last, so that neither the factors nor the stretching move it.
    if (options.ownPlace) {
        place.tx = art.x() * options.density;
        place.ty = art.y() * options.density;
    }
    auto list = std::make_shared<PaintList>(PaintList::For::Picture);
    list->addWithFilter(art, place, 1);
    _list = std::move(list);
}

bool Snapshot::looksLike(const Snapshot& other) const {
    // Comparing the pointers first saves comparing the lists' contents when both snapshots share
    // one.
    return _pixelWidth == other._pixelWidth && _pixelHeight == other._pixelHeight && _density == other._density
        && (_list == other._list || *_list == *other._list);
}

Picture Snapshot::draw() const {
    auto pixels = std::make_shared<Bitmap::Pixels>(_pixelWidth, _pixelHeight);
    pixels->texts = _list->texts();
    const Bitmap work(std::move(pixels), _pixelWidth, _pixelHeight, _density);
    const CairoCanvas canvas(cairo_create(work.pixels().surface.get()));
    Painter(canvas.get(), {0, 0, static_cast<double>(_pixelWidth), static_cast<double>(_pixelHeight)}).paint(*_list);
    // Painting needs the full size, but the result keeps just the box around what is visible.
    return work.trimmed();
}

Picture draw(const DisplayObject& art, const DrawOptions& options) {
    return Snapshot(art, options).draw();
}

std::size_t Snapshot::hash() const {
    // Leaves out size and density. Snapshots that differ only in these share a hash, and
    // looksLike() tells them apart.
    return _list->hash();
}

std::vector<Picture> drawAll(std::span<const Snapshot> snapshots) {
    const auto hash = [](const Snapshot* one) { return one->hash(); };
    const auto looksLike = [](const Snapshot* one, const Snapshot* other) { return one->looksLike(*other); };
    std::unordered_map<const Snapshot*, Picture, decltype(hash), decltype(looksLike)> drawn(0, hash, looksLike);
    std::vector<std::pair<const Snapshot* const, Picture>*> different;
    for (const Snapshot& snapshot : snapshots)
        if (const auto [look, isNew] = drawn.try_emplace(&snapshot); isNew) different.push_back(&*look);
    // Each job fills the picture of its own entry and the map itself does not change, so the jobs
    // need no lock. All of them must be done before the pictures are read below.
    ThreadPool::shared().share(static_cast<int>(different.size()), [&](int i) {
        auto& [snapshot, picture] = *different[static_cast<std::size_t>(i)];
        picture = snapshot->draw();
    });
    std::vector<Picture> pictures;
    for (const Snapshot& snapshot : snapshots) {
        const Picture& picture = drawn.at(&snapshot);
        const Picture& last = pictures.empty() ? picture : pictures.back();
        // Different paint lists can still give equal pixels, so a picture equal to the one before
        // it is replaced by that one, and neighbours then share memory. The first is compared with
        // itself.
        pictures.push_back(last->density() == picture->density() && last->samePixels(*picture) ? last : picture);
    }
    return pictures;
}
