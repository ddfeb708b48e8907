/*
 * Holds the frame that the detail panels share and the steps they take before a purchase. The
 * constructor builds the fixed parts once and leaves the panel hidden; display() then refills only
 * the content container for each product. What a subclass adds to the panel itself, and not to the
 * content, stays from one product to the next. Purchases, closing and leaving the shop all go
 * through the host, which must outlive the panel.
 */
#include "screens/shop/purchase/DetailPanel.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/shop/ShopArt.hpp"
#include "screens/shop/purchase/PurchaseDialogs.hpp"
#include "screens/shop/purchase/PurchaseRules.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"

namespace {

constexpr Point TITLE_INSET {24, 14};
constexpr double TITLE_HEIGHT = 35;

constexpr double CLOSE_SIZE = 0.78;
/// From the backing's top right corner to the middle of the close button.
constexpr double CLOSE_INSET = 26;
constexpr double CLOSE_MARGIN = 8;

constexpr double DESCRIPTION_SIZE = 17;

} // namespace

DetailPanel::DetailPanel(ScreenView& view, IPurchaseHost& host, const Rect& area, double titleWidth)
    : _view(view), _host(host), _titleArea {area.x + TITLE_INSET.x, area.y + TITLE_INSET.y, titleWidth, TITLE_HEIGHT} {
    setName("panel");
    // The veil is added first so that it lies below the backing and the buttons.
    _outsideTaps = addTappableVeil(*this, [&host] { host.removePurchaseScreen(); });
    addStretchedArt(*this, artLibrary().saleItemDetailBack(), area);
    addCloseButton(area);
    addRule(*this, {_titleArea.x, ruleY()}, titleWidth);
    _content = &add<Container>();
    remove();
}

void DetailPanel::addCloseButton(const Rect& area) {
    BrackleLibraryProxy& library = artLibrary();
    ArtDisplay& corner = addArt(*this, library.itemDetailCloseCorner());
    corner.setPosition(area.right() - corner.width(), area.y);

    auto& button = add<VectorCopyButton>(*library.buttonStoreCancel(), CLOSE_SIZE);
    button.setName("closePanel");
    button.expandHitArea(CLOSE_MARGIN, CLOSE_MARGIN);
    center(button, {area.right() - CLOSE_INSET, area.y + CLOSE_INSET});
    _view.buttons.adopt(button, [this] { _host.removePurchaseScreen(); });
}

void DetailPanel::display(const CrownShopItemData& item, bool alreadyPurchased) {
    // The copy is made before fill(), which reads the product through item().
    _item = item;
    _content->removeChildren();
    scaleInto(addLabel(*_content, item.name, {.size = 24, .bold = true}), _titleArea);
    fill(*_content, alreadyPurchased);
    setVisible(true);
}

double DetailPanel::ruleY() const {
    // The rule is drawn where the title's area ends. For an area that starts at y 31 this is 31 +
    // 14 + 35 = 80.
    return _titleArea.bottom();
}

bool DetailPanel::checkCrowns(int units) {
    // The balance is read at each call, so crowns bought in the meantime count.
    if (canAfford(LoginInformation::getInstance().crowns(), _item.salePrice, units)) return true;
    showNotEnoughCrowns(_view, [this] { _host.close(); });
    return false;
}

void DetailPanel::confirmAndBuy(int units) {
    const std::string question = purchaseQuestion(_item.name, _item.salePrice, units);
    // The product is read when the callback runs, not when the question is put, so display() must
    // not switch products while a question is open.
    confirmPurchase(_view, question, [this, units] { _host.buyItem(_item, units); });
}

TextField& DetailPanel::addDescription(Container& content, std::string_view markup, const Rect& area) {
    // The paragraph starts empty with its final width, and fitMarkupInto() then puts in the text
    // and fits it to the area. Callers may move the returned field afterwards.
    TextField& text = addParagraph(content, "", {.size = DESCRIPTION_SIZE}, area.width);
    fitMarkupInto(text, markup, area);
    return text;
}
