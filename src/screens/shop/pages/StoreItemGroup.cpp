/*
 * Keeps a fixed set of cards and puts only as many of them in the row as the page has products. A
 * tap on a card selects it alone and then asks the store to show its purchase screen, with the
 * product the card holds at that moment.
 */
#include "screens/shop/pages/StoreItemGroup.hpp"

#include "base/Numbers.hpp"
#include "screens/shop/pages/StoreItemDisplay.hpp"

namespace {

// Whole numbers: 510 / 4 gives 127.
constexpr int CARD_PITCH = StoreItemGroup::WIDTH / StoreItemGroup::MAX_ITEM_COUNT;
/// Each card stands in the middle of its share of the row.
constexpr int CARD_INSET = 8;

std::shared_ptr<IStoreDisplay> makeCard(CardKind kind) {
    if (kind == CardKind::CrownsBundle) return std::make_shared<BuyCrownItemDisplay>();
    return std::make_shared<StoreItemDisplay>();
}

} // namespace

StoreItemGroup::StoreItemGroup(IPageableStore& store, CardKind kind) {
    for (std::shared_ptr<IStoreDisplay>& card : _cards) {
        card = makeCard(kind);
        // The handler refers to the card's slot in the array, which lives as long as the group.
        _listenings.on(*card, EventType::CLICK, [this, &store, &card] {
            deselectItem();
            card->setSelected(true);
            store.showPurchaseScreen(card->itemInfo(), card->alreadyPurchased());
        });
    }
}

void StoreItemGroup::setItems(std::span<const CrownShopItemData> items) {
    removeChildren();
    // Four cards start at 1 + 8 = 9, two at 128 + 8 = 136.
    int left = halved(WIDTH - CARD_PITCH * static_cast<int>(items.size())) + CARD_INSET;
    for (std::size_t i = 0; i < items.size(); ++i) {
        const std::shared_ptr<IStoreDisplay>& card = _cards.at(i);
        card->setItem(items[i]);
        card->setX(left);
        addChild(card);
        left += CARD_PITCH;
    }
}

void StoreItemGroup::deselectItem() {
    for (const auto& card : _cards) card->setSelected(false);
}

void StoreItemGroup::update(double offset) {
    for (const auto& card : _cards) card->update(offset);
}
