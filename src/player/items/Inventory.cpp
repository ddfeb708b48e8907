/*
 * Counts and takes items by code, both times through the last entry that has it.
 */
#include "player/items/Inventory.hpp"

#include "player/records/LastIndex.hpp"

int countOfItem(const Inventory& items, std::string_view sku) {
    const int index = lastIndexOf(items, &GameInventoryItemData::sku, sku);
    return index < 0 ? 0 : items[index].quantity;
}

void takeOneUnit(Inventory& items, std::string_view sku) {
    const int index = lastIndexOf(items, &GameInventoryItemData::sku, sku);
    if (index < 0) return;
    if (items[index].quantity > 1) {
        --items[index].quantity;
    } else {
        // With a duplicate, an earlier entry of the same code counts from now on.
        items.erase(items.begin() + index);
    }
}
