#pragma once

#include "battlefield/effects/EffectLayer.hpp"
#include "battlefield/sprites/SheetStore.hpp"
#include "widgets/SharpNumber.hpp"

/// The silver that a kill pays: coins and a number, which rise a little and stand for two seconds. Double speed does
/// not shorten that, so it can still be read.
class MoneyIncreaseIcon : public Transient {
public:
    MoneyIncreaseIcon(SheetStore& sheets, int amount);

    int amount() const { return _number->number(); }
    void update(double step) override;
    bool isOver() const override;

private:
    SharpNumber* _number;
    double _risen = 0;
    int _updates = 0;
};
