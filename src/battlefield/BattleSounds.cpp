#include "battlefield/BattleSounds.hpp"

#include "base/Numbers.hpp"
#include "battle/Tower.hpp"
#include "battle/shots/AbstractProjectile.hpp"
#include "battlefield/shots/Impact.hpp"

namespace {

constexpr int LAUNCH_REST = 5; // Updates.

} // namespace

void BattleSounds::update() {
    for (Launch* launch : {&_storm, &_chainLightning}) {
        if (launch->restingUpdates > 0) {
            --launch->restingUpdates;
        } else if (launch->isWanted) {
            _play(launch->sound);
            launch->restingUpdates = LAUNCH_REST;
        }
        launch->isWanted = false;
    }
}

void BattleSounds::enemyInstantlyKilled(const Enemy&) {
    _play("instantKill");
}

void BattleSounds::enemyKilled(const Enemy&, int moonBonus) {
    if (moonBonus > 0) _play("moonTower");
}

void BattleSounds::foodStolen(const Enemy&) {
    _play("chompFood");
}

void BattleSounds::instantUpgradeApplied(const Tower& tower) {
    _play(tower.isPetTower() ? "instantUpgradePet" : "instantUpgradeGuardian");
}

void BattleSounds::instantUpgradeRefused(const Tower&) {
    _play("locationDeny");
}

void BattleSounds::shotLaunched(const AbstractProjectile& shot) {
    switch (shot.kind()) {
    case ShotKind::StormBeam: _storm.isWanted = true; break;
    case ShotKind::ChainLightning: _chainLightning.isWanted = true; break;
    case ShotKind::StarBeam: beamLevelRose(shot); break;
    case ShotKind::Homing: break;
    }
}

void BattleSounds::shotHit(const AbstractProjectile& shot) {
    if (const Impact* impact = impactOf(shot.definition())) _play(impact->sound);
}

void BattleSounds::beamLevelRose(const AbstractProjectile& shot) {
    _play("starTower_" + toText(shot.beamLevel() + 1));
}
