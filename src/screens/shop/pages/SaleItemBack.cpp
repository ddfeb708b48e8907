/*
 * Stacks two pictures of a card, a plain one and a lit one above it, and fades the lit one in and
 * out by its alpha. setSelected() only stores the wish. update() moves the level towards it and
 * must run each frame for the light to change.
 */
#include "screens/shop/pages/SaleItemBack.hpp"

#include "base/Numbers.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/SharpArt.hpp"
#include "platform/display/Shape.hpp"

#include <algorithm>
#include <string>

namespace {

constexpr double FADE_RATE = 0.25;
constexpr double CORNER_RADIUS = 10;

struct CardLook {
    std::string_view name;
    std::uint32_t edge;
    std::uint32_t frame;
    std::uint32_t faceTop;
    std::uint32_t faceBottom;
};

constexpr CardLook PLAIN {"plainCard", 0x3B2340, 0xC98A4B, 0xFFFFFF, 0xFBEBC8};
constexpr CardLook LIT {"litCard", 0x3B2340, 0xFFC93C, 0xFFFDE8, 0xFFE98A};

Picture drawCard(const CardLook& look, double width, double height) {
    Shape card;
    const auto addLayer = [&](double inset, const Paint& paint) {
        // The corner is a diameter that shrinks with the inset, so the curves stay parallel:
        // insets 0, 1.5 and 4 give 20, 17 and 12.
        const double corner = 2 * (CORNER_RADIUS - inset);
        card.addRectangle({inset, inset, width - 2 * inset, height - 2 * inset}, paint, corner, corner);
    };
    addLayer(0, Paint::flat(look.edge));
    addLayer(1.5, Paint::flat(look.frame));
    addLayer(4, Paint::down({0, 0, width, height}, {{0, look.faceTop}, {1, look.faceBottom}}));
    return drawSharp(card);
}

ArtDisplay& addCard(Container& parent, const CardLook& look, double width, double height) {
    // Look and size are both in the key, since either one changes the drawing.
    const std::string key = std::string(look.name) + toText(width) + "x" + toText(height);
    return parent.add<ArtDisplay>([=] { return drawOnce(key, [&] { return drawCard(look, width, height); })[0]; });
}

} // namespace

double fadedHighlight(double level, bool isRising, double offset) {
    // Covers a quarter of the remaining way, plus 1 so that it reaches 100: with offset 1, level 0
    // goes to 26 and then to 45.5.
    if (isRising) return std::min(level + (100 - level) * FADE_RATE * offset + 1, 100.);
    // Dividing by an offset below 1 would make the light grow.
    const double share = offset >= 1 ? (1 - FADE_RATE) / offset : 1 - FADE_RATE * offset;
    // The extra 1 brings the level down to exactly 0: with offset 1, 100 falls to 74 and then to
    // 54.5.
    return std::max(level * share - 1, 0.);
}

SaleItemBack::SaleItemBack(double width, double height) {
    addCard(*this, PLAIN, width, height);
    _highlight = &addCard(*this, LIT, width, height);
    _highlight->setName("highlight");
    _highlight->setAlpha(0);
}

void SaleItemBack::update(double offset) {
    _level = fadedHighlight(_level, _selected, offset);
    _highlight->setAlpha(_level / 100);
}
