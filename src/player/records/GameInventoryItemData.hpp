#pragma once

#include <string>
#include <string_view>
#include <vector>

/// One item that an account owns: a map pack, a guardian or a power-up.
struct GameInventoryItemData {
    std::string sku {}; // The item code.
    std::string type {};
    std::string name {};
    int quantity = 0;
    /// The paths of the item's art packages, below the service's address.
    std::vector<std::string> assetPaths {};
    /// Some of the item's art could not be fetched in this run. The mark is never stored.
    bool failedGraphicLoad = false;

    bool hasLoadPath(std::string_view path) const;
    /// A copy without the mark of failed art.
    GameInventoryItemData clone() const;

    bool operator==(const GameInventoryItemData&) const = default;
};
