#pragma once

#include "player/records/GameInventoryItemData.hpp"

#include <string_view>
#include <vector>

/// The items that a player owns. Of two items with the same code, the later one counts.
using Inventory = std::vector<GameInventoryItemData>;

/// It is 0 for an item that is not owned.
int countOfItem(const Inventory& items, std::string_view sku);
/// Takes one unit away, and the item with its last unit. Nothing happens when it is not owned.
void takeOneUnit(Inventory& items, std::string_view sku);
