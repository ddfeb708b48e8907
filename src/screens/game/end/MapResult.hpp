#pragma once

#include "battle/Battle.hpp"

#include <span>
#include <string>
#include <string_view>
#include <vector>

/// What a finished map means for the player.
struct MapResult {
    BattleScore score;
    bool isWon = false;
    bool isFirstCompletion = false;
    /// A first completion always counts as one, even when a better score is stored.
    bool isHighScore = false;
    /// Whether the score is to replace the stored best.
    bool beatsBest = false;
    /// It is "gold", "silver", "bronze", "consolation" or empty, by the score alone. The prizes go by it.
    std::string_view medalLevel {};
    /// The medal that this game has added to the player's best, or an empty text.
    std::string_view earnedMedal {};
    /// The score to aim for next. It is 0 when none is shown.
    int nextMedalScore = 0;
    /// The names of the maps that have opened, the last map first.
    std::vector<std::string> unlockedMaps {};

    /// The map is won when food is left. The best score and the completed maps are those from before this game.
    static MapResult of(const Map& map, BattleScore score, int best, std::span<const std::string> completedMaps);
};
