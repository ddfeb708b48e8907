#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What the items that the player owns need to be shown. Whoever keeps the items tells.
class IPurchasedArt {
public:
    virtual ~IPurchasedArt() = default;
    virtual std::vector<std::string> assetPaths() const = 0; // Of all items, in order.

    /// The item of that path lacks its art. The path may also come with the service's address in front of it.
    virtual void flagInventoryGraphicLoadError(std::string_view path) = 0;
    virtual bool displayInventoryGraphicErrorNotification() const = 0;   // The player should hear of it.
    virtual std::vector<std::string> getInventoryErrorNames() const = 0; // Of such items, the last one first.
};
