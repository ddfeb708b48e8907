#include "world/UpgradeFigure.hpp"

#include "base/Numbers.hpp"

#include <algorithm>
#include <cstddef>

namespace {

constexpr int STAR_HITS_PER_SECOND = 4;
/// A beam level that lasts no longer than this is too short to be shown.
constexpr double SHORTEST_BEAM_SECONDS = 0.1;

/// The share of the next value that the upgrade adds. It is not finite when that value is 0, and percent() then gives
/// 0.
double gain(double now, double next) {
    return 1 - now / next;
}

std::string percent(double share) {
    return toText(toInt(share * 100)) + "%";
}

double splashGains(const TowerLevel& now, const TowerLevel& next) {
    return gain(now.splashDamageMax, next.splashDamageMax) + gain(now.splashRadius, next.splashRadius);
}

double sunGain(const TowerLevel& now, const TowerLevel& next) {
    const double sum = splashGains(now, next) + gain(now.dotDuration, next.dotDuration)
        + gain(now.craterSize, next.craterSize) + gain(now.slow, next.slow);
    return sum / 5;
}

double hopGain(const TowerLevel& now, const TowerLevel& next) {
    const auto meanFactor = [](const TowerLevel& level) {
        return (level.diminishAmountMax + level.diminishAmountMin) * 0.5;
    };
    return gain(meanFactor(now), meanFactor(next)) + (next.diminishFloor - now.diminishFloor)
        + gain(now.splashRadius, next.splashRadius) / 3;
}

/// The silver that is sure, and the most that is possible.
std::string moneyRange(const TowerLevel& level) {
    int sure = 0;
    int most = 0;
    for (std::size_t draw = 0; draw < level.moneyChance.size(); ++draw) {
        if (level.moneyChance[draw] > 0) most += level.moneyBoost[draw];
        if (level.moneyChance[draw] == 1) sure += level.moneyBoost[draw];
    }
    if (sure == most) return "+" + std::to_string(sure);
    return "+" + std::to_string(sure) + "-" + std::to_string(most);
}

/// The damage a second when the beam begins, and that times the largest multiplier.
std::string beamRange(const TowerLevel& level) {
    std::size_t first = 0;
    while (first + 1 < level.durationCut.size() && level.durationCut[first] <= SHORTEST_BEAM_SECONDS) ++first;
    int least = level.damageMin * STAR_HITS_PER_SECOND;
    if (level.damageMultiplier[first] > 0) least = toInt(least * level.damageMultiplier[first]);
    const double largest = toInt(std::ranges::max(level.damageMultiplier));
    return std::to_string(least) + "-" + std::to_string(toInt(least * largest));
}

} // namespace

std::string upgradeFigure(School school, const TowerLevel& now, const TowerLevel& next) {
    switch (school) {
    case School::Dazidi: return "+" + percent(hopGain(now, next));
    case School::Balance: return "+" + percent((splashGains(now, next) + gain(now.chainMod, next.chainMod)) / 3);
    case School::Fire: return "+" + percent((splashGains(now, next) + gain(now.dotDuration, next.dotDuration)) / 3);
    case School::Sun: return "+" + percent(sunGain(now, next));
    case School::Life: return "+" + std::to_string(toInt(100 / next.boostAmount - 100)) + "%";
    case School::Death: return percent(next.killChance);
    case School::Ice: return percent(next.slow);
    case School::Moon: return moneyRange(next);
    case School::Star: return beamRange(next);
    default: return "";
    }
}
