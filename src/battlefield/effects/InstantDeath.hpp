#pragma once

#include "battlefield/effects/EffectLayer.hpp"
#include "battlefield/sprites/SheetStore.hpp"
#include "battlefield/sprites/Sprite.hpp"

/// A monster that was killed outright floats up under a skull and fades. The origin is the corner of its tile.
class InstantDeath : public Transient {
public:
    /// `monster` is the sprite of the monster as it was last seen.
    InstantDeath(SheetStore& sheets, const Sprite& monster);
    static SharedSheet skull(SheetStore& sheets);

    void update(double step) override;
    bool isOver() const override;

private:
    Container& _ghost;
    double _age = 0;
};
