/*
 * Lays out the power-up panel from the bottom up: the offers are placed first, and the description
 * gets the height left between them and the title's rule.
 */
#include "screens/shop/purchase/ConsumableDetailDisplay.hpp"

#include "screens/shop/purchase/BuyPowerUpSaleDisplay.hpp"
#include "widgets/Layout.hpp"

namespace {

// centerX() is not told this area, so the offers sit in the middle of the backing only if it
// centres on 62 + 516 / 2 = 320.
constexpr Rect WIDE_AREA {62, 70, 516, 340};
constexpr double WIDE_TITLE_WIDTH = 415;
constexpr double WIDE_TEXT_MARGIN = 25;
constexpr double TEXT_GAP = 6;
constexpr double BOTTOM_MARGIN = 24;

} // namespace

ConsumableDetailDisplay::ConsumableDetailDisplay(ScreenView& view, IPurchaseHost& host)
    : DetailPanel(view, host, WIDE_AREA, WIDE_TITLE_WIDTH) {}

// The offers look up the stock themselves, and are grey when it is full.
void ConsumableDetailDisplay::fill(Container& content, bool) {
    auto& offers = content.add<PowerUpOffers>(_view.buttons, item(), [this](int units) {
        if (checkCrowns(units)) confirmAndBuy(units);
    });
    centerX(offers);
    offers.setY(WIDE_AREA.bottom() - BOTTOM_MARGIN - offers.height());

    const double top = ruleY() + TEXT_GAP;
    // The rule is at 70 + 14 + 35 = 119, so the text starts at 125. Offers 120 high start at 266,
    // which leaves 266 - 6 - 125 = 135.
    const Rect room {
        WIDE_AREA.x + WIDE_TEXT_MARGIN, top, WIDE_AREA.width - 2 * WIDE_TEXT_MARGIN, offers.y() - TEXT_GAP - top};
    addDescription(content, item().detailDescription, room);
}
