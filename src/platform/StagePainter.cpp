/*
 * Paints the stage into one block of pixels, split into bands of rows that a Crew shares out.
 * paint() first gathers a PaintList and stops early if neither it nor the size has changed.
 * Otherwise each band replays the same list, clipped to its own rows, so no two bands write the
 * same pixel. The result stays readable until the next painting.
 */
#include "platform/StagePainter.hpp"

#include "platform/Crew.hpp"
#include "platform/Painter.hpp"
#include "platform/Pixels.hpp"
#include "platform/Stage.hpp"

#include <algorithm>
#include <vector>

struct StagePainter::State {
    explicit State(int threads) : own(threads > 0 ? std::make_unique<Crew>(threads) : nullptr) {}

    std::unique_ptr<Crew> own;
    Crew& crew() { return own ? *own : Crew::shared(); }

    // Each band has a canvas of its own over the same pixels.
    struct Band {
        Rect area;
        CairoSurface surface;
        CairoCanvas canvas;
    };
    // Declared before the bands, so that it is destroyed after the surfaces that point into it.
    std::unique_ptr<std::uint32_t[]> pixels;
    std::vector<Band> bands;
    int width = 0, height = 0;

    std::uint64_t changes = 0; // Of the display when the list was made.
    PaintList shown {PaintList::For::Stage, 1}, next {PaintList::For::Stage, 1};

    void resize(int newWidth, int newHeight) {
        // The old surfaces must go before the memory under them is replaced.
        bands.clear();
        width = newWidth;
        height = newHeight;
        // Left as it is: whoever paints a band is the first to touch its memory, which is what costs.
        pixels = std::make_unique_for_overwrite<std::uint32_t[]>(
            static_cast<std::size_t>(width) * static_cast<std::size_t>(height));
        // With a crew of 4 and 480 rows this makes 8 bands of 60; there are no more bands than
        // rows.
        const int count =
            crew().size() == 1 ? 1 : std::min(height, crew().size() * 2); // Some have more to do than others.
        for (int i = 0; i < count && width > 0; ++i) {
            // Each bottom is the next top, so rounding leaves no gap: 10 rows in 4 bands start at
            // 0, 2, 5 and 7.
            const int top = height * i / count, bottom = height * (i + 1) / count;
            Band& band = bands.emplace_back();
            band.area = {0, static_cast<double>(top), static_cast<double>(width), static_cast<double>(bottom - top)};
            band.surface.reset(cairo_image_surface_create_for_data(
                reinterpret_cast<unsigned char*>(pixels.get()), CAIRO_FORMAT_RGB24, width, height,
                width * static_cast<int>(sizeof(std::uint32_t))));
            band.canvas.reset(cairo_create(band.surface.get()));
        }
    }

    void paintBand(Band& band) {
        const auto first = static_cast<std::ptrdiff_t>(band.area.y) * width;
        // The memory is uninitialised after a resize and holds the last picture otherwise, so each
        // band starts as opaque black.
        std::fill_n(pixels.get() + first, static_cast<std::ptrdiff_t>(band.area.height) * width, 0xFF000000);
        Painter(band.canvas.get(), band.area).paint(shown);
    }
};

StagePainter::StagePainter(int threads) : _state(std::make_unique<State>(threads)) {}

StagePainter::~StagePainter() = default;

bool StagePainter::paint(const Stage& stage) {
    State& now = *_state;
    const bool resized = stage.pixelWidth() != now.width || stage.pixelHeight() != now.height;
    if (!resized && now.changes == DisplayObject::changes()) return false;
    // Noted before the lists are compared, so a change that alters nothing visible costs one
    // comparison and not one per call.
    now.changes = DisplayObject::changes();

    now.next.clear();
    // Moves the window's corner to pixel (0, 0): a corner at (-80, 0) shifts everything right by
    // 80.
    stage.paintInto(now.next, Matrix::translation(-stage.corner().x, -stage.corner().y), 1);
    if (!resized && now.next == now.shown) return false;
    // The bands read `shown`, so the swap has to come before they are painted.
    std::swap(now.shown, now.next);
    if (resized) now.resize(stage.pixelWidth(), stage.pixelHeight());
    now.crew().share(
        static_cast<int>(now.bands.size()), [&](int i) { now.paintBand(now.bands[static_cast<std::size_t>(i)]); });
    return true;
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
    for (int y = 0; y < _state->height; ++y)
        std::copy_n(
            _state->pixels.get() + static_cast<std::ptrdiff_t>(y) * _state->width, _state->width,
            copy->pixels().row(y));
    return copy;
}
