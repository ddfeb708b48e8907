/*
 * Draws a whole container into one picture and notes each named child's box in the pixels of that
 * picture. The constructor does all the work, and getDrawRegion() only looks up what it stored.
 */
#include "drawing/spare/SpriteSheet.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "platform/painting/Draw.hpp"

// Children with the same name end up with a single region, because regions are keyed by name.
static std::vector<std::string> namesOfChildren(const Container& art) {
    std::vector<std::string> names;
    for (int i = 0; i < art.childCount(); ++i) names.push_back(art.childAt(i)->name());
    return names;
}

SpriteSheet::SpriteSheet(const Container& art, double density) : SpriteSheet(art, density, namesOfChildren(art)) {}

SpriteSheet::SpriteSheet(const Container& art, double density, const std::vector<std::string>& names) {
    const Rect all = art.ownBounds();
    // A side is rounded up to whole pixels, unless it is less than a tenth of a pixel above one.
    const auto side = [&](double length) { return pixelsCut(length * density + 0.9) / density; };
    _picture = draw(
        art, {.density = density, .canvasWidth = side(all.width), .canvasHeight = side(all.height), .ownPlace = false});
    for (const std::string& name : names) {
        const auto child = art.childNamed(name);
        if (!child)
            ErrorReporter::getInstance().reportError(
                "SpriteSheet.init - construction failed because there is no child with the following name: " + name);
        // Maps the child's bounds into the container, then into pixels. Unscaled art of 20 by 8
        // with its corner at (10, 5) gives, at density 2, a box of 40 by 16 at (20, 10).
        _regions[name] = child->matrix().then(Matrix::scaling(density, density)).boxOf(child->ownBounds());
    }
}

const Rect& SpriteSheet::getDrawRegion(std::string_view name) const {
    const auto region = _regions.find(name);
    if (region == _regions.end())
        ErrorReporter::getInstance().reportError(
            "SpriteSheet.getTexture - no texture has been created for the following name: " + std::string(name));
    // The reference points into the sheet, so it must not outlive it.
    return region->second;
}
