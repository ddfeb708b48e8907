#pragma once

#include "platform/display/Container.hpp"
#include "platform/painting/Bitmap.hpp"

#include <map>
#include <string>
#include <vector>

/// One picture of all that a container holds, and where in it each named child lies.
///
/// The game does not use it: it keeps each picture and each frame as a bitmap of its own.
class SpriteSheet {
public:
    explicit SpriteSheet(const Container& art, double density = 1);
    /// Records the regions of these children only.
    SpriteSheet(const Container& art, double density, const std::vector<std::string>& names);

    const Picture& bitmapData() const { return _picture; }
    /// Returns the child's area in pixels, for BitmapDisplay::setWindow. Throws for an unknown name.
    const Rect& getDrawRegion(std::string_view name) const;

private:
    Picture _picture;
    std::map<std::string, Rect, std::less<>> _regions;
};
