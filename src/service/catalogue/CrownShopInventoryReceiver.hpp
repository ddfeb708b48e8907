#pragma once

#include "player/records/CrownShopItemData.hpp"
#include "service/receivers/BrackleReceiver.hpp"

#include <vector>

/// Reads the shop's catalogue. That is public, so the client session id is not compared. It records no error.
class CrownShopInventoryReceiver : public BrackleReceiver {
public:
    CrownShopInventoryReceiver();

    /// The products of the last accepted answer, in its order.
    const std::vector<CrownShopItemData>& inventory() const { return _inventory; }

private:
    void apply(const XmlNode& answer) override;

    std::vector<CrownShopItemData> _inventory;
};
