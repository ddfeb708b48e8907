#pragma once

#include "battle/BattleObserver.hpp"
#include "battlefield/PlaySound.hpp"

#include <string>
#include <string_view>
#include <vector>

/// Plays the sounds of a battle's moments.
class BattleSounds final : public BattleObserver {
public:
    explicit BattleSounds(PlaySound play) : _play(std::move(play)) {}

    /// Call it once after each step of the battle.
    void update();

    void enemyInstantlyKilled(const Enemy& enemy) override;
    void enemyKilled(const Enemy& enemy, int moonBonus) override;
    void foodStolen(const Enemy& enemy) override;
    void instantUpgradeApplied(const Tower& tower) override;
    void instantUpgradeRefused(const Tower& tower) override;
    void shotLaunched(const AbstractProjectile& shot) override;
    void shotHit(const AbstractProjectile& shot) override;
    void beamLevelRose(const AbstractProjectile& shot) override;

private:
    /// A launch sound, which rests for a few updates after it was heard, however many guardians fire.
    struct Launch {
        std::string_view sound;
        bool isWanted = false;
        int restingUpdates = 0;
    };

    /// Plays the sound, unless it has already started in this step: copies that start together add up and are far too
    /// loud.
    void playOncePerStep(std::string_view sound);

    PlaySound _play;
    std::vector<std::string> _startedThisStep;
    Launch _storm {.sound = "streamShoot"};
    Launch _chainLightning {.sound = "dazidiTower"};
};
