/*
 * Runs each update in a fixed order: position, then the subclass's dress, then the pose. Dress may
 * change the figure's sheet, and the pose measures that sheet to set the figure on its feet. The
 * flash waits while the battle stands still, but the leaves drift on.
 */
#include "battlefield/figures/TowerView.hpp"

#include "battlefield/Common.hpp"

TowerView::TowerView(SheetStore& sheets, SharedSheet figure, Point feet)
    : _sheets(sheets), _ground(add<Container>()), _glow(add<Effect>(sheets, EffectKind::ShotGlow)),
      _figure(add<Sprite>(std::move(figure))), _leaves(add<Effect>(sheets, EffectKind::LifeSparkle)), _feet(feet) {
    _glow.centreOn({feet.x, Field::HALF_TILE});
    _glow.stop();
    _figure.standOn(feet.x, feet.y);
    _leaves.setName("leaves");
    _leaves.setPosition(feet.x - _leaves.baseWidth() / 2, feet.y - _leaves.baseHeight());
    _leaves.setVisible(false);
}

void TowerView::update(const Tower& tower, double step, Flow flow) {
    setPosition(tower.x(), tower.y());
    dress(tower, step);
    pose(tower, step);
    if (flow == Flow::Running) _glow.update(step);

    // A boost below 1 means that the tower is sped up.
    const bool isBoosted = tower.boost() < 1;
    if (isBoosted) _leaves.update(step);
    _leaves.setVisible(isBoosted);
}

void TowerView::pose(const Tower& tower, double step) {
    const bool isReady = !tower.building() && !tower.appearing();
    _figure.standOn(_feet.x, _feet.y, isReady && tower.facing() == Facing::Right);

    const std::optional<int> attackFrame = tower.attackFrame();
    // Building, appearing and attacking reset the age, so breathing starts again from its first
    // frame.
    _idleAge = isReady && !attackFrame ? _idleAge + step : 0;
    if (isReady && attackFrame)
        _figure.showOnce("attack_left", *attackFrame);
    else
        _figure.showLooped("idle_left", _idleAge);
}
