/*
 * Turns pointer events into the hover, pressed and selected state that buttons share. The
 * constructor subscribes to four events through follow, and their handlers set flags that isLit
 * and paintInto read. Taps land on an invisible picture, which setArtSize stretches over the art
 * and its margin.
 */
#include "widgets/IButton.hpp"

#include "framework/SoundManager.hpp"
#include "platform/Stage.hpp"

#include <utility>

IButton::IButton() {
    // One pixel in size, so that a scale factor is also a length; all buttons share it.
    static const Picture DOT = std::make_shared<Bitmap>(1, 1);
    _hitArea = std::make_shared<BitmapDisplay>(DOT);
    _hitArea->setAlpha(0);
    addChild(_hitArea);
    setPointerMode(PointerMode::Button);
    follow(EventType::ENTER, &IButton::enter);
    follow(EventType::LEAVE, &IButton::leave);
    follow(EventType::PRESS, &IButton::press);
    follow(EventType::RELEASE, &IButton::release);
}

void IButton::follow(std::string_view type, void (IButton::*react)(bool touch)) {
    _listenings.push_back(on(type, [this, react](Event& event) { (this->*react)(event.as<PointerEvent>().touch); }));
}

void IButton::enter(bool touch) {
    // Noted even while inactive, so that a button activated under a resting pointer counts as lit.
    _over = true;
    if (_active && !touch && _overSoundId >= 0) SoundManager::getInstance().playSoundEffect(_overSoundId);
}

void IButton::leave(bool) {
    _over = false;
    setPressed(false);
}

void IButton::press(bool) {
    if (!_active) return;
    setPressed(true);
    displayOverState(); // A finger should not have to wait for the light.
}

void IButton::release(bool) {
    setPressed(false);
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
    // Otherwise a button disabled while held down would still be painted as pressed.
    if (!active) setPressed(false);
}

void IButton::expandHitArea(double dx, double dy) {
    _marginX = dx;
    _marginY = dy;
    setArtSize(_art.width, _art.height);
}

void IButton::setArtSize(double width, double height) {
    _art = {0, 0, width, height};
    _hitArea->setPosition(-_marginX, -_marginY);
    // Art 40 wide with a margin of 5 gives a strip 50 wide that starts at -5.
    _hitArea->setScaleX(width + 2 * _marginX);
    _hitArea->setScaleY(height + 2 * _marginY);
}

void IButton::paintInto(PaintList& list, const Matrix& place, double alpha) const {
    constexpr double GIVES_WAY = 1;
    // Only the painting moves, by one of the button's own units; its position stays.
    Container::paintInto(list, _pressed ? Matrix::translation(0, GIVES_WAY).then(place) : place, alpha);
}
