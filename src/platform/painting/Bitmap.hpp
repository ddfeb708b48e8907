#pragma once

#include "base/Geometry.hpp"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Bitmap;
/// A bitmap whose pixels no longer change, so that everything that shows it can share it.
using Picture = std::shared_ptr<const Bitmap>;

/// Pixels with transparency, and how many of them make one layout unit.
///
/// Colours are 0xAARRGGBB with straight (not premultiplied) alpha. A bitmap is written only before it is shared.
class Bitmap {
public:
    /// Fills the bitmap with the colour. A side below 1 is clamped to 1.
    Bitmap(int pixelWidth, int pixelHeight, double density = 1, std::uint32_t argb = 0);
    ~Bitmap();
    Bitmap(const Bitmap&) = delete;
    Bitmap& operator=(const Bitmap&) = delete;

    /// The size as shown, in units.
    double width() const { return _pixelWidth / _density; }
    double height() const { return _pixelHeight / _density; }
    int pixelWidth() const { return _pixelWidth; }
    int pixelHeight() const { return _pixelHeight; }
    double density() const { return _density; }
    /// Returns a picture that shares these pixels and is shown at another size.
    Picture withDensity(double density) const;

    /// Returns 0 outside the bitmap.
    std::uint32_t pixel(int x, int y) const;
    void setPixel(int x, int y, std::uint32_t argb);
    /// Overwrites the pixels at (x, y) with the other bitmap, without blending. It is clipped at the edges.
    void copy(const Bitmap& from, int x, int y);

    /// Returns a copy of the area, which is clamped to the bitmap.
    Picture part(int x, int y, int pixelWidth, int pixelHeight) const;
    /// Returns the smallest part that has all visible pixels, or a picture of 1 by 1 when there are none.
    Picture cropped() const;
    /// Returns a picture of the same look and size that stores only the box around its visible pixels.
    Picture trimmed() const;
    bool samePixels(const Bitmap& other) const;
    /// The memory that the pixels take.
    std::size_t bytes() const;

    /// The texts of the text fields that draw() has put into this picture. Walkthroughs read them.
    const std::vector<std::string>& texts() const;

    bool writePng(const char* path) const;

    /// Only the painting code uses the pixels directly.
    struct Pixels;
    const Pixels& pixels() const { return *_pixels; }
    Bitmap(std::shared_ptr<Pixels> pixels, int pixelWidth, int pixelHeight, double density);

private:
    int _pixelWidth, _pixelHeight;
    double _density;
    std::shared_ptr<Pixels> _pixels;
};

/// Decodes a PNG or JPEG, which may be untrusted. Returns null when it is damaged, or wider or higher than `maxSide`
/// pixels.
Picture readPicture(std::span<const std::byte> file, double density = 1, int maxSide = 4096);
