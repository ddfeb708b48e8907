#pragma once

#include <string>

/// One prize for a high score.
struct RewardPrizeData {
    std::string name {};
    int quantity = 0;
};
