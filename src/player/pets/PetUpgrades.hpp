#pragma once

#include <functional>
#include <string>
#include <string_view>

/// The item code of the best owned upgrade that raises a pet on this map, or an empty one. The level counts from 0.
std::string findPetUpgrade(
    int petLevel, std::string_view mapId, const std::function<bool(const std::string& sku)>& isOwned);

/// Looks among the account's items for the upgrade that raises the selected pet on this map.
std::string findSelectedPetUpgrade(std::string_view mapId);
