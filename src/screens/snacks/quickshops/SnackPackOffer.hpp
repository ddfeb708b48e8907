#pragma once

#include "platform/display/Container.hpp"
#include "platform/text/TextField.hpp"
#include "player/records/ItemData.hpp"
#include "widgets/buttons/IButton.hpp"

#include <memory>
#include <optional>
#include <string_view>

/// One pack in the shop for snack packs: a heading over a box, which is a button and holds the pack and its price.
///
/// The origin is the box's top left corner.
class SnackPackOffer final : public Container {
public:
    /// The name is the box's.
    SnackPackOffer(std::string_view name, std::string_view heading, std::shared_ptr<class Clip> logo);

    IButton& box() const { return _box; }
    /// The offer as the player sees it. It has no value while the pack is unavailable.
    const std::optional<ItemData>& item() const { return _item; }
    void setItem(std::optional<ItemData> item, std::string_view priceText);

private:
    std::optional<ItemData> _item;
    IButton& _box;
    TextField* _price = nullptr;
    DisplayObject* _crown = nullptr;
};
