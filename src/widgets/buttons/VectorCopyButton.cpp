/*
 * Plays a clip's prerendered frames forward while the button is lit and backward while it is not.
 * The animator holds the position, and showFrame() puts the frame at that position into the one
 * bitmap display. The constructor that draws the frames passes them on to the other one, then
 * keeps the clip and factor for redraw().
 */
#include "widgets/buttons/VectorCopyButton.hpp"

#include "drawing/BitmapDataAssistant.hpp"
#include "settings/ProjectSettings.hpp"

VectorCopyButton::VectorCopyButton(Clip& clip, double factor)
    : VectorCopyButton(clip, BitmapDataAssistant::harvestAnimationData(clip, {.factor = factor})) {
    // lock() gives null when no shared pointer owns the clip, and redraw() then returns early.
    _clip = std::static_pointer_cast<Clip>(clip.weak_from_this().lock());
    _factor = factor;
}

void VectorCopyButton::redraw() {
    if (!_clip) return;
    _animationData = BitmapDataAssistant::harvestAnimationData(*_clip, {.factor = _factor});
    showFrame();
}

VectorCopyButton::VectorCopyButton(const Clip& clip, Frames frames)
    : _animationData(std::move(frames)), _animator(clip, {{"over"}}) {
    addChild(_animationDisplay);
    _animator.moveNext(); // Its first step only takes up the animation.
    displayOffState();
    if (ProjectSettings::getInstance().isTouchScreen)
        _animationDisplay->setBitmap(_animationData[_animationData.count() - 1]);
    // The size is that of the bitmap shown now, so a frame must be set before this line.
    setArtSize(_animationDisplay->width(), _animationDisplay->height());
}

void VectorCopyButton::update(double offset) {
    if (isLit())
        _animator.moveNextBy(offset);
    else
        _animator.movePreviousBy(offset);
    showFrame();
}

void VectorCopyButton::displayOffState() {
    _animator.restart();
    // This frame may lie before the label. The next update leaves it.
    _animationDisplay->setBitmap(_animationData[0]);
}

void VectorCopyButton::displayOverState() {
    _animator.goToEnd();
    showFrame();
}

void VectorCopyButton::reset() {
    IButton::reset();
    // The base class has just shown frame 0 through displayOffState(). This replaces it with the
    // animator's own frame.
    showFrame();
}
