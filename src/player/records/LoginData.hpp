#pragma once

#include "player/records/GameInventoryItemData.hpp"

#include <string>
#include <vector>

/// What a login consists of, whether it comes from the service's answer or from the stored session.
struct LoginData {
    std::string sessionId {};
    std::string clientSessionId {};
    /// It begins with the user name and a "|".
    std::string sessionToken {};
    int crowns = 0;
    std::vector<std::string> mapsCompleted {};
    std::vector<GameInventoryItemData> inventory {};
    bool isSubscriber = false;
};
