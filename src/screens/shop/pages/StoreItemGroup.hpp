#pragma once

#include "screens/shop/pages/IPageableStore.hpp"
#include "screens/shop/pages/IStoreDisplay.hpp"

#include <array>
#include <memory>
#include <span>

enum class CardKind { Item, CrownsBundle };

/// One page of the shop: a centred row of cards, which are made once and filled anew for each page.
class StoreItemGroup final : public Container {
public:
    static constexpr int MAX_ITEM_COUNT = 4;
    static constexpr int WIDTH = 510;

    explicit StoreItemGroup(IPageableStore& store, CardKind kind = CardKind::Item);

    /// There must not be more than MAX_ITEM_COUNT.
    void setItems(std::span<const CrownShopItemData> items);
    void deselectItem();
    void update(double offset);

private:
    std::array<std::shared_ptr<IStoreDisplay>, MAX_ITEM_COUNT> _cards;
    Listenings _listenings;
};
