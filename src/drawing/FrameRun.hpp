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

/// Animations of one clip; all who play it share them.
using FrameSpans = std::shared_ptr<const std::vector<FrameSpan>>;

/// Reads where animations begin and end. Their names come in the order of the clip's labels; each animation goes on to
/// the frame before the next name's label, the last one to the clip's end. Labels that are not named count for nothing.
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
    void setAnimation(std::string_view name); // The present one goes on as if nothing had been said.
    bool isNew() const { return _isNew; }     // No step has been taken since the animation was chosen.
    int currentFrame() const { return static_cast<int>(_frame); }
    int firstFrame() const { return _span->first; }
    int finalFrame() const { return _span->last; }

    /// Steps may be of any size. True when an animation that does not loop met its end: once, until it is started again
    /// by restart(), goToEnd() or a change of animation.
    bool stepForward(double frames) { return step(frames, 1); }
    bool stepBack(double frames) { return step(frames, -1); }
    void restart();
    void goToEnd();
    void goToFrame(int frame);                    // Held within the animation; from there it goes on as it would have.
    void loopAnimation() { _loopsForNow = true; } // Until it is restarted or another one is chosen.

private:
    bool step(double frames, int direction);
    FrameSpans _spans;
    const FrameSpan* _span;
    double _frame = 1;
    bool _isNew = true;
    bool _hasEnded = false;
    bool _loopsForNow = false;
};
