#include "screens/shop/ConsumableDetailDisplay.hpp"

#include "screens/shop/BuyPowerUpSaleDisplay.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr Rect AREA {62, 70, 516, 340};
constexpr double TITLE_WIDTH = 415;
constexpr double TEXT_MARGIN = 25;
constexpr double TEXT_GAP = 6;
constexpr double BOTTOM_MARGIN = 24;

} // namespace

ConsumableDetailDisplay::ConsumableDetailDisplay(ScreenView& view, IPurchaseHost& host)
    : DetailPanel(view, host, AREA, TITLE_WIDTH) {}

// The offers look up the stock themselves, and are grey when it is full.
void ConsumableDetailDisplay::fill(Container& content, bool) {
    auto& offers = content.add<PowerUpOffers>(_view.buttons, item(), [this](int units) {
        if (checkCrowns(units)) confirmAndBuy(units);
    });
    centerX(offers);
    offers.setY(AREA.bottom() - BOTTOM_MARGIN - offers.height());

    const double top = ruleY() + TEXT_GAP;
    const Rect room {AREA.x + TEXT_MARGIN, top, AREA.width - 2 * TEXT_MARGIN, offers.y() - TEXT_GAP - top};
    addDescription(content, item().detailDescription, room);
}
