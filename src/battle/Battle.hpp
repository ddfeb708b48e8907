#pragma once

#include "battle/EnemyManager.hpp"
#include "battle/MapEffectManager.hpp"
#include "battle/ShotManager.hpp"
#include "battle/SuperAttack.hpp"
#include "battle/TowerManager.hpp"
#include "world/Map.hpp"
#include "world/TowerLibrary.hpp"

#include <span>

/// The end score of a map and its parts, in points.
struct BattleScore {
    int food = 0;
    int silver = 0;
    int towers = 0;

    int total() const { return food + silver + towers; }
};

/// One map being played: all of its rules, without pictures or sounds. The same seed and the same commands give the
/// same battle.
///
///     Battle battle(map, random);
///     battle.placePet({.school = School::Fire}, *map.getGridSpot(3, 4));
///     battle.buyTower(School::Ice, *map.getGridSpot(6, 2));
///     battle.start();
///     while (!battle.isOver()) battle.update(1);
///
/// A command that the rules do not allow changes nothing and returns false. To pause, do not call update(); for double
/// speed, double its step. Whoever shows the battle reads its state after each step, and hears its moments as a
/// BattleObserver.
class Battle final : private EnemyManager::Listener {
public:
    enum class Stage { Planning, WavePause, Wave, Won, Lost };
    enum class InstantUpgrade { Applied, AtTopLevel, NoGuardian };

    /// The instant bomb is a super attack of this strength.
    static constexpr double INSTANT_BOMB_STRENGTH = 0.5;

    /// The map, the random numbers and the library must outlive the battle.
    Battle(
        const Map& map, Random& random, const TowerLibrary& library = TowerLibrary::getInstance(),
        ArtMeasures art = {});
    Battle(const Battle&) = delete;
    Battle& operator=(const Battle&) = delete;

    /// An observer that ends before the battle must remove itself. Observers are told in the order they were added.
    void addObserver(BattleObserver& observer);
    void removeObserver(BattleObserver& observer);

    // The course of the battle.

    const Map& map() const { return _arena.map; }
    Stage stage() const { return _stage; }
    bool isOver() const { return _stage == Stage::Won || _stage == Stage::Lost; }
    int wavesCompleted() const { return _wavesCompleted; }
    int wavesRemaining() const { return map().waveCount() - _wavesCompleted; }
    /// The number on the doors' badges. It counts the wave that was launched last until the next one is.
    int waveBadge() const;
    /// The challenge that the monsters of a wave add up to. Waves count from 0.
    int waveStrength(int wave) const;
    /// The portions left in the bowl.
    int food() const { return _food; }
    BattleScore score() const;

    /// Ends planning: the pause before the first wave begins.
    void start();
    /// One step of play; dt is its length in frames of a thirtieth of a second. It does nothing in planning or when
    /// the battle is over.
    void update(double dt);
    /// Lets only the guardians run, so that the tutorial can show a build during planning.
    void updateGuardians(double dt);
    /// Goes back to planning, with an empty map, a full bowl and the starting silver.
    void restart();

    // What is on the map, the oldest first. The lists and what they point to change with every step and command;
    // only a guardian keeps its address while it stands.

    std::span<const Enemy* const> enemies() const { return _enemies.activeEnemies(); }
    std::span<const Tower* const> towers() const { return _towers.activeTowers(); }
    std::span<const AbstractProjectile* const> shots() const { return _shots.activeProjectiles(); }
    std::span<const SunCrater> craters() const { return _craters.craters(); }

    // Tiles. They must be tiles of this battle's map.

    /// Whether a guardian can be put there.
    bool isAvailable(const AbstractMapTile& tile) const { return !tile.isPath() && !towerAt(tile); }
    /// Returns null for a tile on which nothing stands. All four tiles of the pet give the pet.
    const Tower* towerAt(const AbstractMapTile& tile) const { return _towers.towerAt(tile); }
    /// Whether the tile has a prop that is not hidden by a guardian who stands or stood there.
    bool showsScenery(const AbstractMapTile& tile) const;

    // The pet. Its tile is the top-left one of a block of two by two.

    /// Returns null while the pet is not on the map.
    const Tower* petTower() const { return _towers.petTower(); }
    bool hasRoomForPet(const AbstractMapTile& tile) const;
    bool placePet(const PetChoice& pet, const AbstractMapTile& tile);
    void removePetTower();

    // Silver and guardians.

    int silver() const { return _silver; }
    /// Any school can be bought: which ones are on offer is the menu's business.
    bool buyTower(School school, const AbstractMapTile& tile);
    bool upgradeTower(const AbstractMapTile& tile);
    bool sellTower(const AbstractMapTile& tile);
    bool moveTower(const AbstractMapTile& from, const AbstractMapTile& to);

    // Ways to undo, for going back from planning and within the tutorial. No guardian is paid for or refunded here.

    /// A negative amount is a payment. Silver above the cap is lost.
    void addSilver(int amount);
    /// Goes back to the map's starting silver. Observers hear of it as an addition of 0.
    void resetSilver();
    bool placeTower(School school, const AbstractMapTile& tile);
    bool resetToLevelOne(const AbstractMapTile& tile);
    void removeAllNonPetTowers();

    // The super attack and the power-ups. Counting the items and their cooldowns is left to the caller.

    const SuperAttack& superAttack() const { return _superAttack; }
    /// Empties the full gauge for an attack of strength 1. It fails while another attack is running.
    bool fireSuperAttack();
    /// Starts an attack and leaves the gauge alone. It fails while another attack is running.
    bool fireBomb(double strength = INSTANT_BOMB_STRENGTH);
    /// Gives the running attack the strength 1 for the rest of its time.
    void raiseAttackToFullStrength() { _superAttack.raiseToFullStrength(); }
    /// For ten seconds no monster gets from the last tile into the bowl. It fails while the shield is up.
    bool raiseShield();
    bool shieldActive() const { return _shieldFramesLeft > 0; }
    double shieldFramesLeft() const { return _shieldFramesLeft; }
    /// Raises the guardian or the pet on the tile by one level, at once and for nothing.
    InstantUpgrade instantUpgrade(const AbstractMapTile& tile);

private:
    void enemyRemoved(const Enemy& enemy) override;
    void payReward(const Enemy& enemy);
    void countWavePause(double dt);
    void completeWave();
    void end(Stage stage);
    void updateShield(double dt);
    /// Returns null for a tile with the pet or without any guardian.
    Tower* guardianAt(const AbstractMapTile& tile) const;
    /// Returns false, and takes nothing, when there is not enough.
    bool pay(int price);

    Arena _arena;
    const TowerLibrary& _library;
    EnemyManager _enemies {_arena, *this};
    MapEffectManager _craters {_arena};
    ShotManager _shots {_arena, _enemies, _craters};
    TowerManager _towers {_arena, _shots};
    SuperAttack _superAttack {_arena, _enemies};

    Stage _stage = Stage::Planning;
    int _wavesLaunched = 0;
    int _wavesCompleted = 0;
    double _wavePauseCounter = 0;
    int _food = ProjectSettings::playerHealth();
    int _silver = map().startingSilver();
    double _shieldFramesLeft = 0;
};
