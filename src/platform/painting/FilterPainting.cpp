/*
 * Changes the pixels of a cairo image surface in place, first by a colour matrix and then by a
 * glow. The glow is computed from the alpha that the matrix leaves behind, so it follows the
 * recoloured art but keeps its own colour. Both steps write straight to the surface's memory,
 * which is why they run between a flush and a mark as dirty. Pixels are premultiplied on entry and
 * on return.
 */
#include "platform/painting/FilterPainting.hpp"

#include "platform/painting/Pixels.hpp"

#include <algorithm>
#include <cmath>

namespace {

// Works on straight colours: on premultiplied ones soft edges would go dark.
void recolor(const PixelRows& canvas, const std::vector<double>& matrix) {
    std::uint32_t last = 0, lastResult = 0; // Drawings are mostly flat.
    // Needed because 0 is also a real pixel: a matrix with an offset may turn transparent pixels
    // into visible ones, so the first pixel must be computed.
    bool known = false;
    for (int y = 0; y < canvas.height; ++y) {
        for (std::uint32_t *pixel = canvas.row(y), *end = pixel + canvas.width; pixel != end; ++pixel) {
            if (!known || *pixel != last) {
                const std::uint32_t argb = straight(*pixel);
                const double from[] = {
                    static_cast<double>(argb >> 16 & 255), static_cast<double>(argb >> 8 & 255),
                    static_cast<double>(argb & 255), static_cast<double>(argb >> 24)};
                std::uint32_t to[4];
                for (std::size_t i = 0; i < 4; ++i) {
                    // Each line of five makes one channel, in the order red, green, blue, alpha;
                    // its fifth number is added as it is, on the scale of 0 to 255.
                    const double* line = &matrix[i * 5];
                    const double sum =
                        line[0] * from[0] + line[1] * from[1] + line[2] * from[2] + line[3] * from[3] + line[4];
                    to[i] = static_cast<std::uint32_t>(std::lround(std::clamp(sum, 0., 255.)));
                }
                last = *pixel;
                lastResult = premultiplied(to[3] << 24 | to[0] << 16 | to[1] << 8 | to[2]);
                known = true;
            }
            *pixel = lastResult;
        }
    }
}

// Replaces each value with the mean of those up to `reach` before and after it. Values beyond the ends count as 0.
void blurLine(float* first, std::ptrdiff_t step, int count, int reach, std::vector<float>& line) {
    // The copy keeps the old values, which are still subtracted after their places were
    // overwritten. The running sum makes the cost independent of `reach`. With a reach of 1, the
    // values 0, 3, 0, 0 become 1, 1, 1, 0.
    for (int i = 0; i < count; ++i) line[static_cast<std::size_t>(i)] = first[i * step];
    const float share = 1.f / static_cast<float>(2 * reach + 1);
    double sum = 0;
    for (int i = 0; i < std::min(reach, count); ++i) sum += line[static_cast<std::size_t>(i)];
    for (int i = 0; i < count; ++i) {
        if (i + reach < count) sum += line[static_cast<std::size_t>(i + reach)];
        if (i - reach - 1 >= 0) sum -= line[static_cast<std::size_t>(i - reach - 1)];
        first[i * step] = static_cast<float>(sum) * share;
    }
}

// Paints the glow under the art. Three box blurs approximate a Gaussian blur.
void addGlow(const PixelRows& canvas, std::uint32_t rgb, double blurPixels, double strength) {
    // Three passes spread the glow by three times the reach: a blur of 12 pixels gives a reach of
    // 4, so each mean spans 9 pixels.
    const int reach = std::max(1, static_cast<int>(std::lround(blurPixels / 3)));
    const auto width = static_cast<std::size_t>(canvas.width);
    const auto height = static_cast<std::size_t>(canvas.height);
    std::vector<float> alpha(width * height), line(std::max(width, height));
    for (int y = 0; y < canvas.height; ++y)
        std::transform(
            canvas.row(y), canvas.row(y) + canvas.width, alpha.begin() + y * canvas.width,
            [](std::uint32_t argb) { return static_cast<float>(argb >> 24); });
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < canvas.height; ++y)
            blurLine(&alpha[width * static_cast<std::size_t>(y)], 1, canvas.width, reach, line);
        for (int x = 0; x < canvas.width; ++x)
            blurLine(&alpha[static_cast<std::size_t>(x)], canvas.width, canvas.height, reach, line);
    }
    for (int y = 0; y < canvas.height; ++y) {
        for (int x = 0; x < canvas.width; ++x) {
            std::uint32_t& pixel = canvas.row(y)[x];
            const double glow = alpha[static_cast<std::size_t>(y) * width + static_cast<std::size_t>(x)] * strength;
            // Over art with an alpha of 55, a glow of 200 is reduced to 200 * 200 / 255, about
            // 157, and the sum is 212. Opaque art gets nothing.
            const double below = std::clamp(glow, 0., 255.) * (255 - (pixel >> 24)) / 255;
            const std::uint32_t under =
                premultiplied(static_cast<std::uint32_t>(std::lround(below)) << 24 | (rgb & 0xFFFFFF));
            pixel += under; // No channel can pass 255: what is below fills only what the art leaves free.
        }
    }
}

} // namespace

void applyFilter(cairo_surface_t* surface, const Filter& filter, double scale) {
    cairo_surface_flush(surface);
    const PixelRows canvas(surface);
    if (canvas.width < 1 || canvas.height < 1) return;
    if (filter.colorMatrix.size() == 20) recolor(canvas, filter.colorMatrix);
    if (filter.glowBlur > 0) addGlow(canvas, filter.glowRgb, filter.glowBlur * scale, filter.glowStrength);
    cairo_surface_mark_dirty(surface);
}
