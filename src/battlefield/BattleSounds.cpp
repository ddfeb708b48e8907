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
    _heard.clear();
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

void BattleSounds::playOnce(std::string_view sound) {
    if (std::ranges::find(_heard, sound) != _heard.end()) return;
    _heard.push_back(sound);
    _play(sound);
}

void BattleSounds::enemyInstantlyKilled(const Enemy&) {
    playOnce("instantKill");
}

void BattleSounds::enemyKilled(const Enemy&, int moonBonus) {
    if (moonBonus > 0) playOnce("moonTower");
}

void BattleSounds::foodStolen(const Enemy&) {
    playOnce("chompFood");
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
    if (const Impact* impact = impactOf(shot.definition())) playOnce(impact->sound);
}

void BattleSounds::beamLevelRose(const AbstractProjectile& shot) {
    _play("starTower_" + toText(shot.beamLevel() + 1));
}
