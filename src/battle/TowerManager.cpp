/*
 * Keeps the placed guardians in a list and in a grid of plots, both of which point into a pool.
 * Placing, moving and removing update the two together, and a removal clears the plots, the shots
 * and the list entry before the slot goes back to the pool. Boosts are worked out anew after a
 * placing, a move or the loss of a life guardian.
 */
#include "battle/TowerManager.hpp"

#include "battle/ShotManager.hpp"

#include <algorithm>
#include <ranges>

Tower* TowerManager::petTower() const {
    const auto found = std::ranges::find_if(_active, &Tower::isPetTower);
    return found == _active.end() ? nullptr : *found;
}

int TowerManager::totalTowerValue() const {
    int total = 0;
    for (const Tower* tower : _active) total += tower->saleValue();
    return total;
}

void TowerManager::placeTower(const TowerDefinition& definition, const AbstractMapTile& tile) {
    add(Tower(_arena, *this, definition, tile));
}

void TowerManager::addPetTower(const TowerDefinition& definition, const AbstractMapTile& tile, const PetChoice& pet) {
    add(Tower(_arena, *this, definition, tile, pet));
}

void TowerManager::add(const Tower& tower) {
    Tower& placed = _pool.take();
    placed = tower;
    _active.push_back(&placed);
    setPlots(placed, {.tower = &placed, .isSceneryHidden = true});
    checkLifeTowerBoost();
}

void TowerManager::moveTower(Tower& tower, const AbstractMapTile& tile) {
    // The old plots must be cleared first, because setPlots() finds them through the tile that
    // moveTo() replaces.
    setPlots(tower, {.isSceneryHidden = true});
    tower.moveTo(tile);
    setPlots(tower, {.tower = &tower, .isSceneryHidden = true});
    checkLifeTowerBoost();
}

void TowerManager::removeTower(Tower& tower) {
    setPlots(tower, {.isSceneryHidden = true});
    _shots.removeProjectilesOf(tower);
    std::erase(_active, &tower);
    // The guardian has left the list by now, so its own boost no longer counts.
    if (tower.school() == School::Life) checkLifeTowerBoost();
    _pool.giveBack(tower);
}

void TowerManager::withdrawTower(Tower& tower) {
    removeTower(tower);
    setPlots(tower, {});
}

void TowerManager::reset() {
    while (!_active.empty()) removeTower(*_active.back());
    // Each removal leaves its tiles bare, so the scenery comes back only here.
    _plots.fill({});
}

void TowerManager::setPlots(const Tower& tower, Plot plot) {
    const std::size_t side = tower.isPetTower() ? 2 : 1;
    for (std::size_t down = 0; down < side; ++down) {
        // A pet at row 2, column 3 fills columns 3 and 4 of rows 2 and 3.
        const std::size_t first = indexOf(tower.tile()) + down * ProjectSettings::columns();
        std::fill_n(&_plots[first], side, plot);
    }
}

void TowerManager::update(double dt, std::span<Enemy* const> enemies) {
    for (Tower* tower : _active | std::views::reverse) tower->update(dt, enemies);
}

void TowerManager::forget(const Enemy& enemy) {
    for (Tower* tower : _active) tower->forget(enemy);
}

void TowerManager::checkLifeTowerBoost() {
    // All boosts are cleared before any is given, or a later clearing would wipe out what an
    // earlier life guardian gave.
    for (Tower* tower : _active) tower->clearBoost();
    for (const Tower* tower : _active) tower->checkNeighborBoost(_active);
}

Tower* TowerManager::findMoonTowerBooster(const Enemy& enemy) const {
    Tower* best = nullptr;
    for (Tower* tower : _active) {
        if (tower->school() != School::Moon || !tower->isEnemyInRange(enemy)) continue;
        if (!best || tower->level() >= best->level()) best = tower;
    }
    return best;
}
