/*
 * Plays short scripts of moves on two kinds of animator and compares the frames they show.
 * framesOf turns each word of a script into a call and writes down the frame that follows, with a
 * mark for each end told. Both kinds run over the same clip of 25 frames. They treat fractions
 * differently: one keeps a position between frames, the other saves up parts until they make a
 * whole step.
 */
#include "drawing/SampleClip.hpp"
#include "drawing/animation/VectorBitmapAnimator.hpp"
#include "drawing/animation/VectorBitmapMatchMover.hpp"

#include <gtest/gtest.h>

#include <sstream>

namespace {

// An animation runs up to the next label that ANIMATIONS names too, so walk covers 1 to 10 across
// the label at 4, run 11 to 20, jump 21 to 24 and rest 25 alone.
const std::vector<FrameLabel> LABELS {{"walk", 1}, {"not named", 4}, {"run", 11}, {"jump", 21}, {"rest", 25}};
const std::vector<AnimationName> ANIMATIONS {
    {"walk", Loop::Yes}, {"run", Loop::Yes}, {"jump", Loop::No}, {"rest", Loop::No}};

struct Play {
    const char* what;
    const char* moves;  // Numbers are steps, negative ones back; names choose an animation.
    const char* frames; // After each move; "!" where the end was told.
};

template <class Animator> std::string framesOf(Animator& animator, const char* moves) {
    int ends = 0;
    const Listening listening = animator.on(Animator::ANIMATION_COMPLETE, [&] { ++ends; });
    std::istringstream words(moves);
    std::string frames;
    // The count of ends starts again after each word, so a mark belongs to the move that caused
    // it.
    for (std::string word; words >> word; ends = 0) {
        if (word == "restart") {
            animator.restart();
        } else if (word == "end") {
            animator.goToEnd();
        } else if (word == "loop") {
            if constexpr (requires { animator.loopAnimation(); }) animator.loopAnimation();
        } else if (word[0] == '-') {
            // An animator without movePreviousBy goes back by one call of movePrevious, whatever
            // the number says.
            if constexpr (requires { animator.movePreviousBy(1); })
                animator.movePreviousBy(-std::stod(word));
            else
                animator.movePrevious();
        } else if (std::isdigit(word[0])) {
            animator.moveNextBy(std::stod(word));
        } else {
            animator.setAnimation(word);
        }
        frames += (frames.empty() ? "" : " ") + std::to_string(animator.currentFrame()) + std::string(ends, '!');
    }
    return frames;
}

} // namespace

TEST(FrameRunTest, AnimatorsStepByAnyPartOfAFrame) {
    const auto clip = sampleClip(10, 10, 25, LABELS);
    const VectorBitmapAnimator first(*clip, ANIMATIONS);
    for (const Play& play : {
             // From first to last the ten-frame loop is nine steps long: 8.5 + 1.5 = 10 goes one
             // past that and shows frame 2. From the last frame itself, a step of 1.5 or of
             // nothing shows frame 1.
             Play {"A loop, by one and a half", "1.5 1.5 1.5 1.5 1.5 1.5 1.5 1.5 1.5 1.5", "1 2 4 5 7 8 10 1 2 4"},
             Play {"Past the end of a loop", "1 8.5 1.5", "1 9 2"},
             Play {"From the end of a loop, by nothing", "1 9 0", "1 10 1"},
             Play {"Several times round", "1 25", "1 8"},
             Play {"A loop backwards", "run 1 1 -3 -7 -1", "1 11 12 18 11 20"},
             Play {"Past the end of a later loop", "run 1 8 3", "1 11 19 13"},
             Play {"The end is told once", "jump 2 2 2 1 restart 3 1", "1 21 23 24! 24 21 24 24!"},
             Play {"Back to the start, which is an end too", "jump end -1 -1 -1 -1 -1", "1 24 23 22 21 21! 21"},
             Play {"One end for each run, whichever it is", "jump 1 4 -1 -1 -1 -1", "1 21 24! 23 22 21 21"},
             Play {"A new animation shows with the next step, however large", "1 4 jump 3", "1 5 5 21"},
             Play {"A step back begins a new animation at its end", "jump -3", "1 24"},
             Play {"The present animation again", "1 4 walk 1", "1 5 5 6"},
             Play {"A loop for now", "jump 1 loop 3 1 restart 3 1", "1 21 21 24 21 21 24 24!"},
             Play {"One frame", "rest 1 1 -1", "1 25 25! 25"},
         }) {
        // Each play gets its own clone, so none starts where another stopped.
        EXPECT_EQ(framesOf(*first.clone(), play.moves), play.frames) << play.what;
    }
}

TEST(FrameRunTest, MoversStepByWholeFrames) {
    const auto clip = sampleClip(10, 10, 25, LABELS);
    const VectorBitmapMatchMover first(*clip, "block", {}, ANIMATIONS);
    for (const Play& play : {
             // The second half completes the step that shows frame 1, the fourth the step to frame
             // 2. After run, 2.5 makes two whole steps, to 11 and 12, and the half left over helps
             // the next one to 13.
             Play {"Halves add up", "0.5 0.5 0.5 0.5 0.5 0.5", "1 1 1 2 2 3"},
             Play {"The first frame of a new animation counts as a step", "run 2.5 0.5", "1 12 13"},
             Play {"A new animation forgets what was left", "1.5 run 0.5 0.5", "1 1 1 11"},
             Play {"Round a loop, both ways", "run end 1 -1 -1", "1 20 11 20 19"},
             Play {"The end is told once", "jump 3 2 2 restart 4", "1 23 24! 24 21 24!"},
             Play {"Backwards", "jump -1 -1 -1 -1 -1 -1", "1 24 23 22 21 21! 21"},
         }) {
        EXPECT_EQ(framesOf(*first.clone(), play.moves), play.frames) << play.what;
    }
}

TEST(FrameRunTest, NamesMustBeTheClipsLabelsInTheirOrder) {
    const auto clip = sampleClip(10, 10, 25, LABELS);
    using Names = std::vector<AnimationName>;
    // Among the refused lists are an empty one, one with a name the clip lacks, one out of order
    // and one with a label twice.
    for (const Names& names :
         {Names {}, Names {{""}}, Names {{"swim"}}, Names {{"run"}, {"walk"}}, Names {{"run"}, {"run"}}})
        EXPECT_THROW(VectorBitmapAnimator(*clip, names), std::logic_error);

    VectorBitmapAnimator animator(*clip, {{"run"}});
    EXPECT_THROW(animator.setAnimation("walk"), std::logic_error);
    EXPECT_EQ(animator.animation(), "run");
}
