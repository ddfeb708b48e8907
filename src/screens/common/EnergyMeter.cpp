#include "screens/common/EnergyMeter.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/SharpArt.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>

namespace {

constexpr int UPDATES_BETWEEN_CHECKS = 5 * ProjectSettings::defaultFrameRate();
constexpr double FILL_INSET = 2;
constexpr double NUMBER_MARGIN = 2;

} // namespace

EnergyMeter::EnergyMeter(int energy, int maxEnergy)
    : _energy(energy), _maxEnergy(maxEnergy),
      _animator(*BrackleLibraryProxy::getInstance().energyMeter(), {{"filling"}, {"full", Loop::Yes}}) {
    setName("energyMeter");
    _fill.setPosition(FILL_INSET, FILL_INSET);
    EnergyMeter::redraw();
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

void EnergyMeter::redraw() {
    BrackleLibraryProxy& library = BrackleLibraryProxy::getInstance();
    _fillFrames = drawOnce(*library.energyFilling());
    _ballFrames = drawOnce(*library.energyMeter());
    if (_number) _number->removeFromParent();
    _number = std::make_shared<BitmapNumber>(library.getBitmapNumberDataColored(1));
    addChild(_number);
    showPictures();
    showNumber();
}

void EnergyMeter::showEnergy() {
    _animator.setAnimation(isFull() ? "full" : "filling");
    if (!isFull()) _animator.moveNext();
    showPictures();
    showNumber();
}

void EnergyMeter::showPictures() {
    const double share = _maxEnergy > 0 ? std::clamp(1. * _energy / _maxEnergy, 0., 1.) : 0;
    _fill.setBitmap(_fillFrames[toInt((_fillFrames.count() - 1) * share)]);
    _fill.setVisible(!isFull());
    _ball.setBitmap(_ballFrames[_animator.bitmapArrayFrame()]);
}

void EnergyMeter::showNumber() {
    const double maxWidth = _fill.width() - 2 * NUMBER_MARGIN;
    _number->setScale(1);
    _number->setNumber(_energy);
    if (_number->width() > maxWidth) _number->setScale(maxWidth / _number->width());
    center(*_number, middleOf(_fill));
}
