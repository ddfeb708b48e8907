#include "battlefield/BattleSounds.hpp"

#include "base/Numbers.hpp"
#include "battle/Tower.hpp"
#include "battle/shots/AbstractProjectile.hpp"
#include "battlefield/shots/Impact.hpp"

#include <algorithm>

namespace {

constexpr int LAUNCH_REST = 5; // Updates.

} // namespace

void BattleSounds::update() {
    _startedThisStep.clear();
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

void BattleSounds::playOncePerStep(std::string_view sound) {
    const bool hasStarted = std::ranges::find(_startedThisStep, sound) != _startedThisStep.end();
    if (hasStarted) return;
    _startedThisStep.emplace_back(sound);
    _play(sound);
}

void BattleSounds::enemyInstantlyKilled(const Enemy&) {
    playOncePerStep("instantKill");
}

void BattleSounds::enemyKilled(const Enemy&, int moonBonus) {
    if (moonBonus > 0) playOncePerStep("moonTower");
}

void BattleSounds::foodStolen(const Enemy&) {
    playOncePerStep("chompFood");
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
    if (const Impact* impact = impactOf(shot.definition())) playOncePerStep(impact->sound);
}

void BattleSounds::beamLevelRose(const AbstractProjectile& shot) {
    playOncePerStep("starTower_" + toText(shot.beamLevel() + 1));
}
