/*
 * Shows and sells the products that have a large picture. fill() works inwards from both ends: the
 * header sets the top, the price field the bottom, the description sits just above the price, and
 * the picture takes the rest. The button leads to checkPurchase(), which sends pets through the
 * name picker and a question, snack packs to the host, and other products through the shared
 * confirmation. Price field, picture and name picker are created once and serve each product in
 * turn.
 */
#include "screens/shop/purchase/ItemDetailDisplay.hpp"

#include "base/Strings.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "screens/shop/purchase/DetailHeaders.hpp"
#include "screens/shop/purchase/PurchaseRules.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"
#include "world/MapLibrary.hpp"

#include <string>

namespace {

constexpr Rect AREA {134, 31, 372, 417};
constexpr double TITLE_WIDTH = 275;
constexpr double TEXT_MARGIN = 18;
constexpr double PRICE_WIDTH = AREA.width - 100;
constexpr double PRICE_MARGIN = 22;
constexpr double HEADER_GAP = 13;
constexpr double GAP = 5;
/// A long description leaves at least this much to the picture.
constexpr double MIN_PICTURE_HEIGHT = 90;
constexpr double OFFLINE_NOTE_SIZE = 16;

const GameTexts& texts() {
    return ProjectSettings::getInstance().texts;
}

bool isLivePet(const CrownShopItemData& item) {
    return item.salesType == CROWN_SHOP_PETS && !CrownShopManager::isSnackItem(item.sku);
}

std::string asMarkup(std::string_view text) {
    // The ampersand goes first. In the other order "<" would become "&lt;" and then "&amp;lt;".
    return replaceAll(replaceAll(text, "&", "&amp;"), "<", "&lt;");
}

std::string marketingText(const CrownShopItemData& item) {
    if (item.salesType != CROWN_SHOP_MAPS) return item.detailDescription;
    std::string markup(texts().detail_mapPackIntro);
    if (const World* world = MapLibrary::getInstance().getWorld(item.sku)) {
        for (const Map* map : world->maps)
            markup += asMarkup(map->mapName()) + " - " + asMarkup(map->challengeText()) + "<br />";
    }
    return markup + item.detailDescription;
}

int lengthOf(std::string_view text) {
    // Letters are counted by code point, since a byte count would be too high for text beyond
    // ASCII and shift the range in purchasePet().
    return static_cast<int>(toCodePoints(text).size());
}

} // namespace

ItemDetailDisplay::ItemDetailDisplay(ScreenView& view, IPurchaseHost& host)
    : DetailPanel(view, host, AREA, TITLE_WIDTH),
      _price(add<StorePurchasePriceField>(
          view.buttons, "store_buy_now", [this] { checkPurchase(); }, PRICE_WIDTH)) {
    centerX(_price);
    _price.setY(AREA.bottom() - PRICE_MARGIN - _price.height());
}

void ItemDetailDisplay::update(double offset) {
    _picture.update(offset);
    if (_namePicker) _namePicker->update();
}

void ItemDetailDisplay::fill(Container& content, bool alreadyPurchased) {
    const bool hasPrice = isForSale(item().salePrice);
    _price.setPrice(hasPrice ? wholeCrowns(item().salePrice) : -1);
    // The field outlives the product, so price and button state are both set anew each time.
    _price.setEnabled(hasPrice && !alreadyPurchased);

    const double top = addHeader(content);
    const double bottom = _price.y() - GAP;
    // Without a header the top is 80 + 5 = 85. A price field 40 high starts at 448 - 22 - 40 =
    // 386, so the bottom is 381 and the text may be 381 - 85 - 90 = 206 high. Text of that height
    // starts at 175 and leaves the picture exactly 90; shorter text leaves it more.
    const Rect room {AREA.x + TEXT_MARGIN, top, AREA.width - 2 * TEXT_MARGIN, bottom - top - MIN_PICTURE_HEIGHT};
    TextField& text = addDescription(content, marketingText(item()), room);
    text.setY(bottom - text.height());

    const ProductArtPaths paths {item().detailImagePath, item().detailImageHighResPath};
    _picture.setImage(paths, {room.x, top, room.width, text.y() - top});
}

double ItemDetailDisplay::addHeader(Container& content) const {
    DisplayObject* header = nullptr;
    // Snack packs share the sales type of pets but get no header.
    if (isLivePet(item())) header = &content.add<PetDetailHeader>(item().school, item().pedigree);
    if (item().salesType == CROWN_SHOP_TOWERS)
        header = &content.add<TowerDetailHeader>(getGuardianSchoolFromSku(item().sku));
    if (!header) return ruleY() + GAP;

    centerX(*header);
    header->setY(ruleY() + HEADER_GAP);
    return bottomOf(*header) + GAP;
}

void ItemDetailDisplay::checkPurchase() {
    // The crowns come first, so that nobody picks a name for a pet they cannot pay for.
    if (!checkCrowns(1)) return;
    if (item().salesType != CROWN_SHOP_PETS) {
        confirmAndBuy(1);
    } else if (!SelectedCharacterInformation::getInstance().hasSelectedCharacter()) {
        explain(texts().message_noCharacterForPet);
    } else if (isLivePet(item())) {
        showNamePicker();
    } else {
        _host.buySnack(item());
    }
}

void ItemDetailDisplay::showNamePicker() {
    if (!PetNamePicker::hasNames()) {
        explain(texts().message_noCrownsPrice);
        return;
    }
    // The picker is created on first use and then kept. Its callback reads item() when a name is
    // chosen, so it also works for later pets.
    if (!_namePicker) _namePicker = &add<PetNamePicker>(_view.buttons, [this](PetName name) { purchasePet(name); });
    _namePicker->display();
}

void ItemDetailDisplay::purchasePet(PetName name) {
    const std::string question = purchaseQuestion(item().name, item().salePrice);
    const std::string note = replaceAll(texts().message_noOfflinePetSupport, "%s", item().name);
    const std::string text = question + "\n\n" + note;
    // This question is put whatever the setting for a final confirmation says, because it carries
    // the note about offline play.
    _view.question = confirm(text, [this, name] { _host.buyPet(item(), name); });
    // The smaller size covers the blank line and the note. A question of 40 letters and a note of
    // 60 make 102, so the range is 40 to 102.
    DialogPopup::getInstance().setPartialMessageFormat(
        TextStyle {.size = OFFLINE_NOTE_SIZE}.format(), lengthOf(question), lengthOf(text));
}

void ItemDetailDisplay::explain(std::string_view text) {
    _view.question =
        ask(text, {{.id = "dialog_ok_alt", .name = "ok", .layout = DialogPopup::LAYOUT_RIGHT, .action = nullptr}});
}
