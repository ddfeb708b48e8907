/*
 * Plays one map step by step, from planning through pauses and waves to a win or a loss, and
 * carries out the commands on guardians, silver and power-ups. While no wave is on, update counts
 * the pause that launches the next one; otherwise it moves the monsters. Each monster reported
 * through enemyRemoved pays silver or takes food, and can thereby end the battle. The managers
 * share one arena, which also carries the observers that are told of changes.
 */
#include "battle/Battle.hpp"

#include "base/Numbers.hpp"

#include <algorithm>
#include <utility>

namespace {

constexpr int FRAME_RATE = ProjectSettings::defaultFrameRate();

} // namespace

Battle::Battle(const Map& map, Random& random, const TowerLibrary& library, ArtMeasures art)
    : _arena {.map = map, .random = random, .art = std::move(art)}, _library(library) {}

void Battle::addObserver(BattleObserver& observer) {
    _arena.observers.push_back(&observer);
}

void Battle::removeObserver(BattleObserver& observer) {
    std::erase(_arena.observers, &observer);
}

// The course of the battle.

int Battle::waveBadge() const {
    // With 10 waves this gives 10 before and during the first wave, and 9 once the second is
    // launched.
    return map().waveCount() - std::max(_wavesLaunched - 1, 0);
}

int Battle::waveStrength(int wave) const {
    const int lastWave = map().waveCount() - 1;
    // Waves count from 0, so the last one gets the full end challenge: with 5 waves from 100 to
    // 300, wave 2 has the share 0.5 and the strength 200. A map with a single wave uses the start
    // value, which avoids dividing by 0.
    const double share = lastWave > 0 ? static_cast<double>(wave) / lastWave : 0;
    const int first = map().startEnemyChallenge();
    return std::max(toInt(first + (map().endEnemyChallenge() - first) * share), 1);
}

BattleScore Battle::score() const {
    return {.food = _food * ProjectSettings::foodMultiplier(), .silver = _silver, .towers = _towers.totalTowerValue()};
}

void Battle::start() {
    if (_stage == Stage::Planning) _stage = Stage::WavePause;
}

// Moon marks, craters and rewards depend on this order.
void Battle::update(double dt) {
    if (_stage == Stage::Planning || isOver()) return;

    _superAttack.updateGauge(dt);
    // In the step that launches a wave, its first monster can be aimed at but does not walk yet.
    const bool isWaveOn = _stage == Stage::Wave;
    if (!isWaveOn) countWavePause(dt);

    updateGuardians(dt);
    _craters.update(dt, _enemies.activeEnemies());
    if (isWaveOn) {
        _enemies.update(dt, shieldActive());
        if (_enemies.isWaveOver()) completeWave();
    }
    updateShield(dt);
    _superAttack.updateAttack(dt);
}

void Battle::updateGuardians(double dt) {
    _towers.update(dt, _enemies.activeEnemies());
    _shots.update(dt);
}

void Battle::countWavePause(double dt) {
    // The number of completed waves is also the index of the next one. It stays within the list
    // because completing the last wave ends the battle.
    const int number = _wavesCompleted;
    const EnemyWave& wave = map().waveList()[number];
    _wavePauseCounter += dt;
    if (_wavePauseCounter < wave.waveTime * FRAME_RATE) return;

    // Time beyond the pause is dropped, not carried over into the next pause.
    _wavePauseCounter = 0;
    _stage = Stage::Wave;
    ++_wavesLaunched;
    _enemies.launchWave(wave, waveStrength(number));
    _arena.tell(&BattleObserver::waveLaunched, number);
}

void Battle::completeWave() {
    const int number = _wavesCompleted++;
    // The battle may already be lost here, when the last monster of the wave took the last
    // portion. Then the stage must stay Lost, or the battle would go on. Observers still hear that
    // the wave is completed, and the call of end below has no effect.
    if (_stage == Stage::Wave) _stage = Stage::WavePause;
    _arena.tell(&BattleObserver::waveCompleted, number);
    if (wavesRemaining() == 0) end(Stage::Won);
}

// The first ending counts: a last monster that eats the last portion also completes the last wave.
void Battle::end(Stage stage) {
    if (isOver()) return;
    _stage = stage;
    // Nobody moves them any more, so they would hang in the air.
    _shots.reset();
    _arena.tell(&BattleObserver::battleEnded);
}

void Battle::enemyRemoved(const Enemy& enemy) {
    // A monster that is removed with health left has reached the bowl, so it takes a portion
    // instead of paying a reward.
    if (enemy.health() <= 0) {
        payReward(enemy);
    } else {
        _food = std::max(_food - 1, 0);
        _arena.tell(&BattleObserver::foodStolen, enemy);
        if (_food == 0) end(Stage::Lost);
    }
    // Comes after payReward, which still searches the towers for the one that marked this monster.
    _towers.forget(enemy);
    _shots.forget(enemy);
}

void Battle::payReward(const Enemy& enemy) {
    Tower* moon = enemy.moonTowerAffecting() ? _towers.findMoonTowerBooster(enemy) : nullptr;
    const int bonus = moon ? moon->rollMoneyBoost() : 0;
    // The bonus is paid together with the reward, so observers hear one silverAdded with the sum,
    // and then enemyKilled with the bonus by itself.
    addSilver(enemy.reward() + bonus);
    _arena.tell(&BattleObserver::enemyKilled, enemy, bonus);
}

void Battle::restart() {
    _craters.reset();
    _enemies.reset();
    _towers.reset();
    _superAttack.reset();
    _stage = Stage::Planning;
    _wavesLaunched = 0;
    _wavesCompleted = 0;
    _wavePauseCounter = 0;
    _food = ProjectSettings::playerHealth();
    _shieldFramesLeft = 0;
    // Tells observers of an addition of 0. By then the stage, the waves and the food are back at
    // their start, so an observer that reads them sees the new state.
    resetSilver();
    _arena.tell(&BattleObserver::battleRestarted);
}

// Tiles and the pet.

bool Battle::showsScenery(const AbstractMapTile& tile) const {
    const EmptyMapTile* ground = tile.asEmpty();
    return ground && ground->scenery() > 0 && !_towers.isSceneryHidden(tile);
}

bool Battle::hasRoomForPet(const AbstractMapTile& tile) const {
    // Checks a block of four: for a tile at column 3 and row 4, also (4, 4), (3, 5) and (4, 5). A
    // spot outside the map gives null and counts as not free.
    const auto isFree = [&](int right, int down) {
        const AbstractMapTile* part = map().getGridSpot(tile.column() + right, tile.row() + down);
        return part && isAvailable(*part);
    };
    return isFree(0, 0) && isFree(1, 0) && isFree(0, 1) && isFree(1, 1);
}

bool Battle::placePet(const PetChoice& pet, const AbstractMapTile& tile) {
    const TowerDefinition* definition = _library.getTowerDefinition(pet.school);
    if (!definition || petTower() || !hasRoomForPet(tile)) return false;
    _towers.addPetTower(*definition, tile, pet);
    return true;
}

void Battle::removePetTower() {
    if (Tower* pet = _towers.petTower()) _towers.withdrawTower(*pet);
}

// Silver and guardians.

void Battle::addSilver(int amount) {
    _silver = std::min(_silver + amount, ProjectSettings::moneyMax());
    // Passes on the amount as asked for, not what the cap left of it: adding 10 at 5 below the cap
    // raises the silver by 5, but observers hear 10.
    _arena.tell(&BattleObserver::silverAdded, amount);
}

void Battle::resetSilver() {
    _silver = map().startingSilver();
    addSilver(0);
}

bool Battle::pay(int price) {
    if (price > _silver) return false;
    addSilver(-price);
    return true;
}

Tower* Battle::guardianAt(const AbstractMapTile& tile) const {
    Tower* tower = _towers.towerAt(tile);
    // Hiding the pet here keeps it from being sold, moved or upgraded for silver, since those
    // commands all find their tower through this method.
    return tower && !tower->isPetTower() ? tower : nullptr;
}

bool Battle::buyTower(School school, const AbstractMapTile& tile) {
    const TowerDefinition* definition = _library.getTowerDefinition(school);
    // pay must stand last: it takes the silver as soon as it is reached, so every other condition
    // has to hold before it. The same goes for upgradeTower and moveTower.
    if (!definition || !isAvailable(tile) || !pay(definition->getCost(0))) return false;
    _towers.placeTower(*definition, tile);
    return true;
}

bool Battle::upgradeTower(const AbstractMapTile& tile) {
    Tower* tower = guardianAt(tile);
    if (!tower || tower->building() || tower->isAtTopLevel() || !pay(tower->upgradeCost())) return false;
    tower->upgrade();
    return true;
}

bool Battle::sellTower(const AbstractMapTile& tile) {
    Tower* tower = guardianAt(tile);
    if (!tower) return false;
    // The sale value is read while the guardian still stands. Unlike an upgrade or a move, a sale
    // does not ask whether it is building.
    addSilver(tower->saleValue());
    _towers.removeTower(*tower);
    return true;
}

bool Battle::moveTower(const AbstractMapTile& from, const AbstractMapTile& to) {
    Tower* tower = guardianAt(from);
    if (!tower || tower->building() || !isAvailable(to) || !pay(tower->moveCost())) return false;
    _towers.moveTower(*tower, to);
    return true;
}

bool Battle::placeTower(School school, const AbstractMapTile& tile) {
    const TowerDefinition* definition = _library.getTowerDefinition(school);
    if (!definition || !isAvailable(tile)) return false;
    _towers.placeTower(*definition, tile);
    return true;
}

bool Battle::resetToLevelOne(const AbstractMapTile& tile) {
    Tower* tower = guardianAt(tile);
    if (tower) tower->resetToLevelOne();
    return tower != nullptr;
}

void Battle::removeAllNonPetTowers() {
    // Runs from the last tower to the first, so that a withdrawal that shortens the list does not
    // shift the towers still to be visited.
    for (std::size_t index = towers().size(); index-- > 0;) {
        Tower& tower = *_towers.activeTowers()[index];
        if (!tower.isPetTower()) _towers.withdrawTower(tower);
    }
}

// The super attack and the power-ups.

bool Battle::fireSuperAttack() {
    if (!_superAttack.isCharged() || _superAttack.isRunning()) return false;
    _superAttack.emptyGauge();
    _superAttack.start(1);
    return true;
}

bool Battle::fireBomb(double strength) {
    if (_superAttack.isRunning()) return false;
    _superAttack.start(strength);
    return true;
}

bool Battle::raiseShield() {
    if (shieldActive()) return false;
    // The time is kept in frames, so ten seconds at thirty frames are 300, and a step of 2 uses
    // them up twice as fast.
    _shieldFramesLeft = ProjectSettings::foodShieldDuration() * FRAME_RATE;
    _arena.tell(&BattleObserver::shieldRaised);
    return true;
}

void Battle::updateShield(double dt) {
    if (!shieldActive()) return;
    _shieldFramesLeft = std::max(_shieldFramesLeft - dt, 0.0);
    // The check at the top makes this true only in the step that reaches 0, so the end is told
    // once. As update moves the monsters first, the shield still holds during that step.
    if (!shieldActive()) _arena.tell(&BattleObserver::shieldEnded);
}

Battle::InstantUpgrade Battle::instantUpgrade(const AbstractMapTile& tile) {
    // Uses towerAt instead of guardianAt, because the pet can be raised this way too.
    Tower* tower = _towers.towerAt(tile);
    if (!tower) return InstantUpgrade::NoGuardian;
    if (tower->isAtTopLevel()) {
        _arena.tell(&BattleObserver::instantUpgradeRefused, *tower);
        return InstantUpgrade::AtTopLevel;
    }
    tower->instantUpgrade();
    _arena.tell(&BattleObserver::instantUpgradeApplied, *tower);
    return InstantUpgrade::Applied;
}
