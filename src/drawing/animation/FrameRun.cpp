/*
 * Turns a clip's labels into frame spans and moves a position through one of them. step() serves
 * both directions: it measures how far the position is from the end where that direction starts,
 * advances, wraps or stops, and converts back to a frame. What it does depends on flags that
 * choosing an animation, restarting or jumping to a frame sets anew.
 */
#include "drawing/animation/FrameRun.hpp"

#include "base/ErrorReporter.hpp"
#include "platform/display/Clip.hpp"

#include <algorithm>
#include <cmath>

FrameSpans readSpans(const Clip& clip, const std::vector<AnimationName>& animations) {
    ErrorReporter& errors = ErrorReporter::getInstance();
    if (animations.empty())
        errors.reportError("VectorBitmapAnimation construction failure because passAnimationNames is empty");

    const auto& labels = clip.definition().labels;
    auto spans = std::make_shared<std::vector<FrameSpan>>();
    for (const auto& [name, loop] : animations) {
        if (name.empty())
            errors.reportError("VectorAnimator.setFirstAndFinalFrames: empty string passed in for an animation name.");
        const auto label = std::ranges::find(labels, name, &FrameLabel::name);
        // An equal frame is refused like an earlier one, so a name given twice fails here.
        if (label == labels.end() || (!spans->empty() && label->frame <= spans->back().first))
            errors.reportError(
                "VectorAnimator.setFirstAndFinalFrames: unable to set animation frames.  Either the animation name "
                "list was not ordered correctly or an incorrect frame label name was passed in.");
        // Labels at 1 and 6 in a clip of 12 frames give the spans 1 to 5 and 6 to 12.
        if (!spans->empty()) spans->back().last = label->frame - 1;
        spans->push_back({name, label->frame, clip.frameCount(), loop});
    }
    return spans;
}

FrameRun::FrameRun(FrameSpans spans) : _spans(std::move(spans)), _span(&_spans->at(0)) {}

void FrameRun::setAnimation(std::string_view name) {
    if (name == _span->name) return;
    const auto found = std::ranges::find(*_spans, name, &FrameSpan::name);
    if (found == _spans->end())
        ErrorReporter::getInstance().reportError(
            "VectorAnimator.animation: unknown animation name passed in - \"" + std::string(name) + '"');
    // _frame stays where it was, so currentFrame() may lie outside the new span until the next
    // step.
    _span = &*found;
    _isNew = true;
    _hasEnded = _loopsForNow = false;
}

bool FrameRun::step(double frames, int direction) {
    const double length = _span->last - _span->first;
    const int start = direction > 0 ? _span->first : _span->last;
    // In a span from 5 to 10, frame 9 counts as 4 going forward and as 1 going back. A looping
    // step of 2 forward from 9 gives 4 + 2 - 5 = 1, which is frame 6.
    double gone = (_frame - start) * direction; // Frames since the start, seen in this direction.
    bool meetsEnd = false;
    if (_isNew) {
        gone = 0;
        _isNew = false;
    } else if (gone < length && gone + frames <= length) {
        gone += frames;
    } else if (_span->loop == Loop::Yes || _loopsForNow) {
        // A step from the last frame goes to the start. A step past the last frame carries its excess over.
        gone = gone < length ? gone + frames - length : 0;
        while (gone > length) gone -= length;
    } else {
        // Arriving exactly on the last frame reports nothing; the end is met by the step after it,
        // or by one that overshoots.
        gone = length;
        meetsEnd = !_hasEnded;
        _hasEnded = true;
    }
    _frame = start + gone * direction;
    return meetsEnd;
}

void FrameRun::restart() {
    // _isNew is kept, so the next step of a new animation still goes only to its first frame.
    _frame = _span->first;
    _hasEnded = _loopsForNow = false;
}

void FrameRun::goToEnd() {
    _frame = _span->last;
    _isNew = _hasEnded = false;
}

void FrameRun::goToFrame(int frame) {
    if (frame <= _span->first) {
        restart();
        return;
    }
    if (frame >= _span->last) {
        goToEnd();
        return;
    }
    _frame = frame;
    _isNew = false;
}
