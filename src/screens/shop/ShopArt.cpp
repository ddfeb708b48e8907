#include "screens/shop/ShopArt.hpp"

#include "drawing/SharpArt.hpp"
#include "platform/display/Shape.hpp"
#include "platform/painting/Draw.hpp"
#include "widgets/Layout.hpp"
#include "widgets/Veil.hpp"

#include <algorithm>
#include <utility>

namespace {

constexpr std::uint32_t RULE_COLOR = 0xC98A4B;

} // namespace

std::shared_ptr<ArtDisplay> makeSharedArt(std::shared_ptr<Clip> piece, double factor) {
    return std::make_shared<ArtDisplay>([piece = std::move(piece), factor] { return drawOnce(*piece, factor)[0]; });
}

ArtDisplay& addSharedArt(Container& parent, std::shared_ptr<Clip> piece, double factor) {
    const std::shared_ptr<ArtDisplay> art = makeSharedArt(std::move(piece), factor);
    parent.addChild(art);
    return *art;
}

ArtDisplay& addStretchedArt(Container& parent, std::shared_ptr<Clip> piece, const Rect& area) {
    auto& art = parent.add<ArtDisplay>([piece = std::move(piece), area] {
        return draw(*piece, {.factorX = area.width / piece->width(), .factorY = area.height / piece->height()});
    });
    art.setPosition(area.x, area.y);
    return art;
}

void addRule(Container& parent, Point start, double width) {
    parent.add<Shape>().addRectangle({start.x, start.y, width, 1}, Paint::flat(RULE_COLOR));
}

Listening addTappableVeil(Container& parent, std::function<void()> action) {
    auto& target = parent.add<Container>();
    target.add<Veil>();
    return target.on(EventType::CLICK, std::move(action));
}

void scaleInto(DisplayObject& object, const Rect& area) {
    const Rect own = object.ownBounds();
    if (own.isEmpty()) return;
    object.setScale(std::clamp(std::min(area.width / own.width, area.height / own.height), 0., 1.));
    center(object, {area.x + area.width / 2, area.y + area.height / 2});
}
