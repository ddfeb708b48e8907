#pragma once

#include "battle/Arena.hpp"
#include "world/MapTiles.hpp"
#include "world/TowerDefinition.hpp"

#include <optional>
#include <span>
#include <string_view>

class Enemy;
class TowerManager;

/// What the player has bought for the pet on this map. It sets the level, whatever the pet's own is.
enum class PetUpgrade { None, Epic, Mega };

/// The player's pet, as far as the fight cares.
struct PetChoice {
    /// For a school that the service names, use findSchool(name).value_or(School::Myth).
    School school = School::Myth;
    int level = 0; // From 0.
    PetUpgrade upgrade = PetUpgrade::None;

    /// The level at which its guardian starts: that of the upgrade, if there is one.
    int guardianLevel() const;
};

/// A guardian on one tile, or the pet guardian on two by two. Levels count from 0; players see one more.
class Tower {
public:
    Tower() = default;
    /// A guardian at level 0, ready at once.
    Tower(Arena& arena, TowerManager& manager, const TowerDefinition& definition, const AbstractMapTile& tile);
    /// The pet guardian. The tile is the top-left one of its block.
    Tower(
        Arena& arena, TowerManager& manager, const TowerDefinition& definition, const AbstractMapTile& tile,
        const PetChoice& pet);

    int id() const { return _id; }
    const TowerDefinition& definition() const { return *_definition; }
    School school() const { return _definition->school(); }
    std::string_view name() const { return _definition->name(); }
    int level() const { return _level; }
    bool isAtTopLevel() const;
    bool isPetTower() const { return _isPet; }
    PetUpgrade petUpgrade() const { return _petUpgrade; }

    /// For the pet this is the top-left tile of its block.
    const AbstractMapTile& tile() const { return *_tile; }
    Spot position() const { return {x(), y()}; }
    int x() const { return _tile->x(); }
    int y() const { return _tile->y(); }
    int row() const { return _tile->row(); }
    /// Where it looked last. A guardian is shown facing left while it is built and appears.
    Facing facing() const { return _facing; }

    bool building() const { return _stage == Stage::Building; }
    /// It runs from 0 to 1 while the guardian is building.
    double buildProgress() const;
    /// After a build the guardian takes 7 updates to appear, and does nothing meanwhile.
    bool appearing() const { return _stage == Stage::Appearing; }
    /// It is 0 while the guardian is building, rises while it appears, and is 1 otherwise.
    double appearProgress() const;
    /// The frame of the animation "attack_left" to show, from 0. It is empty while the guardian idles.
    std::optional<int> attackFrame() const;
    /// The factor that life guardians put on its cooldown. Below 1 it is faster, and sparkles.
    double boost() const { return _boost; }

    /// Half of the silver that was paid for its levels.
    int saleValue() const { return _totalValue / 2; }
    /// It is 0 at the top level.
    int upgradeCost() const;
    /// Half of what its levels cost, whether they were paid for or not.
    int moveCost() const { return _definition->getSalePrice(definedLevel()); }
    /// The diameter of its range circle.
    double visualAttackRadius() const { return _definition->getVisualAttackRadius(definedLevel(), _isPet); }
    /// The diameter of the next level's range circle, or 0 at the top level.
    double nextAttackRadius() const;
    bool isEnemyInRange(const Enemy& enemy) const;

    void update(double dt, std::span<Enemy* const> enemies);
    /// Lets go of a monster that leaves the map.
    void forget(const Enemy& enemy);
    /// A balance or sun guardian whose shot lost its target is ready again at once.
    void checkAttackAgain();
    /// Rolls the bonus of a moon guardian, which plays its attack animation if there is one.
    int rollMoneyBoost();

    /// Raises the level by one and starts to build it.
    void upgrade();
    /// Raises the level by one, without a build and without adding to the sale value.
    void instantUpgrade();
    void resetToLevelOne();
    void moveTo(const AbstractMapTile& tile);

    void clearBoost() { _boost = 1; }
    /// A life guardian speeds up the guardians in its range, itself included. The best boost counts.
    void checkNeighborBoost(std::span<Tower* const> towers) const;

private:
    enum class Stage { Building, Appearing, Ready };
    enum class Build { No, Yes };

    /// A pet may outgrow a school that has only the levels of ordinary guardians.
    int definedLevel() const;
    const ArtMeasures::Figure& figure() const { return _isPet ? _arena->art.pet : _arena->art.guardian; }
    void takeLevelValues();
    void reset(Build build);
    void finishBuild();
    void appear();

    void attack(double dt, std::span<Enemy* const> enemies);
    void startAttack(std::span<Enemy* const> enemies);
    void fire(std::span<Enemy* const> enemies);
    void holdBeam(std::span<Enemy* const> enemies);
    void markEnemies(std::span<Enemy* const> enemies);
    void findTarget(std::span<Enemy* const> enemies);
    void face(const Enemy& enemy);
    /// Returns the id of the shot.
    int launchShot();
    void dropBeam();
    void playAttackAnimation();
    void animate(double dt);

    Arena* _arena = nullptr;
    TowerManager* _manager = nullptr;
    const TowerDefinition* _definition = nullptr;
    const AbstractMapTile* _tile = nullptr;
    int _id = 0;
    int _level = 0;
    /// The silver that was paid for its levels.
    int _totalValue = 0;
    bool _isPet = false;
    PetUpgrade _petUpgrade = PetUpgrade::None;
    UpdateMode _mode = UpdateMode::Attack;

    Stage _stage = Stage::Ready;
    int _buildTime = 0;
    double _buildCounter = 0;
    int _appearCounter = 0;

    /// Range is measured from here to the corner of a monster's box.
    Spot _attackOrigin;
    double _attackRadius = 0;
    int _cooldownTime = 0;
    double _cooldownCounter = 0;
    double _boost = 1;
    Facing _facing = Facing::Left;

    Enemy* _target = nullptr;
    /// An attack was begun, and neither has its animation ended nor was another target sought.
    bool _isAttacking = false;
    bool _isShotPending = false;
    /// The target left the map before the shot, so the shot looks for another.
    bool _hasLostTarget = false;
    double _shotCounter = 0;
    /// The id of a star guardian's beam, or 0 without one.
    int _beamId = 0;

    /// The frames that the attack animation has run, or nothing while the guardian idles.
    std::optional<double> _animationTime;
    /// The step in which an animation is chosen only shows its first frame.
    bool _isAnimationNew = false;
};
