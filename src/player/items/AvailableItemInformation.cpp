/*
 * Holds the price list and judges, once a load has ended, whether it can be used. Loading empties
 * the list first, so old prices cannot pass for new ones.
 */
#include "player/items/AvailableItemInformation.hpp"

#include "player/session/IPlayerService.hpp"

#include <algorithm>

AvailableItemInformation& AvailableItemInformation::getInstance() {
    static auto& instance = *new AvailableItemInformation;
    return instance;
}

void AvailableItemInformation::loadItems() {
    clearItems();
    IPlayerService::current().loadPrices([this](const IPlayerService::Outcome& outcome) {
        const auto hasPrice = [](const ItemData& item) { return item.price >= 0; };
        const bool isComplete = outcome.kind == IPlayerService::Outcome::Kind::Complete;
        // The list must be filled before this callback runs. The check for an empty list is needed
        // because all_of is true for one.
        _itemsLoaded = isComplete && !_items.empty() && std::ranges::all_of(_items, hasPrice);
        send(EventType::COMPLETE);
    });
}

void AvailableItemInformation::clearItems() {
    _items.clear();
    _itemsLoaded = false;
}

const ItemData* AvailableItemInformation::getItemByTemplateId(std::string_view templateId) const {
    const auto item = std::ranges::find(_items, templateId, &ItemData::templateId);
    return item == _items.end() ? nullptr : &*item;
}
