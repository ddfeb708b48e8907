#include "player/records/GameInventoryItemData.hpp"

#include <algorithm>

bool GameInventoryItemData::hasLoadPath(std::string_view path) const {
    return std::ranges::find(assetPaths, path) != assetPaths.end();
}

GameInventoryItemData GameInventoryItemData::clone() const {
    GameInventoryItemData copy = *this;
    copy.failedGraphicLoad = false;
    return copy;
}
