/*
 * Turns vector art into cached pictures and puts them into containers as children. A still goes
 * through stillOf() into an ArtDisplay as a source to be called, while addPicture() hands over one
 * finished picture. The cache goes by text keys, so a key must contain whatever changes the
 * drawing.
 */
#include "hud/HudArt.hpp"

#include "base/Numbers.hpp"
#include "drawing/SharpArt.hpp"
#include "drawing/VectorBitmapMatchMover.hpp"
#include "platform/painting/Draw.hpp"

#include <string>
#include <utility>
#include <vector>

Picture pictureOf(const std::shared_ptr<Clip>& art, double factor) {
    // With the factor in the key, the same art at 1 and at 2 has two entries.
    const std::string key = art->definition().name + "Still" + toText(factor);
    return drawOnce(key, [&] { return draw(*art, {.factor = factor}); })[0];
}

PictureSource stillOf(std::shared_ptr<Clip> art, double factor) {
    // The closure shares ownership of the clip, which therefore lives at least as long as the
    // source.
    return [art = std::move(art), factor] { return pictureOf(art, factor); };
}

ArtDisplay& addArt(Container& to, PictureSource source, Point place) {
    auto& display = to.add<ArtDisplay>(std::move(source));
    display.setPosition(place.x, place.y);
    return display;
}

ArtDisplay& addArt(Container& to, std::shared_ptr<Clip> art, Point place) {
    return addArt(to, stillOf(std::move(art)), place);
}

BitmapDisplay& addPicture(Container& to, Picture picture, Point place) {
    auto& display = to.add<BitmapDisplay>(std::move(picture));
    display.setPosition(place.x, place.y);
    return display;
}

Picture partOf(Clip& art, std::string_view child) {
    return drawOnce(art.definition().name + ' ' + std::string(child), [&] {
        // Uses the first label, so the definition must have at least one.
        const std::vector<AnimationName> anyAnimation {{art.definition().labels.front().name}};
        return VectorBitmapMatchMover(art, child, {}, anyAnimation).bitmapData();
    })[0];
}
