#pragma once

#include "battlefield/effects/EffectLayer.hpp"
#include "battlefield/sprites/SheetStore.hpp"
#include "battlefield/sprites/Sprite.hpp"

/// The turning ring and pulsing glow behind a pet that has an epic or a mega upgrade. The origin is its centre.
class PetHalo : public Container {
public:
    enum class Sparks { No, Yes };
    PetHalo(SheetStore& sheets, Sparks sparks);

    /// The pulse takes one step for each call, whatever the step is.
    void update(double step);

    double glowAlpha() const { return _glow.alpha(); }
    int sparkCount() const { return _sparks.childCount(); }

private:
    void pulse();
    void startSpark();

    Sprite& _glow;
    Container& _wheel;
    EffectLayer& _sparks;
    /// Null for a halo without sparks.
    SharedSheet _spark;
    double _sinceSpark = 0;
    double _level = 100; // Percent.
    bool _isDimming = true;
};
