#include "hud/HudArt.hpp"

#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/painting/Draw.hpp"

#include <utility>

Picture pictureOf(const std::shared_ptr<Clip>& art, double factor) {
    return drawOnce(
        art->definition().name + "Still" + toText(factor), [&] { return draw(*art, {.factor = factor}); })[0];
}

BitmapDisplay& addArt(Container& to, std::shared_ptr<Clip> art, Point place) {
    auto& display = to.add<ArtDisplay>([art = std::move(art)] { return pictureOf(art); });
    display.setPosition(place.x, place.y);
    return display;
}

BitmapDisplay& addPicture(Container& to, Picture picture, Point place) {
    auto& display = to.add<BitmapDisplay>(std::move(picture));
    display.setPosition(place.x, place.y);
    return display;
}
