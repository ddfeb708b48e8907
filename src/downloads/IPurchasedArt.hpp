#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Tells which art the player's items need. The owner of the inventory implements it.
class IPurchasedArt {
public:
    virtual ~IPurchasedArt() = default;
    /// The paths of the art of all items, in order.
    virtual std::vector<std::string> assetPaths() const = 0;

    /// Notes that the art of that path has failed to load. The path may begin with the service's address.
    virtual void flagInventoryGraphicLoadError(std::string_view path) = 0;
    /// Whether the player should be told about art that has failed.
    virtual bool displayInventoryGraphicErrorNotification() const = 0;
    /// The names of the items whose art has failed, the last one first.
    virtual std::vector<std::string> getInventoryErrorNames() const = 0;
};
