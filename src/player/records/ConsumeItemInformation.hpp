#pragma once

#include <string>
#include <string_view>

/// The map id that the service gets for an item that was used outside a map.
inline constexpr std::string_view NO_MAP_ID = "null";

/// One use of an owned item, with the state of the game at that moment, as the service is told it.
struct ConsumeItemInformation {
    std::string sku {};
    std::string characterId {};
    std::string petId {};
    int energyBalance = 0;
    std::string mapId {NO_MAP_ID};
    int petExp = 0;
    /// The level of the pet guardian on the map.
    int petUpgradeLevel = 0;
    int wavesCompleted = 0;
    int score = 0;
    int quantity = 1;
    int foodRemaining = 0;
    int silver = 0;
    /// The selected pet's school, in lower case.
    std::string guardianType {};
    /// The selected pet's own level.
    int guardianLevel = 0;
    /// How full the gauge of the super attack is, from 0 to 100.
    int thistlewickPctFull = 0;
    /// How many units the service held when this use was sent. It is 0 for a use that the service surely has not
    /// booked. It is stored on the device, and is no part of the report.
    int stockWhenSent = 0;
    /// The user from whose stock the item was taken. It is stored on the device, and is no part of the report.
    std::string owner {};
    /// The use is in the report that awaits its outcome.
    bool isBeingReported = false;

    bool operator==(const ConsumeItemInformation&) const = default;
};
