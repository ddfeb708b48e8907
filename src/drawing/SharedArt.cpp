/*
 * Looks up a still picture in the bitmap cache, and gives displays a source that repeats the
 * lookup each time it is called.
 */
#include "drawing/SharedArt.hpp"

#include "base/Numbers.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/painting/Draw.hpp"

#include <string>
#include <utility>

Picture pictureOf(const std::shared_ptr<Clip>& art, double factor) {
    // "Still" keeps this key apart from that of drawOnce(Clip&, double), which caches all frames
    // under name and factor.
    const std::string key = art->definition().name + "Still" + toText(factor);
    return drawOnce(key, [&] { return draw(*art, {.factor = factor}); })[0];
}

PictureSource stillOf(std::shared_ptr<Clip> art, double factor) {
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
