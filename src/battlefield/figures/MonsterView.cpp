/*
 * Copies the state of an enemy onto a stack of sprites: the moon mark at the bottom, then the
 * body, the health bar and the overlays. Each update places the body first, because the health bar
 * is set by its top edge. A battle that stands still stops after that, so health, flashes and
 * overlays keep their last look. Hits and lightning come in through their own calls and play out
 * in later updates.
 */
#include "battlefield/figures/MonsterView.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Common.hpp"
#include "world/EnemyDefinition.hpp"

#include <algorithm>

using namespace Field;

namespace {

constexpr double HEALTH_BAR_GAP = 3;
constexpr double ICE_BOTTOM = 21;
constexpr double SPARKS_TOP = -16;
/// The middle of the flame lies this far below the top of a monster: the first times its scale, less the second.
constexpr double FLAME_DEPTH = 6;
constexpr double FLAME_LIFT = 3;

} // namespace

// The definition is kept by reference and must outlive the view.
MonsterView::MonsterView(SheetStore& sheets, const EnemyDefinition& kind)
    : _kind(kind), _moonMark(add<Effect>(sheets, EffectKind::MoonMark)),
      _body(add<Sprite>(sheets.get(artLibrary().getEnemy(kind.tileset), kind.scale))),
      _healthBar(add<EnemyHealthBar>(sheets)), _freeze(add<MonsterOverlay>(sheets, MonsterOverlay::Kind::Freeze)),
      _fire(add<MonsterOverlay>(sheets, MonsterOverlay::Kind::Fire)),
      _chainHit(add<MonsterOverlay>(sheets, MonsterOverlay::Kind::ChainHit)) {
    setName("monster");
    _freeze.setName("ice");
    _fire.setName("flame");
    _chainHit.setName("sparks");
    _moonMark.setName("moonMark");

    _moonMark.setPosition(HALF_TILE - _moonMark.baseWidth() / 2, TILE - _moonMark.baseHeight());
    _moonMark.setVisible(false);
    _body.standOn(HALF_TILE, MONSTER_FEET);
    _freeze.standOn(HALF_TILE, ICE_BOTTOM);
    // At scale 2 the middle of the flame is 9 units below the top of the body.
    _fire.centreOn({HALF_TILE, _body.y() + FLAME_DEPTH * kind.scale - FLAME_LIFT});
    _chainHit.standOn(HALF_TILE, SPARKS_TOP + _chainHit.height());
}

void MonsterView::update(const Enemy& enemy, double step, Flow flow) {
    _row = enemy.row();
    setPosition(enemy.x(), enemy.y());
    _body.standOn(HALF_TILE, MONSTER_FEET, enemy.facing() == Facing::Right);
    _body.showLooped(++_walked);
    placeHealthBar();
    if (flow == Flow::Still) return;

    // The division is done in doubles, so 30 of 40 gives 0.75.
    _healthBar.setHealth(static_cast<double>(enemy.health()) / _kind.health);
    _healthBar.update();
    // The overlays move on before they are switched, so one that starts now is seen at its very
    // beginning.
    for (MonsterOverlay* overlay : {&_freeze, &_fire, &_chainHit}) overlay->update(step);
    _freeze.setActive(enemy.isSlowed());
    _fire.setActive(enemy.isBurning());
    if (enemy.moonTowerAffecting()) _moonMark.update(step);
    _moonMark.setVisible(enemy.moonTowerAffecting());
}

void MonsterView::placeHealthBar() {
    const double aboveHead = _body.y() - _healthBar.displayHeight() - HEALTH_BAR_GAP;
    // A tall monster on the topmost road reaches beyond the screen.
    const double belowTopBar = ProjectSettings::tilesTopY() - y();
    // Both heights count from the monster's corner. If the tiles begin at 40 and the monster is at
    // 50, the bar goes no higher than -10.
    _healthBar.setY(std::max(aboveHead, belowTopBar));
}

void MonsterView::showHit(School school) {
    if (_kind.isResistant(school)) _healthBar.flash(EnemyHealthBar::Flash::Resistant);
    if (_kind.isVulnerable(school)) _healthBar.flash(EnemyHealthBar::Flash::Vulnerable);
}
