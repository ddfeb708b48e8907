/*
 * Turns the raw numbers of a tower definition into the short texts of the guide. guideStats()
 * gives the six figures that each school has, and guideSpecials() picks further ones by school,
 * with small helpers for cutting, percentages and lists. Nothing is stored between calls, so the
 * same definition and level lead through the same steps each time.
 */
#include "screens/help/GuideFigures.hpp"

#include "base/Numbers.hpp"
#include "settings/ProjectSettings.hpp"
#include "world/TowerDefinition.hpp"

#include <cmath>

namespace {

constexpr double FRAME_RATE = ProjectSettings::defaultFrameRate();
constexpr double TILE = ProjectSettings::tileSize();
constexpr int BEAM_HITS_PER_SECOND = 4;

// Works in whole tenths: 2.37 becomes 23 and shows as 2.3.
std::string cutToTenths(double value) {
    return toText(toInt(value * 10) / 10.);
}

std::string seconds(double frames) {
    return cutToTenths(frames / FRAME_RATE);
}

// The fraction is cut to whole percents, so 0.125 shows as 12%.
std::string percent(double fraction) {
    return toText(toInt(fraction * 100)) + "%";
}

// Halves go up: 2.5 becomes 3.
double nearest(double value) {
    return std::floor(value + 0.5);
}

void append(std::string& list, const std::string& item) {
    if (!list.empty()) list += ", ";
    list += item;
}

// Durations of 0 are left out, while those up to 0.1 still count as an entry and show as 0. So 0,
// 0.1 and 1.5 give "0, 1.5".
std::string boostTimes(const TowerDefinition& star, int level) {
    std::string list;
    for (const double duration : star.getDurationCut(level)) {
        if (duration > 0) append(list, duration > 0.1 ? toText(duration) : "0");
    }
    return list;
}

// Lists one figure for each multiplier above 0, based on the minimum damage: 1.5 with a damage of
// 10 gives 1.5 * 10 * 4 = 60.
std::string beamDamages(const TowerDefinition& star, int level) {
    std::string list;
    for (const double multiplier : star.getDamageMultiplier(level)) {
        if (multiplier > 0) append(list, toText(toInt(multiplier * star.getDamageMin(level) * BEAM_HITS_PER_SECOND)));
    }
    return list;
}

std::string extraMoney(const TowerDefinition& moon, int level) {
    // The upgrade from the level before describes this level.
    const std::string amount = moon.getTowerStatUpgradeAmount(level - 1);
    // The caption already speaks of extra money, so a leading plus is dropped: "+25%" becomes
    // "25%".
    return amount.starts_with('+') ? amount.substr(1) : amount;
}

// These figures are rounded, not cut. A radius of 2.6 tiles gives a size of 2.5, and with a floor
// of 0.5 the minimum is 1.25. The minimum starts from the rounded size, so that the two figures
// shown agree.
std::vector<GuideSpecial> shockFigures(const TowerDefinition& avalon, int level) {
    const double size = nearest((avalon.getAttackRadius(level) / TILE - 0.1) * 10) / 10;
    const double minimum = nearest(size * avalon.getDiminishFloor(level) * 100) / 100;
    const std::string decrease =
        percent(avalon.getDiminishAmountMax(level)) + "-" + percent(avalon.getDiminishAmountMin(level));
    return {{"Shock Size:", toText(size)}, {"Minimum Size:", toText(minimum)}, {"Chain Radius Decrease:", decrease}};
}

} // namespace

// The order of the values is a contract with SchoolPage, which places them by index. A radius of
// 2.6 tiles becomes 26 - 1 = 25 tenths, and so a range of 2.5.
std::array<std::string, 6> guideStats(const TowerDefinition& definition, int level) {
    // The attack radius is a tenth of a tile more than the range that players are told.
    const int rangeInTenths = toInt(definition.getAttackRadius(level) / TILE * 10 - 1);
    return {
        toText(level + 1),
        toText(definition.getCost(level)),
        seconds(definition.getCooldownTime(level)),
        toText(definition.getDamageMax(level)),
        toText(rangeInTenths / 10.),
        seconds(definition.getBuildTime(level)),
    };
}

// The figures that several schools share are prepared first, whatever the school, so the
// definition is asked for them even where they go unused.
std::vector<GuideSpecial> guideSpecials(const TowerDefinition& definition, int level) {
    const GuideSpecial splashRadius {"Splash Radius:", cutToTenths(definition.getSplashRadius(level) / TILE)};
    const GuideSpecial splashDamage {"Splash Damage:", toText(definition.getSplashDamageMax(level))};
    // The damage is held per frame: 0.5 at 30 frames a second would show as 15/sec.
    const GuideSpecial burnDamage {"Burn Damage:", toText(toInt(definition.getDotDamage(level) * FRAME_RATE)) + "/sec"};
    const GuideSpecial enemySpeed {"Enemy Speed:", percent(definition.getSlow(level))};

    switch (definition.school()) {
    case School::Balance:
        // The modifier is a factor, of which only the part above 1 is an increase: 1.25 shows as
        // 25%.
        return {
            splashRadius, splashDamage, {"Chain Splash Radius Increase:", percent(definition.getChainMod(level) - 1)}};
    case School::Death: return {{"Instant Kill Chance:", percent(definition.getKillChance(level))}};
    case School::Fire:
        return {splashRadius, splashDamage, {"Burn Time:", seconds(definition.getDotDuration(level))}, burnDamage};
    case School::Ice:
        return {splashRadius, splashDamage, {"Freeze Time:", seconds(definition.getSlowDuration(level))}, enemySpeed};
    // The boost amount divides, so a smaller one means faster fire: 0.5 gives 100 / 0.5 - 100 =
    // 100%.
    case School::Life: return {{"Fire Rate Boost:", toText(toInt(100 / definition.getBoostAmount(level) - 100)) + "%"}};
    case School::Moon: return {{"Extra Money Dropped: ", extraMoney(definition, level)}};
    case School::Star:
        return {
            {"Beam Levels:", toText(definition.getTotalBeams(level))},
            {"Boost Time:", boostTimes(definition, level)},
            {"Damage Per Second:", beamDamages(definition, level)},
        };
    case School::Sun:
        return {
            {"Crater Size:", toText(definition.getCraterSize(level) / TILE)},
            {"Crater Duration:", seconds(definition.getCraterDuration(level))},
            enemySpeed,
            burnDamage,
        };
    case School::Dazidi: return shockFigures(definition, level);
    default: return {{"No Special Attack", ""}};
    }
}
