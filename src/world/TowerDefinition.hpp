#pragma once

#include "world/ProjectileDefinition.hpp"
#include "world/School.hpp"
#include "world/TowerLevel.hpp"

#include <span>
#include <string>
#include <string_view>
#include <vector>

class Random;

/// Which of the monsters in range a guardian aims at.
enum class AttackType { First, Last, Strong, Weak };

/// What a guardian does once it is built: it shoots, speeds up its neighbours (life), marks monsters for extra silver
/// (moon) or holds a beam (star).
enum class UpdateMode { Attack, Boost, BoostMoney, ConstantAttack };

/// One school of guardians with its build levels, in frames, pixels and silver. Levels count from 0. Asking for one
/// that does not exist is reported as an error.
class TowerDefinition {
public:
    /// There must be at least one level.
    TowerDefinition(School school, AttackType attackType, std::vector<TowerLevel> levels);

    School school() const { return _school; }
    std::string_view name() const { return schoolName(_school); }
    AttackType attackType() const { return _attackType; }
    UpdateMode startingUpdateMode() const;
    int numberOfBuildLevels() const { return static_cast<int>(_levels.size()); }
    bool attacks() const { return _school != School::Life && _school != School::Moon; }
    bool hasMoneyBoost() const { return _school == School::Moon; }
    bool splash() const { return _levels.front().splashRadius > 0; }
    bool chain() const { return _levels.front().chainMod > 0; }
    /// Whether its shots are beams.
    bool stream() const { return _school == School::Storm || _school == School::Star || _school == School::Dazidi; }

    /// A new shot. The damage is rolled first, then the splash damage or the hop factor; an upper bound is never
    /// rolled. Only schools that attack have one.
    ProjectileDefinition getProjectile(int level, Random& random) const;
    /// Rolls the extra silver of a moon guardian with three draws. Other schools draw nothing and give 0.
    int getMoneyBoost(int level, Random& random) const;

    /// The radius in which targets are picked and kept: a tenth of a tile more than is shown. A pet reaches a tile
    /// further, which the caller adds.
    double getAttackRadius(int level) const;
    /// The diameter of the range circle.
    double getVisualAttackRadius(int level, bool isPet) const;
    double getBuildTime(int level) const;
    double getCooldownTime(int level) const;
    int getCost(int level) const;
    /// The key of the level's picture.
    const std::string& getDebugName(int level) const;
    int getDamageMin(int level) const;
    int getDamageMax(int level) const;
    double getSplashRadius(int level) const;
    int getSplashDamageMin(int level) const;
    int getSplashDamageMax(int level) const;
    double getSplashKillChance(int level) const;
    double getKillChance(int level) const;
    double getSlow(int level) const;
    int getSlowDuration(int level) const;
    /// The burn damage of one frame.
    double getDotDamage(int level) const;
    int getDotDuration(int level) const;
    int getStreamDuration(int level) const;
    double getChainMod(int level) const;
    double getMaxChainEffect(int level) const;
    double getBoostAmount(int level) const;
    double getCraterSize(int level) const;
    double getCraterDuration(int level) const;
    double getDiminishAmountMin(int level) const;
    double getDiminishAmountMax(int level) const;
    double getDiminishFloor(int level) const;
    int getTotalBeams(int level) const;
    /// The seconds that a star beam stays in its levels 0 to 2. It is empty for other schools.
    std::span<const double> getDurationCut(int level) const;
    /// The factors of a star beam's levels 0 to 3. It is empty for other schools.
    std::span<const double> getDamageMultiplier(int level) const;

    /// Half of what all levels up to this one cost.
    int getSalePrice(int level) const;
    /// By how much the next level raises the upper bound of the damage.
    double getDamageUpgradeAmount(int level) const;
    /// By how many seconds the next level shortens the cooldown.
    double getFireRateUpgradeAmount(int level) const;
    /// What the next level adds to the school's speciality, such as "+12%"; empty for myth and storm. Life, moon,
    /// death, ice and star describe the next level alone, so they also take -1.
    std::string getTowerStatUpgradeAmount(int level) const;

private:
    const TowerLevel& at(int level, const char* getter, const char* subject) const;

    School _school;
    AttackType _attackType;
    std::vector<TowerLevel> _levels;
    /// The shot of each level before its rolls.
    std::vector<ProjectileDefinition> _shots;
};
