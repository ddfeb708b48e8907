#include "battle/Tower.hpp"

#include "base/Numbers.hpp"
#include "battle/Enemy.hpp"
#include "battle/ShotManager.hpp"
#include "battle/TowerManager.hpp"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace {

/// The frames from the start of an attack to its shot.
constexpr int SHOT_DELAY = 7;
/// The updates, whatever their length, in which a guardian appears after its build.
constexpr int APPEAR_UPDATES = 7;

/// Whether a monster is a better target than a newer one. So ties go to the newer monster for First and Last, and to
/// the older one for Strong and Weak.
bool isBetterTarget(AttackType type, const Enemy& older, const Enemy& newer) {
    switch (type) {
    case AttackType::First: return older.pathCountToEnd() < newer.pathCountToEnd();
    case AttackType::Last: return older.pathCountToEnd() > newer.pathCountToEnd();
    case AttackType::Strong: return older.health() >= newer.health();
    case AttackType::Weak: return older.health() <= newer.health();
    }
    return false;
}

} // namespace

int PetChoice::guardianLevel() const {
    switch (upgrade) {
    case PetUpgrade::Epic: return ProjectSettings::epicUpgradeLevel() - 1;
    case PetUpgrade::Mega: return ProjectSettings::megaUpgradeLevel() - 1;
    case PetUpgrade::None: break;
    }
    return std::clamp(level, 0, ProjectSettings::maxPetGuardianLevel() - 1);
}

Tower::Tower(Arena& arena, TowerManager& manager, const TowerDefinition& definition, const AbstractMapTile& tile)
    : _arena(&arena), _manager(&manager), _definition(&definition), _tile(&tile), _id(arena.newId()),
      _totalValue(definition.getCost(0)), _mode(definition.startingUpdateMode()), _attackOrigin(position()) {
    takeLevelValues();
}

Tower::Tower(
    Arena& arena, TowerManager& manager, const TowerDefinition& definition, const AbstractMapTile& tile,
    const PetChoice& pet)
    : Tower(arena, manager, definition, tile) {
    _isPet = true;
    _petUpgrade = pet.upgrade;
    _level = pet.guardianLevel();
    _totalValue = 0;
    _attackOrigin = {x() + TILE_SIZE, y() + TILE_SIZE};
    takeLevelValues();
}

int Tower::definedLevel() const {
    return std::min(_level, _definition->numberOfBuildLevels() - 1);
}

bool Tower::isAtTopLevel() const {
    const int levels = _isPet ? ProjectSettings::maxPetGuardianLevel() : ProjectSettings::maxGuardianLevel();
    return _level + 1 >= std::min(levels, _definition->numberOfBuildLevels());
}

int Tower::upgradeCost() const {
    return isAtTopLevel() ? 0 : _definition->getCost(_level + 1);
}

double Tower::nextAttackRadius() const {
    return isAtTopLevel() ? 0 : _definition->getVisualAttackRadius(_level + 1, _isPet);
}

double Tower::buildProgress() const {
    return building() ? _buildCounter / _buildTime : 1;
}

double Tower::appearProgress() const {
    return _stage == Stage::Ready ? 1 : static_cast<double>(_appearCounter) / APPEAR_UPDATES;
}

std::optional<int> Tower::attackFrame() const {
    if (!_animationTime || _stage != Stage::Ready) return std::nullopt;
    return static_cast<int>(*_animationTime);
}

bool Tower::isEnemyInRange(const Enemy& enemy) const {
    return squaredDistance(enemy.position(), _attackOrigin) <= _attackRadius * _attackRadius;
}

// Levels and builds.

void Tower::upgrade() {
    _totalValue += upgradeCost();
    ++_level;
    reset(Build::Yes);
}

void Tower::instantUpgrade() {
    if (building()) finishBuild();
    ++_level;
    if (!_isPet) {
        reset(Build::No);
        return;
    }
    // The pet goes on with the attack that it is in.
    takeLevelValues();
    if (_mode == UpdateMode::Boost) _manager->checkLifeTowerBoost();
}

void Tower::resetToLevelOne() {
    _level = 0;
    _totalValue = _definition->getCost(0);
    reset(Build::No);
}

void Tower::moveTo(const AbstractMapTile& tile) {
    _tile = &tile;
    _attackOrigin = position();
    reset(Build::No);
}

void Tower::takeLevelValues() {
    _attackRadius = _definition->getAttackRadius(definedLevel()) + (_isPet ? TILE_SIZE : 0);
    _cooldownTime = toInt(_definition->getCooldownTime(definedLevel()));
    _cooldownCounter = _cooldownTime;
}

// A shot that is pending stays so, and looks for a new target when it is due.
void Tower::reset(Build build) {
    takeLevelValues();
    _target = nullptr;
    _animationTime.reset();
    _buildTime = build == Build::Yes ? toInt(_definition->getBuildTime(_level)) : 0;
    _buildCounter = 0;
    _appearCounter = 0;
    _stage = _buildTime > 0 ? Stage::Building : Stage::Ready;

    if (building()) dropBeam();
    if (_mode == UpdateMode::Boost) _manager->checkLifeTowerBoost();
}

void Tower::finishBuild() {
    _stage = Stage::Appearing;
    _arena->tell(&BattleObserver::buildCompleted, *this);
}

void Tower::appear() {
    if (++_appearCounter < APPEAR_UPDATES) return;
    _stage = Stage::Ready;
    _animationTime.reset();
    if (_mode == UpdateMode::Boost) _manager->checkLifeTowerBoost();
}

// What the schools do.

void Tower::update(double dt, std::span<Enemy* const> enemies) {
    if (building()) {
        _buildCounter += dt;
        if (_buildCounter >= _buildTime) finishBuild();
        return;
    }
    if (appearing()) {
        appear();
        return;
    }

    switch (_mode) {
    case UpdateMode::Attack: attack(dt, enemies); break;
    case UpdateMode::ConstantAttack: holdBeam(enemies); break;
    case UpdateMode::BoostMoney: markEnemies(enemies); break;
    case UpdateMode::Boost: break;
    }
    animate(dt);
}

void Tower::attack(double dt, std::span<Enemy* const> enemies) {
    _cooldownCounter += dt;
    if (_cooldownCounter >= _cooldownTime * _boost) startAttack(enemies);
    if (!_isShotPending) return;

    _shotCounter += dt;
    if (_shotCounter < SHOT_DELAY) return;
    _shotCounter -= SHOT_DELAY; // The rest counts towards the next shot.
    _isShotPending = false;
    fire(enemies);
}

void Tower::startAttack(std::span<Enemy* const> enemies) {
    const double cooldown = _cooldownTime * _boost;
    const bool wasAttacking = _isAttacking;
    findTarget(enemies);
    if (!_target) {
        // Waiting saves up no more than one attack.
        if (!wasAttacking) _cooldownCounter = cooldown;
        return;
    }

    // An attack that overtakes the one before starts the animation anew.
    if (wasAttacking && _animationTime) _animationTime = 0;
    playAttackAnimation();
    _isAttacking = !wasAttacking;
    _cooldownCounter -= cooldown;
    _isShotPending = true;
    _arena->tell(&BattleObserver::attackStarted, *this);
}

void Tower::fire(std::span<Enemy* const> enemies) {
    if (_hasLostTarget || !_target) findTarget(enemies);
    _hasLostTarget = false;
    if (!_target) return;
    launchShot();
    _target = nullptr;
}

int Tower::launchShot() {
    return _manager->shots().addProjectile(*this, _definition->getProjectile(definedLevel(), _arena->random), *_target);
}

void Tower::holdBeam(std::span<Enemy* const> enemies) {
    if (_target && isEnemyInRange(*_target)) return;

    dropBeam();
    // When its target walks out of range, the guardian idles for one update.
    if (_target) {
        _target = nullptr;
    } else {
        findTarget(enemies);
    }
    if (!_target) {
        _animationTime.reset();
        return;
    }
    playAttackAnimation();
    _beamId = launchShot();
}

void Tower::dropBeam() {
    if (_beamId != 0) _manager->shots().removeProjectileById(_beamId);
    _beamId = 0;
}

void Tower::markEnemies(std::span<Enemy* const> enemies) {
    // The newest comes last, and is the one that the guardian is left facing.
    for (Enemy* enemy : enemies) {
        if (!isEnemyInRange(*enemy)) continue;
        enemy->addMoonEffect();
        face(*enemy);
    }
}

int Tower::rollMoneyBoost() {
    const int bonus = _definition->getMoneyBoost(definedLevel(), _arena->random);
    if (bonus > 0) playAttackAnimation();
    return bonus;
}

void Tower::checkNeighborBoost(std::span<Tower* const> towers) const {
    if (_mode != UpdateMode::Boost || building()) return;
    const double amount = _definition->getBoostAmount(definedLevel());
    // The whole pixels of the distance must be less than the radius.
    const int reach = toInt(std::ceil(_attackRadius)) - 1;
    for (Tower* tower : towers) {
        if (isWithin(tower->position(), position(), reach)) tower->_boost = std::min(tower->_boost, amount);
    }
}

// Targets.

void Tower::findTarget(std::span<Enemy* const> enemies) {
    _isAttacking = false;
    _target = nullptr;
    for (Enemy* enemy : enemies | std::views::reverse) {
        if (!isEnemyInRange(*enemy)) continue;
        if (!_target || isBetterTarget(_definition->attackType(), *enemy, *_target)) _target = enemy;
    }
    if (_target) face(*_target);
}

void Tower::face(const Enemy& enemy) {
    _facing = enemy.x() < _attackOrigin.x + TILE_SIZE / 2 ? Facing::Left : Facing::Right;
}

void Tower::forget(const Enemy& enemy) {
    if (_target != &enemy) return;
    _target = nullptr;
    _hasLostTarget = true;
}

void Tower::checkAttackAgain() {
    if (school() == School::Balance || school() == School::Sun) _cooldownCounter = _cooldownTime;
}

// The attack animation is part of the rules: when it ends, the guardian lets go of its target.

void Tower::playAttackAnimation() {
    if (_animationTime) return;
    _animationTime = 0;
    _isAnimationNew = true;
}

void Tower::animate(double dt) {
    if (!_animationTime) return;
    if (_isAnimationNew) {
        _isAnimationNew = false;
        return;
    }

    const int lastFrame = figure().attackFrames - 1;
    *_animationTime += dt;
    if (*_animationTime <= lastFrame) return;
    if (_mode == UpdateMode::ConstantAttack) {
        _animationTime = std::fmod(*_animationTime, figure().attackFrames);
        return;
    }
    _animationTime.reset();
    _isAttacking = false;
    _target = nullptr;
}
