#pragma once

#include "battlefield/effects/Effect.hpp"

/// The glowing hole that a sun shot leaves. The origin is the top left corner of its square.
class CraterView : public Container {
public:
    CraterView(SheetStore& sheets, int size);

    /// In its last second it fades by the same amount with each call, at any speed.
    void update(double framesLeft, double step);

private:
    Effect* _heat;
};
