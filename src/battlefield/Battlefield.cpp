#include "battlefield/Battlefield.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battle/Battle.hpp"
#include "battlefield/Common.hpp"
#include "battlefield/effects/FoodShield.hpp"
#include "battlefield/effects/InstantDeath.hpp"
#include "battlefield/effects/MoneyIncreaseIcon.hpp"
#include "battlefield/figures/GuardianView.hpp"
#include "battlefield/figures/MonsterView.hpp"
#include "battlefield/figures/PetView.hpp"
#include "battlefield/shots/CraterView.hpp"
#include "battlefield/shots/Impact.hpp"
#include "battlefield/shots/ShotView.hpp"

using namespace Field;

namespace {

constexpr double BEAM_SHAKE = 0.1;
/// From the corner of a killed monster to its silver.
constexpr Point SILVER_SHIFT {5, 0};
/// From the corner of a monster to the centre of the splash that its death sets off.
constexpr Point CHAIN_SPLASH_CENTRE {TILE, 0};
constexpr Point TILE_CENTRE {HALF_TILE, HALF_TILE};

Point placeOf(Spot corner, Point shift = {}) {
    return {corner.x + shift.x, corner.y + shift.y};
}

} // namespace

Battlefield::Battlefield(std::shared_ptr<Battle> battle, PlaySound play)
    : _battle(std::move(battle)), _sounds(play), _groundLayer(add<Container>()), _craterLayer(add<Container>()),
      _towerLayer(add<RowContainer>(ProjectSettings::rows())), _shotLayer(add<Container>()),
      _monsterLayer(add<RowContainer>(ProjectSettings::rows())), _badgeLayer(add<Container>()),
      _shield(add<FoodShield>(_sheets, std::move(play))), _effects(add<EffectLayer>()),
      _pausedEffects(add<EffectLayer>()),
      _map(_sheets, *_battle, {.ground = _groundLayer, .standing = _towerLayer, .badges = _badgeLayer}) {
    setName("map");
    setPointerMode(PointerMode::None);
    _shield.setPosition(_battle->map().pathEnd().x(), _battle->map().pathEnd().y());
    wantArt();
    _map.update(0);
    _battle->addObserver(*this);
    _battle->addObserver(_sounds);
}

Battlefield::~Battlefield() {
    _battle->removeObserver(_sounds);
    _battle->removeObserver(*this);
}

// A view asks for its sheets when it is made, so making one and dropping it is the surest way to ask for all of them.
void Battlefield::wantArt() {
    for (const EnemyDefinition* kind : _battle->map().enemyList()) const MonsterView monster(_sheets, *kind);
    for (const School school : _battle->map().towerList()) expectSchool(school);
    Effect::wantArt(_sheets);
    InstantDeath::skull(_sheets);
    const MoneyIncreaseIcon silver(_sheets, 0);
}

void Battlefield::expectSchool(School school) {
    const TowerDefinition& definition = *TowerLibrary::getInstance().getTowerDefinition(school);
    const GuardianView guardian(_sheets, definition, 0);
    ShotView::wantArt(_sheets, school);
    if (school != School::Sun) return;
    for (int level = 0; level < definition.numberOfBuildLevels(); ++level)
        const CraterView crater(_sheets, toInt(definition.getCraterSize(level)));
}

void Battlefield::setPetArt(std::shared_ptr<Clip> art) {
    _petArt = std::move(art);
    if (_petArt) _sheets.get(_petArt);
}

void Battlefield::update(double step) {
    show(step, Flow::Running);
    _shield.update(_battle->shieldFramesLeft(), step);
    _effects.setVisible(true);
    _effects.update(step);
    _sounds.update();
}

void Battlefield::updatePaused(double step) {
    show(step, Flow::Still);
    _shield.update(_battle->shieldFramesLeft(), step);
    _effects.setVisible(false);
}

void Battlefield::updateEnded() {
    show(1, Flow::Still);
    ++_framesSinceEnd;
    _shield.update(_battle->shieldFramesLeft() - _framesSinceEnd, 1);
    _effects.setVisible(true);
    _effects.update(1);
}

void Battlefield::show(double step, Flow flow) {
    _map.update(step);
    showTowers(step, flow);
    showShots(step, flow);
    showCraters(step, flow);
    showMonsters(step, flow);
    _pausedEffects.update(step);
    _sheets.drawNext();
}

void Battlefield::showTowers(double step, Flow flow) {
    _towers.keepOnly(_battle->towers(), &Tower::id);
    for (const Tower* tower : _battle->towers()) {
        TowerView& view = viewOf(*tower);
        const bool needsRow = !view.parent() || view.y() != tower->y();
        if (needsRow) _towerLayer.addChildToRow(_towers.shared(tower->id()), tower->row());
        view.update(*tower, step, flow);
    }
}

void Battlefield::showShots(double step, Flow flow) {
    _shots.keepOnly(_battle->shots(), &AbstractProjectile::id);
    for (const AbstractProjectile* shot : _battle->shots()) {
        ShotView& view = viewOf(*shot);
        view.update(*shot, step, flow);
        if (view.shakes()) shake(BEAM_SHAKE);
    }
}

void Battlefield::showCraters(double step, Flow flow) {
    _craters.keepOnly(_battle->craters(), &SunCrater::id);
    for (const SunCrater& crater : _battle->craters()) {
        CraterView& view = _craters.get(crater.id, [&] {
            auto made = std::make_shared<CraterView>(_sheets, crater.size);
            made->setPosition(crater.position.x, crater.position.y);
            _craterLayer.addChild(made);
            return made;
        });
        if (flow == Flow::Running) view.update(crater.framesLeft, step);
    }
}

void Battlefield::showMonsters(double step, Flow flow) {
    _monsters.keepOnly(_battle->enemies(), &Enemy::id);
    for (const Enemy* enemy : _battle->enemies()) {
        MonsterView& view = viewOf(*enemy);
        // One that walks up the map comes from the front, and one that walks down from behind.
        if (enemy->row() != view.row()) {
            const InRow place = enemy->row() < view.row() ? InRow::InFront : InRow::Behind;
            _monsterLayer.changeRows(_monsters.shared(enemy->id()), enemy->row(), place);
        }
        view.update(*enemy, step, flow);
    }
}

MonsterView& Battlefield::viewOf(const Enemy& enemy) {
    return _monsters.get(enemy.id(), [&] {
        auto view = std::make_shared<MonsterView>(_sheets, enemy.definition());
        view->update(enemy, 0, Flow::Still);
        _monsterLayer.addChildToRow(view, enemy.row(), InRow::Behind);
        return view;
    });
}

TowerView& Battlefield::viewOf(const Tower& tower) {
    return _towers.get(tower.id(), [&]() -> std::shared_ptr<TowerView> {
        ShotView::wantArt(_sheets, tower.school());
        if (!tower.isPetTower()) return std::make_shared<GuardianView>(_sheets, tower.definition(), tower.level());
        const PetChoice pet {.school = tower.school(), .level = tower.level(), .upgrade = tower.petUpgrade()};
        return std::make_shared<PetView>(_sheets, _petArt ? _petArt : artLibrary().getDefaultPet("snortlet"), pet);
    });
}

ShotView& Battlefield::viewOf(const AbstractProjectile& shot) {
    return _shots.get(shot.id(), [&] {
        std::shared_ptr<ShotView> view = ShotView::of(_sheets, shot);
        _shotLayer.addChild(view);
        return view;
    });
}

void Battlefield::shake(double strength) {
    ShakeEvent event(strength);
    send(event);
}

void Battlefield::enemyHurt(const Enemy& enemy, School school) {
    viewOf(enemy).showHit(school);
}

void Battlefield::enemyInstantlyKilled(const Enemy& enemy) {
    _effects.start<InstantDeath>(placeOf(enemy.position()), _sheets, viewOf(enemy).body());
}

void Battlefield::enemyKilled(const Enemy& enemy, int moonBonus) {
    const EffectKind puff = moonBonus > 0 ? EffectKind::MoonDeath : EffectKind::MonsterDeath;
    _effects.start<Effect>(placeOf(enemy.position()), _sheets, puff);
    _effects.start<MoneyIncreaseIcon>(placeOf(enemy.position(), SILVER_SHIFT), _sheets, enemy.reward() + moonBonus);
}

void Battlefield::chainDeath(const Enemy& enemy, int diameter) {
    auto& splash = _effects.add<Effect>(_sheets, EffectKind::BalanceSplash, diameter);
    splash.centreOn(placeOf(enemy.position(), CHAIN_SPLASH_CENTRE));
}

void Battlefield::attackStarted(const Tower& tower) {
    viewOf(tower).showShotGlow();
}

void Battlefield::instantUpgradeApplied(const Tower& tower) {
    const Point shift = tower.isPetTower() ? TILE_CENTRE : Point {};
    _pausedEffects.start<Effect>(placeOf(tower.position(), shift), _sheets, EffectKind::InstantUpgrade);
}

void Battlefield::instantUpgradeRefused(const Tower& tower) {
    const Point shift {tower.isPetTower() ? HALF_TILE : 0, 0};
    _pausedEffects.start<Effect>(placeOf(tower.position(), shift), _sheets, EffectKind::MaxLevel);
}

void Battlefield::shotHit(const AbstractProjectile& shot) {
    const Impact* impact = impactOf(shot.definition());
    if (!impact) return;
    if (impact->splash) {
        const int diameter = toInt(2 * shot.definition().splashRadius);
        _effects.add<Effect>(_sheets, *impact->splash, diameter).centreOn(placeOf(shot.aim(), TILE_CENTRE));
    }
    if (impact->shake > 0) shake(impact->shake);
}

void Battlefield::lightningStruck(const Enemy& enemy) {
    viewOf(enemy).showLightning();
}

void Battlefield::lightningHopped(const AbstractProjectile& shot, int x, int y, int radius) {
    viewOf(shot).showHop({x, y}, radius);
}

void Battlefield::battleRestarted() {
    _effects.removeChildren();
    _pausedEffects.removeChildren();
    _shield.reset();
    _framesSinceEnd = 0;
    show(0, Flow::Still);
}
