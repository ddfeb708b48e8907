#pragma once

#include "player/records/CrownShopItemData.hpp"

#include <optional>
#include <string_view>
#include <vector>

/// What the shop with this state name says when a purchase is refused with this code, before it reads its prices again.
/// It has no value for a code that leads to the error screen.
std::optional<std::string_view> refusalNotice(std::string_view shop, int code);

/// The last of the products whose item code contains this one. An empty code finds nothing.
std::optional<CrownShopItemData> findPowerUp(const std::vector<CrownShopItemData>& products, std::string_view itemCode);
