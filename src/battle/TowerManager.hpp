#pragma once

#include "battle/Pool.hpp"
#include "battle/Tower.hpp"

#include <array>
#include <cstddef>
#include <span>
#include <vector>

class ShotManager;

/// The guardians of a battle and the tiles that they take. It checks nothing and knows no prices: Battle does.
class TowerManager {
public:
    TowerManager(Arena& arena, ShotManager& shots) : _arena(arena), _shots(shots) {}

    /// The guardians and the pet, in the order in which they were placed.
    std::span<Tower* const> activeTowers() const { return _active; }
    /// Returns null for a tile on which nothing stands. All four tiles of the pet give the pet.
    Tower* towerAt(const AbstractMapTile& tile) const { return _plots[indexOf(tile)].tower; }
    /// Returns null while the pet is not on the map.
    Tower* petTower() const;
    /// A tile that was ever built on stays bare after a sale or a move.
    bool isSceneryHidden(const AbstractMapTile& tile) const { return _plots[indexOf(tile)].isSceneryHidden; }
    int totalTowerValue() const;
    ShotManager& shots() const { return _shots; }

    void placeTower(const TowerDefinition& definition, const AbstractMapTile& tile);
    void addPetTower(const TowerDefinition& definition, const AbstractMapTile& tile, const PetChoice& pet);
    void moveTower(Tower& tower, const AbstractMapTile& tile);
    /// Takes the guardian and its shots off the map, and leaves its tiles bare.
    void removeTower(Tower& tower);
    /// Takes the guardian and its shots off the map, and brings the scenery of its tiles back.
    void withdrawTower(Tower& tower);
    void reset();

    void update(double dt, std::span<Enemy* const> enemies);
    /// Lets go of a monster that leaves the map.
    void forget(const Enemy& enemy);
    void checkLifeTowerBoost();
    /// The moon guardian of the highest level that reaches the monster; of equals, the one placed last. May be null.
    Tower* findMoonTowerBooster(const Enemy& enemy) const;

private:
    struct Plot {
        Tower* tower = nullptr;
        bool isSceneryHidden = false;
    };

    static std::size_t indexOf(const AbstractMapTile& tile) {
        return static_cast<std::size_t>(tile.row() * ProjectSettings::columns() + tile.column());
    }
    void add(const Tower& tower);
    /// Sets every plot under the guardian.
    void setPlots(const Tower& tower, Plot plot);

    Arena& _arena;
    ShotManager& _shots;
    Pool<Tower> _pool;
    std::vector<Tower*> _active;
    std::array<Plot, ProjectSettings::columns() * ProjectSettings::rows()> _plots {};
};
