/*
 * Turns pointer events into the flags that decide how a button looks. The listeners record whether
 * the pointer is over or pressing, and isLit() combines that with the active and selected flags
 * for the subclass's update(). The art size and the margins together place an invisible bitmap
 * that catches the pointer.
 */
#include "widgets/buttons/IButton.hpp"

#include "framework/sound/SoundManager.hpp"
#include "platform/display/Stage.hpp"

#include <utility>

IButton::IButton() : _hitArea(add<BitmapDisplay>(std::make_shared<Bitmap>(1, 1))) {
    setPointerMode(PointerMode::Button);
    _listenings.on(*this, EventType::ENTER, [this](const PointerEvent& pointer) {
        _over = true;
        if (_active && _overSoundId >= 0 && (!pointer.touch || soundsUnderFingers()))
            SoundManager::getInstance().playSoundEffect(_overSoundId);
    });
    _listenings.on(*this, EventType::PRESS, [this] {
        if (!_active) return;
        setPressed(true);
        displayOverState(); // A finger should not have to wait for the light.
    });
    _listenings.on(*this, EventType::RELEASE, [this] { setPressed(false); });
    _listenings.on(*this, EventType::LEAVE, [this] {
        _over = false;
        setPressed(false);
    });
}

void IButton::setPressed(bool pressed) {
    if (std::exchange(_pressed, pressed) != pressed) noteChange();
}

void IButton::reset() {
    _selected = false;
    displayOffState();
}

void IButton::setActive(bool active) {
    _active = active;
    setPointerMode(active ? PointerMode::Button : PointerMode::OneTarget);
    // Without this, a button switched off while held would stay shifted down until the pointer
    // lets go or leaves.
    if (!active) setPressed(false);
}

void IButton::expandHitArea(double dx, double dy) {
    _marginX = dx;
    _marginY = dy;
    setArtSize(_art.width, _art.height);
}

Rect IButton::hitArea() const {
    return matrix().boxOf({-_marginX, -_marginY, _art.width + 2 * _marginX, _art.height + 2 * _marginY});
}

void IButton::setArtSize(double width, double height) {
    _art = {0, 0, width, height};
    // The bitmap is 1 by 1, so its scale equals its size in units: art of 100 by 30 with margins
    // of 8 gives 116 by 46 at (-8, -8).
    _hitArea.setPosition(-_marginX, -_marginY);
    _hitArea.setScaleX(width + 2 * _marginX);
    _hitArea.setScaleY(height + 2 * _marginY);
}

void IButton::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    constexpr double PRESS_OFFSET = 1;
    // The shift comes before `place`, so it is in the button's own units, and hitArea() does not
    // move with it.
    Container::paintInto(list, _pressed ? Matrix::translation(0, PRESS_OFFSET).then(place) : place, alpha);
}
