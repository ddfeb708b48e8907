#pragma once

#include "base/Event.hpp"
#include "player/records/ItemData.hpp"

#include <string_view>
#include <utility>
#include <vector>

/// The crown prices of what the quick shops sell: the energy elixir and the two snack packs.
class AvailableItemInformation : public EventSource {
public:
    static AvailableItemInformation& getInstance();

    /// Forgets the prices and asks the service. EventType::COMPLETE follows, whatever the outcome. Listen first.
    void loadItems();
    void populateItems(std::vector<ItemData> items) { _items = std::move(items); }
    void clearItems();

    /// Whether the last load brought at least one item, and no price below 0.
    bool itemsLoaded() const { return _itemsLoaded; }
    /// The first item with this id, or null. The pointer is good until the list changes.
    const ItemData* getItemByTemplateId(std::string_view templateId) const;
    /// The whole price list.
    const std::vector<ItemData>& snacks() const { return _items; }

private:
    AvailableItemInformation() = default;

    std::vector<ItemData> _items;
    bool _itemsLoaded = false;
};
