#include "screens/shop/ShopArt.hpp"

#include "drawing/SharpArt.hpp"
#include "platform/painting/Draw.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>
#include <utility>

ArtDisplay& addSharedArt(Container& parent, std::shared_ptr<Clip> piece, double factor) {
    return parent.add<ArtDisplay>([piece = std::move(piece), factor] { return drawOnce(*piece, factor)[0]; });
}

ArtDisplay& addStretchedArt(Container& parent, std::shared_ptr<Clip> piece, const Rect& area) {
    auto& art = parent.add<ArtDisplay>([piece = std::move(piece), area] {
        return draw(*piece, {.factorX = area.width / piece->width(), .factorY = area.height / piece->height()});
    });
    art.setPosition(area.x, area.y);
    return art;
}

void fitInto(DisplayObject& object, const Rect& area) {
    const Rect own = object.ownBounds();
    if (own.isEmpty()) return;
    object.setScale(std::clamp(std::min(area.width / own.width, area.height / own.height), 0., 1.));
    center(object, {area.x + area.width / 2, area.y + area.height / 2});
}
