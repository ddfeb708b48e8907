#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

class TowerDefinition;

// What the guardian guide says about a level of a school. Levels count from 0. Times are shown in seconds and lengths
// in tiles, and with few exceptions they are cut rather than rounded.

/// The level, cost, cooldown, attack, range and build time.
std::array<std::string, 6> guideStats(const TowerDefinition& definition, int level);

struct GuideSpecial {
    std::string_view label;
    /// It is empty when the label stands alone.
    std::string value;

    bool operator==(const GuideSpecial&) const = default;
};

/// The one to four figures that set the school apart.
std::vector<GuideSpecial> guideSpecials(const TowerDefinition& definition, int level);
