#pragma once

#include "base/Event.hpp"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Clip;

enum class Loop { No, Yes };

/// An animation by the name that a clip's labels give it.
struct AnimationName {
    std::string name;
    Loop loop = Loop::No;
};

/// The frames of one animation, both ends included.
struct FrameSpan {
    std::string name;
    int first, last;
    Loop loop;
};

/// The animations of one clip. All its animators share them.
using FrameSpans = std::shared_ptr<const std::vector<FrameSpan>>;

/// Reads where the animations begin and end. The names must be in the order of the clip's labels. Each animation runs
/// up to the frame before the next name's label, and the last one to the clip's end. Labels that are not named are
/// ignored.
FrameSpans readSpans(const Clip& clip, const std::vector<AnimationName>& animations);

/// Where an animation stands, and what a step does: the rules that all animators share.
///
/// A new animation shows only with the next step, which goes to its first frame and no further, or to its last frame
/// when it is a step back. At first that is the first of the spans, and the frame is 1.
class FrameRun {
public:
    /// Animators send this at the end of an animation that does not loop.
    static constexpr EventKind<Event> ANIMATION_COMPLETE {"animationComplete"};

    explicit FrameRun(FrameSpans spans);
    const FrameSpans& spans() const { return _spans; }

    const std::string& animation() const { return _span->name; }
    /// Does nothing for the current animation, and throws for an unknown one.
    void setAnimation(std::string_view name);
    /// True until the first step after the animation was chosen.
    bool isNew() const { return _isNew; }
    int currentFrame() const { return static_cast<int>(_frame); }
    int firstFrame() const { return _span->first; }
    int finalFrame() const { return _span->last; }

    /// A step may be a fraction or several frames. Returns true when an animation that does not loop meets its end.
    /// That happens only once, until restart(), goToEnd() or a change of animation.
    bool stepForward(double frames) { return step(frames, 1); }
    bool stepBack(double frames) { return step(frames, -1); }
    void restart();
    void goToEnd();
    /// The frame is clamped to the current animation.
    void goToFrame(int frame);
    /// Makes the current animation loop, until it is restarted or another one is chosen.
    void loopAnimation() { _loopsForNow = true; }

private:
    bool step(double frames, int direction);
    FrameSpans _spans;
    const FrameSpan* _span;
    double _frame = 1;
    bool _isNew = true;
    bool _hasEnded = false;
    bool _loopsForNow = false;
};
