#pragma once

#include "battle/Tower.hpp"
#include "battlefield/ViewSet.hpp"
#include "battlefield/effects/Effect.hpp"

/// What guardians and the pet have in common: a figure that idles, turns and attacks, the flash behind it when it
/// throws, and the leaves that drift over it while a life guardian speeds it up. The origin is the corner of its tile.
class TowerView : public Container {
public:
    const Sprite& figure() const { return _figure; }

    /// While the battle stands still, an idle figure goes on breathing and an attacking one holds its pose.
    void update(const Tower& tower, double step, Flow flow);
    void showShotGlow() { _glow.restart(); }

protected:
    /// `feet` is the middle of the figure's lower edge.
    TowerView(SheetStore& sheets, SharedSheet figure, Point feet);
    /// Shows what belongs to the tower's level and stage.
    virtual void dress(const Tower& tower, double step) = 0;

    SheetStore& _sheets;
    /// It lies below the flash and the figure.
    Container& _ground;
    Effect& _glow;
    Sprite& _figure;

private:
    void pose(const Tower& tower, double step);

    Effect& _leaves;
    Point _feet;
    double _idleAge = 0;
};
