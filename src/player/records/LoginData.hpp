#pragma once

#include "player/records/GameInventoryItemData.hpp"

#include <string>
#include <vector>

/// What a login consists of, whether it comes from the service's answer or from the stored session.
struct LoginData {
    std::string sessionId {};
    std::string clientSessionId {};
    /// It usually begins with the user name and a "|".
    std::string sessionToken {};
    /// The name that the player has typed, for a token that holds none. It is empty when nobody has typed one.
    std::string userName {};
    int crowns = 0;
    std::vector<std::string> mapsCompleted {};
    std::vector<GameInventoryItemData> inventory {};
    bool isSubscriber = false;
};
