#pragma once

#include "base/Geometry.hpp"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Bitmap;
using Picture = std::shared_ptr<const Bitmap>; // Shared by all who show it; its pixels no longer change.

/// Pixels with transparency, and how many of them make one layout unit.
///
/// Colours are 0xAARRGGBB with straight (not premultiplied) alpha. A bitmap is written only before it is shared.
class Bitmap {
public:
    Bitmap(int pixelWidth, int pixelHeight, double density = 1, std::uint32_t argb = 0); // Sides below 1 become 1.
    ~Bitmap();
    Bitmap(const Bitmap&) = delete;
    Bitmap& operator=(const Bitmap&) = delete;

    double width() const { return _pixelWidth / _density; } // As shown, in units.
    double height() const { return _pixelHeight / _density; }
    int pixelWidth() const { return _pixelWidth; }
    int pixelHeight() const { return _pixelHeight; }
    double density() const { return _density; }
    Picture withDensity(double density) const; // The same pixels, shared, shown at another size.

    std::uint32_t pixel(int x, int y) const; // Outside: 0.
    void setPixel(int x, int y, std::uint32_t argb);
    void copy(const Bitmap& from, int x, int y); // Replaces what lies there; what passes the edges is cut off.

    Picture part(int x, int y, int pixelWidth, int pixelHeight) const; // Held within the bitmap.
    Picture cropped() const; // The smallest part with all pixels that can be seen; 1 by 1 when there are none.
    Picture trimmed() const; // Looks and measures the same, but keeps memory only for the pixels that can be seen.
    bool samePixels(const Bitmap& other) const;
    std::size_t bytes() const; // The memory that its pixels take.

    /// The texts of the text fields that draw() has put into this picture. Walkthroughs read them.
    const std::vector<std::string>& texts() const;

    bool writePng(const char* path) const;

    struct Pixels; // For the painting code of this folder.
    const Pixels& pixels() const { return *_pixels; }
    Bitmap(std::shared_ptr<Pixels> pixels, int pixelWidth, int pixelHeight, double density);

private:
    int _pixelWidth, _pixelHeight;
    double _density;
    std::shared_ptr<Pixels> _pixels;
};

/// Reads a PNG or JPEG from anywhere. None when it is damaged or larger than `maxSide` pixels either way.
Picture readPicture(std::span<const std::byte> file, double density = 1, int maxSide = 4096);
