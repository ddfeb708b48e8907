/*
 * Draws the energy as a level, a ball and a number, and regularly asks for the energy that is due.
 * The setters go through showEnergy(), which chooses the animation and redraws everything.
 * update() moves the animation only while the ball is full, but counts towards the next check in
 * either case.
 */
#include "screens/common/EnergyMeter.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>

namespace {

constexpr int UPDATES_BETWEEN_CHECKS = 5 * ProjectSettings::defaultFrameRate();
constexpr double FILL_INSET = 2;
constexpr double NUMBER_MARGIN = 2;

} // namespace

// The filling is added before the ball, so the glass is drawn over it.
EnergyMeter::EnergyMeter(int energy, int maxEnergy)
    : _energy(energy), _maxEnergy(maxEnergy),
      _animator(*artLibrary().energyMeter(), {{"filling"}, {"full", Loop::Yes}}),
      _fill(add<FrameDisplay>(artLibrary().energyFilling())), _ball(add<FrameDisplay>(artLibrary().energyMeter())) {
    setName("energyMeter");
    _fill.setPosition(FILL_INSET, FILL_INSET);
    showEnergy();
}

void EnergyMeter::setEnergy(int energy) {
    _energy = energy;
    showEnergy();
}

void EnergyMeter::setMaxEnergy(int maxEnergy) {
    _maxEnergy = maxEnergy;
    showEnergy();
}

void EnergyMeter::update() {
    if (isFull()) {
        _animator.moveNext();
        showPictures();
    }
    if (++_updatesSinceCheck < UPDATES_BETWEEN_CHECKS) return;
    _updatesSinceCheck = 0;
    SelectedCharacterInformation::getInstance().checkEnergyTimer();
}

void EnergyMeter::showEnergy() {
    _animator.setAnimation(isFull() ? "full" : "filling");
    // update() does not move this animation, so it takes its step here, once for each new value.
    if (!isFull()) _animator.moveNext();
    showPictures();
    showNumber();
}

void EnergyMeter::showPictures() {
    // With 30 of 120 the share is 0.25. Energy below zero or above the maximum is held at 0 or 1,
    // and a maximum of 0 is never divided by.
    const double share = _maxEnergy > 0 ? std::clamp(1. * _energy / _maxEnergy, 0., 1.) : 0;
    _fill.setProgress(share);
    _fill.setVisible(!isFull());
    _ball.setFrame(_animator.bitmapArrayFrame());
}

void EnergyMeter::showNumber() {
    _number.setNumber(_energy);
    scaleInto(_number, {_fill.x() + NUMBER_MARGIN, _fill.y(), _fill.width() - 2 * NUMBER_MARGIN, _fill.height()});
}
