#pragma once

#include "battle/Enemy.hpp"
#include "battlefield/ViewSet.hpp"
#include "battlefield/figures/EnemyHealthBar.hpp"
#include "battlefield/figures/MonsterOverlay.hpp"

/// A walking monster with its health bar and whatever has hold of it. The origin is the corner of its tile-sized box.
class MonsterView : public Container {
public:
    MonsterView(SheetStore& sheets, const EnemyDefinition& kind);

    const Sprite& body() const { return _body; }
    /// The row of the map that it was in at the last update.
    int row() const { return _row; }

    /// The walk takes one frame for each call, at any speed. It also goes on while the battle stands still.
    void update(const Enemy& enemy, double step, Flow flow);
    /// Flashes the health bar if the monster resists the school or is vulnerable to it.
    void showHit(School school);
    void showLightning() { _chainHit.restart(); }

private:
    void placeHealthBar();

    const EnemyDefinition& _kind;
    Effect& _moonMark;
    Sprite& _body;
    EnemyHealthBar& _healthBar;
    MonsterOverlay& _freeze;
    MonsterOverlay& _fire;
    MonsterOverlay& _chainHit;
    int _row = 0;
    int _walked = 0; // Frames.
};
