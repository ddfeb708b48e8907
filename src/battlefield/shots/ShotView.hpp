#pragma once

#include "battle/shots/AbstractProjectile.hpp"
#include "battlefield/ViewSet.hpp"
#include "battlefield/sprites/SheetStore.hpp"
#include "platform/display/Container.hpp"

/// The picture of a shot, a beam or a chain of lightning. Its units are those of the map.
class ShotView : public Container {
public:
    /// Makes the view that fits the kind of the shot.
    static std::shared_ptr<ShotView> of(SheetStore& sheets, const AbstractProjectile& shot);
    /// Asks for the art of all shots of a school.
    static void wantArt(SheetStore& sheets, School school);

    virtual void update(const AbstractProjectile& shot, double step, Flow flow) = 0;
    /// Chain lightning shows the reach of a hop around the tile-sized box with this corner.
    virtual void showHop(Spot /*corner*/, int /*radius*/) {}
    /// Whether the shot makes the screen tremble in this frame.
    virtual bool shakes() const { return false; }
};
