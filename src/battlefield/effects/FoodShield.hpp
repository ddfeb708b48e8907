#pragma once

#include "battlefield/PlaySound.hpp"
#include "battlefield/sprites/SheetStore.hpp"
#include "battlefield/sprites/Sprite.hpp"
#include "platform/display/Container.hpp"

class NumberCounterDisplay;

/// The glass cover over the bowl, with its sounds. It blinks faster and faster in its last five seconds and counts down
/// the last three. The origin is the corner of the bowl's tile.
class FoodShield : public Container {
public:
    FoodShield(SheetStore& sheets, PlaySound playSound);

    /// Follows the shield of the rules. With no frames left there is no shield. It comes down over the bowl even while
    /// the frames left stand still.
    void update(double framesLeft, double step);
    /// Takes the shield away without a sound.
    void reset();

    bool isCoverShown() const { return visible() && _cover.visible(); }
    /// The digit of the countdown, or 0 while there is none.
    int countdown() const;

private:
    void blink(double framesLeft);
    void countDown(double framesLeft, double step);

    PlaySound _playSound;
    Sprite& _cover;
    NumberCounterDisplay* _digit = nullptr;
    double _age = 0;
    int _blinks = 0;
};
