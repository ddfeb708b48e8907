/*
 * Compares a final score with what was stored before the game, to find the medals, records and
 * newly opened maps. A lost map gets a medal level but none of the rest.
 */
#include "screens/game/end/MapResult.hpp"

#include "world/MapLibrary.hpp"

#include <algorithm>

MapResult MapResult::of(const Map& map, BattleScore score, int best, std::span<const std::string> completedMaps) {
    const std::string_view medal = map.findMedal(score.total());
    MapResult result {.score = score, .isWon = score.food > 0};
    result.medalLevel = medal.empty() && map.hasConsolationPrize(score.total()) ? "consolation" : medal;
    if (!result.isWon) return result;

    result.isFirstCompletion = std::ranges::find(completedMaps, map.debugName()) == completedMaps.end();
    result.beatsBest = score.total() > best;
    result.isHighScore = result.isFirstCompletion || result.beatsBest;
    if (result.isFirstCompletion)
        result.unlockedMaps = MapLibrary::getInstance().findMapsUnlocked(map.debugName(), completedMaps);

    const std::string_view bestMedal = map.findMedal(best);
    if (result.isHighScore && !medal.empty() && medal != bestMedal) {
        result.earnedMedal = medal;
    } else if (bestMedal != "gold") {
        // The goal is counted from the stored best: with silver stored and silver scored again, no
        // medal is earned and the next one above silver is shown.
        result.nextMedalScore = map.findNextMedalScore(best);
    }
    return result;
}
