#pragma once

#include "battle/BattleObserver.hpp"
#include "battlefield/BattleSounds.hpp"
#include "battlefield/ViewSet.hpp"
#include "battlefield/effects/EffectLayer.hpp"
#include "battlefield/map/MapView.hpp"
#include "battlefield/sprites/SheetStore.hpp"
#include "widgets/UiSounds.hpp"

class Battle;
class CraterView;
class FoodShield;
class MonsterView;
class ShotView;
class TowerView;

/// The battlefield asks its screen to shake. A sun shot has the strength 1.
struct ShakeEvent : Event {
    static constexpr EventKind<ShakeEvent> SHAKE {"shake"};

    explicit ShakeEvent(double shakeStrength) : Event(SHAKE.name), strength(shakeStrength) {}
    double strength;
};

/// Shows a battle and plays its sounds: the map and everything on it, 640 by 480 units. It only reads the battle, takes
/// no taps, and stays sharp by itself when the window changes its size.
///
///     auto& field = add<Battlefield>(battle);
///     field.drawAhead();        // Behind the loading screen.
///     ...
///     battle->update(step);     // Once a frame.
///     field.update(step);
///
/// Whatever a command changes in the battle, such as a purchase, shows with the next of the three update calls.
class Battlefield final : public Container, private BattleObserver {
public:
    /// It keeps the battle alive. No art is drawn yet.
    explicit Battlefield(std::shared_ptr<Battle> battle, PlaySound play = playSound);
    ~Battlefield() override;

    /// Hands in the art of the pet that will be placed next. It has the labels "idle_left" and "attack_left". Without
    /// it, the pet looks like the snortlet.
    void setPetArt(std::shared_ptr<Clip> art);
    /// Adds a school to those whose art is drawn ahead. The schools of the map's own list are there from the start.
    void expectSchool(School school);
    /// Draws all art that play is expected to need, on all cores. Art that is asked for later, such as a guardian's
    /// next level, is drawn one piece a frame, or at the latest when it is first shown.
    void drawAhead() { _sheets.drawAll(); }
    /// The number of pieces of art that are expected and not drawn yet.
    int undrawnCount() const { return _sheets.undrawnCount(); }

    /// One frame of play or planning, after the battle has taken the same step.
    void update(double step);
    /// One frame of a pause. Monsters walk on the spot. Of the effects only those of power-ups are shown, because these
    /// can be used meanwhile.
    void updatePaused(double step);
    /// One frame under the end screen. Monsters walk on the spot, and effects play to their end at normal speed.
    void updateEnded();

private:
    void enemyHurt(const Enemy& enemy, School school) override;
    void enemyInstantlyKilled(const Enemy& enemy) override;
    void enemyKilled(const Enemy& enemy, int moonBonus) override;
    void chainDeath(const Enemy& enemy, int diameter) override;
    void attackStarted(const Tower& tower) override;
    void instantUpgradeApplied(const Tower& tower) override;
    void instantUpgradeRefused(const Tower& tower) override;
    void shotHit(const AbstractProjectile& shot) override;
    void lightningStruck(const Enemy& enemy) override;
    void lightningHopped(const AbstractProjectile& shot, int x, int y, int radius) override;
    void battleRestarted() override;

    void wantArt();
    /// Brings all lasting things in line with the battle.
    void show(double step, Flow flow);
    void showTowers(double step, Flow flow);
    void showShots(double step, Flow flow);
    void showCraters(double step, Flow flow);
    void showMonsters(double step, Flow flow);
    MonsterView& viewOf(const Enemy& enemy);
    TowerView& viewOf(const Tower& tower);
    ShotView& viewOf(const AbstractProjectile& shot);
    void shake(double strength);

    std::shared_ptr<Battle> _battle;
    BattleSounds _sounds;
    SheetStore _sheets;
    std::shared_ptr<Clip> _petArt;

    // The layers, from the back to the front.
    Container& _groundLayer;
    Container& _craterLayer;
    RowContainer& _towerLayer;
    Container& _shotLayer;
    RowContainer& _monsterLayer;
    Container& _badgeLayer;
    FoodShield& _shield;
    /// It is hidden during a pause.
    EffectLayer& _effects;
    EffectLayer& _pausedEffects;

    MapView _map;
    ViewSet<TowerView> _towers;
    ViewSet<ShotView> _shots;
    ViewSet<CraterView> _craters;
    ViewSet<MonsterView> _monsters;
    /// The battle's clock stops at its end, but a shield still runs out.
    int _framesSinceEnd = 0;
};
