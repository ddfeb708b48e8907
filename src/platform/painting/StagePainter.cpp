#include "platform/painting/StagePainter.hpp"

#include "platform/display/Stage.hpp"
#include "platform/painting/Painter.hpp"
#include "platform/painting/Pixels.hpp"
#include "platform/painting/ThreadPool.hpp"

#include <algorithm>
#include <vector>

namespace {

constexpr int LONGEST_SIDE = 32767; // The limit of a cairo surface.

/// To begin another area takes about as long as painting so many pixels.
constexpr double AREA_COST = 10'000;

/// More changes than this are spread over the whole picture, and looking for gaps between them would take too long.
constexpr std::size_t MAX_CHANGES_APART = 100;

/// One thread has painted so few pixels before the others are awake.
constexpr double MAX_PIXELS_FOR_ONE_THREAD = 200'000;

double pixelsOf(const Rect& area) {
    return area.width * area.height;
}

/// Adds an area to paint. It is joined with others unless there is much between them that has not changed.
void addArea(std::vector<Rect>& areas, Rect area) {
    auto other = areas.begin();
    while (other != areas.end()) {
        const Rect both = area.united(*other);
        if (pixelsOf(both) > pixelsOf(area) + pixelsOf(*other) + AREA_COST) {
            ++other;
            continue;
        }
        area = both;
        areas.erase(other);
        other = areas.begin(); // The larger area may be close to one that was passed over.
    }
    areas.push_back(area);
}

} // namespace

struct StagePainter::State {
    explicit State(int threads) : pool(threads) {}

    ThreadPool pool;
    int width = 0, height = 0;
    std::unique_ptr<std::uint32_t[]> pixels;
    // A horizontal strip of the picture. It has its own canvas over the shared pixels, so that any thread may paint it.
    struct Band {
        Rect area;
        std::vector<Rect> changed;
        CairoSurface surface;
        CairoCanvas canvas;
        bool hasFailed = false; // The last painting broke off, so the next one covers the whole band.
    };
    std::vector<Band> bands;

    // The value of DisplayObject::changes() when the last list was made.
    std::uint64_t seenChanges = 0;
    PaintList shown {PaintList::For::Stage}, next {PaintList::For::Stage};
    // The areas in which `next` differs from `shown`.
    std::vector<Rect> changes;
    // The bands that the changes touch.
    std::vector<Band*> toPaint;

    void resize(int newWidth, int newHeight) {
        width = newWidth;
        height = newHeight;
        // The memory is not initialised, so that the painting threads share the cost of its first use.
        pixels = std::make_unique_for_overwrite<std::uint32_t[]>(
            static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
        bands.clear();
        if (width == 0 || height == 0) return;
        // Some bands have more work than others, so each thread gets two.
        const int count = pool.size() == 1 ? 1 : std::min(height, pool.size() * 2);
        for (int i = 0; i < count; ++i) {
            const int top = height * i / count;
            const int bottom = height * (i + 1) / count;
            Band& band = bands.emplace_back();
            band.area = {0, static_cast<double>(top), static_cast<double>(width), static_cast<double>(bottom - top)};
            makeCanvas(band);
        }
    }

    void makeCanvas(Band& band) const {
        band.surface.reset(cairo_image_surface_create_for_data(
            reinterpret_cast<unsigned char*>(pixels.get()), CAIRO_FORMAT_RGB24, width, height,
            width * static_cast<int>(sizeof(std::uint32_t))));
        band.canvas.reset(cairo_create(band.surface.get()));
    }

    void paint(Band& band) const {
        for (const Rect& area : band.changed) Painter(band.canvas.get(), area).paint(shown);
        // An error sticks to canvas and surface, and they would never paint again.
        band.hasFailed = cairo_status(band.canvas.get()) != CAIRO_STATUS_SUCCESS;
        if (band.hasFailed) makeCanvas(band);
    }

    void paintBands() {
        double pixelCount = 0;
        for (const Band* band : toPaint)
            for (const Rect& area : band->changed) pixelCount += pixelsOf(area);

        if (pixelCount <= MAX_PIXELS_FOR_ONE_THREAD) {
            for (Band* band : toPaint) paint(*band);
        } else {
            pool.share(static_cast<int>(toPaint.size()), [&](int i) { paint(*toPaint[static_cast<std::size_t>(i)]); });
        }
    }

    void addChanges(Band& band) const {
        Rect all;
        for (const Rect& change : changes) {
            const Rect inBand = change.intersected(band.area);
            if (inBand.isEmpty()) continue;
            if (changes.size() > MAX_CHANGES_APART) {
                all = all.united(inBand);
            } else {
                addArea(band.changed, inBand);
            }
        }
        if (!all.isEmpty()) band.changed.push_back(all);
    }

    void findBandsToPaint() {
        toPaint.clear();
        for (Band& band : bands) {
            band.changed.clear();
            if (band.hasFailed) band.changed.push_back(band.area);
            addChanges(band);
            if (!band.changed.empty()) toPaint.push_back(&band);
        }
    }
};

StagePainter::StagePainter(int threads) : _state(std::make_unique<State>(threads)) {}

StagePainter::~StagePainter() = default;

bool StagePainter::paint(const Stage& stage) {
    State& now = *_state;
    const int width = std::min(stage.pixelWidth(), LONGEST_SIDE);
    const int height = std::min(stage.pixelHeight(), LONGEST_SIDE);
    const bool resized = width != now.width || height != now.height;
    if (!resized && now.seenChanges == DisplayObject::changes()) return false;
    now.seenChanges = DisplayObject::changes();

    now.next.clear(); // It holds half a frame when the last one has thrown.
    stage.paintInto(now.next, Matrix::translation(-stage.corner().x, -stage.corner().y), 1);
    now.changes.clear();
    if (resized) {
        now.resize(width, height);
        for (const State::Band& band : now.bands) now.changes.push_back(band.area);
    } else {
        now.next.findChanges(now.shown, now.changes);
    }
    std::swap(now.shown, now.next);
    now.next.clear();
    now.findBandsToPaint();
    now.paintBands();
    return resized || !now.toPaint.empty();
}

const std::uint32_t* StagePainter::pixels() const {
    return _state->pixels.get();
}

int StagePainter::pixelWidth() const {
    return _state->width;
}

int StagePainter::pixelHeight() const {
    return _state->height;
}

Picture StagePainter::picture() const {
    auto copy = std::make_shared<Bitmap>(_state->width, _state->height);
    const std::uint32_t* from = pixels();
    for (int y = 0; y < _state->height; ++y)
        for (int x = 0; x < _state->width; ++x) copy->pixels().row(y)[x] = 0xFF000000 | *from++;
    return copy;
}

std::vector<Rect> StagePainter::paintedAreas() const {
    std::vector<Rect> areas;
    for (const State::Band* band : _state->toPaint)
        areas.insert(areas.end(), band->changed.begin(), band->changed.end());
    return areas;
}
