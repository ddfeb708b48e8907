/*
 * Adds stretched pictures, thin rules and tappable veils to a parent container.
 */
#include "screens/shop/ShopArt.hpp"

#include "platform/display/Shape.hpp"
#include "platform/painting/Draw.hpp"
#include "widgets/Veil.hpp"

#include <utility>

namespace {

constexpr std::uint32_t RULE_COLOR = 0xC98A4B;

} // namespace

ArtDisplay& addStretchedArt(Container& parent, std::shared_ptr<Clip> piece, const Rect& area) {
    // The lambda holds the piece and the area itself, so it stays valid after this function
    // returns. A piece 50 wide in an area 200 wide is drawn with a factor of 4.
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
