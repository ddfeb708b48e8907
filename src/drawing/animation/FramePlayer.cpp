#include "drawing/animation/FramePlayer.hpp"

#include "base/Numbers.hpp"

void FramePlayer::setAnimation(std::string_view name) {
    if (name != animation()) _remainder = 0;
    FrameRun::setAnimation(name);
}

void FramePlayer::moveNext() {
    show(stepForward(1));
}

void FramePlayer::moveNextBy(double frames) {
    const auto self = weak_from_this().lock(); // A listener may drop the last reference to this.
    const int whole = toInt(_remainder += frames);
    _remainder -= whole;
    for (int steps = isNew() ? stepsIntoNewAnimation(whole) : whole; steps > 0; --steps) moveNext();
}

void FramePlayer::movePrevious() {
    show(stepBack(1));
}

void FramePlayer::restart() {
    FrameRun::restart();
    showFrame();
}

void FramePlayer::goToEnd() {
    FrameRun::goToEnd();
    showFrame();
}

void FramePlayer::show(bool isComplete) {
    const auto self = weak_from_this().lock(); // A listener may drop the last reference to this.
    if (isComplete) send(ANIMATION_COMPLETE);
    showFrame();
}
