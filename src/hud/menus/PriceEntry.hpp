#pragma once

#include "drawing/SharedArt.hpp"
#include "platform/display/Container.hpp"

#include <string_view>

/// An entry of a tile menu: a round icon with a price tag across its lower edge, crossed out while it cannot be chosen.
class PriceEntry : public Container {
public:
    enum class Tag {
        /// The player pays the price. It is black, or red while the silver does not cover it.
        Cost,
        /// The player gets the price. It is green, and the entry is always available.
        Refund,
        /// There is nothing to buy: no tag is shown, and the entry is never available.
        None,
    };

    /// Walkthroughs tap it by the name.
    PriceEntry(std::string_view name, PictureSource icon, Tag tag, int price);

    int price() const { return _price; }
    bool available() const { return _available; }
    /// A cost is available when the silver covers it and the guardian is not being built.
    void checkAvailability(int silver, bool building);

    /// It includes a hidden tag, but not the margin of the price's text.
    Rect ownBounds() const override;

private:
    /// Returns null for an entry without a tag.
    Picture drawPrice() const;

    Tag _tag;
    int _price;
    bool _isAffordable = true;
    bool _available;
    BitmapDisplay* _unavailableMark;
    ArtDisplay* _priceText;
};
