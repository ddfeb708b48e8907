#pragma once

#include "platform/display/Container.hpp"

#include <functional>
#include <span>
#include <string_view>

/// A row of cards, each of which offers a built-in pet as the substitute. A card is named by its pet's art name.
class PetCardRow : public Container {
public:
    /// The three pets that every player is offered.
    static constexpr std::string_view OFFERED[] {"greenDragon", "snortlet", "batLightning"};
    using Picked = std::function<void(std::string_view artName)>;

    /// The names must be literals. Every tap on a card plays the click and calls back.
    PetCardRow(std::span<const std::string_view> artNames, double gap, const Picked& picked);

private:
    Listenings _listenings;
};
