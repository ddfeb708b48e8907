/*
 * Converts the build levels of one school from seconds and tiles into frames and pixels, and rolls
 * shots and extra silver from them. The constructor prepares one shot per level with everything
 * that needs no chance, and getProjectile() copies that shot and fills in the random parts.
 * _levels and _shots therefore run in parallel and share their index. Lookups of a level go
 * through at(), which turns an unknown level into an error that names the getter. The methods are
 * const: a roll advances only the caller's Random.
 */
#include "world/TowerDefinition.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "base/Random.hpp"
#include "settings/ProjectSettings.hpp"
#include "world/UpgradeFigure.hpp"

#include <algorithm>
#include <cstddef>
#include <utility>

namespace {

constexpr double TILE = ProjectSettings::tileSize();
constexpr double FRAME_RATE = ProjectSettings::defaultFrameRate();
/// A guardian reaches this many tiles beyond its range circle.
constexpr double UNSEEN_REACH = 0.1;

// Shots and getters both round durations through here, so a getter such as getSlowDuration()
// agrees with the shot that getProjectile() hands out.
int wholeFrames(double seconds) {
    return toInt(seconds * FRAME_RATE);
}

// Scales one draw to the range: 10 to 14 with a draw of 0.5 gives 0.5 * 4 + 10 = 12. Equal bounds
// give that bound, but still use up a draw.
double roll(double min, double max, Random& random) {
    return random.next() * (max - min) + min;
}

// splashDamage and diminishAmount stay 0 here, because getProjectile() rolls them. The damage is
// set to the lower bound, which matters for star: its shot is returned without a roll and keeps
// this value. The attack radius stays in tiles, unlike the splash radii, and is filled in for
// Dazidi alone.
ProjectileDefinition unrolledShot(const TowerDefinition& tower, const TowerLevel& level) {
    return {
        .type = tower.school(),
        .stream = tower.stream(),
        .chain = tower.school() == School::Balance,
        .damage = level.damageMin,
        .splashRadius = level.splashRadius * TILE,
        .maxSplashRadius = level.splashRadius * level.maxChainEffect * TILE,
        .chainMod = level.chainMod,
        .slow = level.slow,
        .slowDuration = wholeFrames(level.slowDuration),
        .dotDamage = level.dotDamagePerSecond / FRAME_RATE,
        .dotDuration = wholeFrames(level.dotDuration),
        .instantKillChance = level.killChance,
        .splashKillChance = level.splashKillChance,
        .streamDuration = wholeFrames(level.streamDuration),
        .craterSize = toInt(level.craterSize * TILE),
        .craterDuration = wholeFrames(level.craterDuration),
        .attackRadius = tower.school() == School::Dazidi ? level.attackRadius : 0,
        .diminishFloor = level.diminishFloor,
        .durationCuts = level.durationCut,
        .damageMultipliers = level.damageMultiplier,
    };
}

} // namespace

// The shots are built in the body, when the members are already set, because unrolledShot() asks
// this object for its school and its stream().
TowerDefinition::TowerDefinition(School school, AttackType attackType, std::vector<TowerLevel> levels)
    : _school(school), _attackType(attackType), _levels(std::move(levels)) {
    for (const TowerLevel& level : _levels) _shots.push_back(unrolledShot(*this, level));
}

// Storm fires beams too, as stream() tells, but it starts in the ordinary Attack mode. Only star
// holds a constant beam.
UpdateMode TowerDefinition::startingUpdateMode() const {
    switch (_school) {
    case School::Life: return UpdateMode::Boost;
    case School::Moon: return UpdateMode::BoostMoney;
    case School::Star: return UpdateMode::ConstantAttack;
    default: return UpdateMode::Attack;
    }
}

ProjectileDefinition TowerDefinition::getProjectile(int level, Random& random) const {
    if (!attacks()) ErrorReporter::getInstance().reportError("A " + std::string(name()) + " guardian has no shot.");
    // This check has to come before the next line, which indexes _shots without one.
    const TowerLevel& values = at(level, __func__, "projectile");
    ProjectileDefinition shot = _shots[static_cast<std::size_t>(level)];
    // Star leaves before any draw, so its shots do not move the random sequence on.
    if (_school == School::Star) return shot;

    // The order of the draws is part of the result: with the same random sequence, rolling the
    // splash first would change both values.
    shot.damage = toInt(roll(values.damageMin, values.damageMax, random));
    switch (_school) {
    case School::Balance:
    case School::Fire:
    case School::Ice:
    case School::Sun: shot.splashDamage = toInt(roll(values.splashDamageMin, values.splashDamageMax, random)); break;
    case School::Dazidi: shot.diminishAmount = roll(values.diminishAmountMin, values.diminishAmountMax, random); break;
    default: break;
    }
    return shot;
}

int TowerDefinition::getMoneyBoost(int level, Random& random) const {
    // The level is looked up before the school is tested, so an undefined level is reported for
    // the other schools as well.
    const TowerLevel& values = at(level, __func__, "money boost");
    if (!hasMoneyBoost()) return 0;
    int silver = 0;
    // The draws are independent and their silver adds up. With boosts of 5, 10 and 20, a hit on
    // the first and the third pays 25.
    for (std::size_t draw = 0; draw < values.moneyChance.size(); ++draw) {
        if (random.next() < values.moneyChance[draw]) silver += values.moneyBoost[draw];
    }
    return silver;
}

double TowerDefinition::getVisualAttackRadius(int level, bool isPet) const {
    const double radius = at(level, __func__, "visual attack radius").attackRadius * TILE;
    // A pet's extra tile goes on the radius before doubling, so it widens the circle by two tiles:
    // a radius of 3 tiles is shown 6 tiles wide, and 8 for a pet.
    return (isPet ? radius + TILE : radius) * 2;
}

double TowerDefinition::getAttackRadius(int level) const {
    // The extra reach is added in tiles, before the conversion: 3 tiles become 3.1 tiles' worth of
    // pixels.
    return (at(level, __func__, "attack radius").attackRadius + UNSEEN_REACH) * TILE;
}

double TowerDefinition::getBuildTime(int level) const {
    // Not rounded to whole frames, so a caller that counts frames must expect a fraction. The
    // cooldown and getCraterDuration() behave alike.
    return at(level, __func__, "build time").buildTime * FRAME_RATE;
}

double TowerDefinition::getCooldownTime(int level) const {
    return at(level, __func__, "cooldown time").cooldown * FRAME_RATE;
}

int TowerDefinition::getCost(int level) const {
    return at(level, __func__, "cost").cost;
}

const std::string& TowerDefinition::getDebugName(int level) const {
    // The reference points into _levels, so it must not outlive this definition.
    return at(level, __func__, "debug name").debugName;
}

int TowerDefinition::getDamageMin(int level) const {
    return at(level, __func__, "damage min").damageMin;
}

int TowerDefinition::getDamageMax(int level) const {
    return at(level, __func__, "damage max").damageMax;
}

double TowerDefinition::getSplashRadius(int level) const {
    return at(level, __func__, "splash radius").splashRadius * TILE;
}

int TowerDefinition::getSplashDamageMin(int level) const {
    return at(level, __func__, "splash damage min").splashDamageMin;
}

int TowerDefinition::getSplashDamageMax(int level) const {
    return at(level, __func__, "splash damage max").splashDamageMax;
}

double TowerDefinition::getSplashKillChance(int level) const {
    return at(level, __func__, "splash kill chance").splashKillChance;
}

double TowerDefinition::getKillChance(int level) const {
    return at(level, __func__, "kill chance").killChance;
}

double TowerDefinition::getSlow(int level) const {
    return at(level, __func__, "slow").slow;
}

int TowerDefinition::getSlowDuration(int level) const {
    return wholeFrames(at(level, __func__, "slow duration").slowDuration);
}

double TowerDefinition::getDotDamage(int level) const {
    return at(level, __func__, "dotDamage name").dotDamagePerSecond / FRAME_RATE;
}

int TowerDefinition::getDotDuration(int level) const {
    return wholeFrames(at(level, __func__, "dotDuration name").dotDuration);
}

int TowerDefinition::getStreamDuration(int level) const {
    return wholeFrames(at(level, __func__, "stream duration").streamDuration);
}

double TowerDefinition::getChainMod(int level) const {
    return at(level, __func__, "chain mod").chainMod;
}

double TowerDefinition::getMaxChainEffect(int level) const {
    return at(level, __func__, "max chain effect").maxChainEffect;
}

double TowerDefinition::getBoostAmount(int level) const {
    return at(level, __func__, "boost amount").boostAmount;
}

double TowerDefinition::getCraterSize(int level) const {
    return at(level, __func__, "crater size").craterSize * TILE;
}

double TowerDefinition::getCraterDuration(int level) const {
    // Keeps the fraction of a frame, whereas the craterDuration of a shot has passed through
    // wholeFrames().
    return at(level, __func__, "crater duration").craterDuration * FRAME_RATE;
}

double TowerDefinition::getDiminishAmountMin(int level) const {
    return at(level, __func__, "diminish amount min").diminishAmountMin;
}

double TowerDefinition::getDiminishAmountMax(int level) const {
    return at(level, __func__, "diminish amount max").diminishAmountMax;
}

double TowerDefinition::getDiminishFloor(int level) const {
    return at(level, __func__, "diminish floor").diminishFloor;
}

int TowerDefinition::getTotalBeams(int level) const {
    return at(level, __func__, "total beams").totalBeams;
}

std::span<const double> TowerDefinition::getDurationCut(int level) const {
    const TowerLevel& values = at(level, __func__, "durationCut name");
    if (_school != School::Star) return {};
    // The span views the array inside _levels and copies nothing, so it is valid only as long as
    // this definition is.
    return values.durationCut;
}

std::span<const double> TowerDefinition::getDamageMultiplier(int level) const {
    const TowerLevel& values = at(level, __func__, "damageMultiplier name");
    if (_school != School::Star) return {};
    return values.damageMultiplier;
}

int TowerDefinition::getSalePrice(int level) const {
    int paid = 0;
    // Adds the first price and each upgrade up to this level: with costs of 100 and 150, level 1
    // has cost 250 and sells for 125.
    for (int built = 0; built <= level; ++built) paid += getCost(built);
    return halved(paid);
}

double TowerDefinition::getDamageUpgradeAmount(int level) const {
    // Needs a next level, so asking at the last one ends in the error of at(). An upper bound
    // going from 30 to 42 gives 12.
    return getDamageMax(level + 1) - getDamageMax(level);
}

double TowerDefinition::getFireRateUpgradeAmount(int level) const {
    // The current cooldown comes first, so a faster next level gives a positive number. The levels
    // are read directly because getCooldownTime() would give frames, not seconds.
    return at(level, __func__, "cooldown time").cooldown - at(level + 1, __func__, "cooldown time").cooldown;
}

std::string TowerDefinition::getTowerStatUpgradeAmount(int level) const {
    // Checking the next level also proves that the index below is in range. For level -1 the next
    // level is 0, and level 0 stands in as the current one too.
    const TowerLevel& next = at(level + 1, __func__, "upgrade amount");
    return upgradeFigure(_school, _levels[static_cast<std::size_t>(std::max(level, 0))], next);
}

// Getters pass their own __func__, so the message names the one that was called: getCost(9) on a
// school with fewer levels reports "TowerDefinition.getCost: can not return cost for undefined
// level - 9". Nothing is returned after the report, so this relies on reportError() not coming
// back.
const TowerLevel& TowerDefinition::at(int level, const char* getter, const char* subject) const {
    if (level >= 0 && level < numberOfBuildLevels()) return _levels[static_cast<std::size_t>(level)];
    ErrorReporter::getInstance().reportError(
        "TowerDefinition." + std::string(getter) + ": can not return " + subject + " for undefined level - "
        + std::to_string(level));
}
