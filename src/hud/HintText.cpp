/*
 * Builds a looping callout from the named children of one piece of art and moves them in step. The
 * constructor looks up the hint's row and makes one mover for each child. From then on update()
 * alternates between playing an animation and counting out a pause, and reads from the first mover
 * when to switch. reset() returns to the start of that cycle.
 */
#include "hud/HintText.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "hud/Placement.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <memory>
#include <string_view>

namespace {

struct Message {
    Hint hint;
    std::string_view name;
    ArtGetter art;
    /// The children of the art. The first one decides when an animation is over.
    std::vector<std::string_view> words;
};

const Message MESSAGES[] {
    {Hint::PlaceTower,
     "hint_place",
     &BrackleLibraryProxy::placeTowerCallout,
     {"textClick", "textTo", "textPlace", "textYour", "textTowers"}},
    {Hint::Purchase,
     "hint_choose",
     &BrackleLibraryProxy::calloutClickToChoose,
     {"text_click", "text_to", "text_select", "text_a", "text_guardian"}},
    {Hint::ConfirmPlacement,
     "hint_confirm",
     &BrackleLibraryProxy::calloutClickConfirm,
     {"textClick", "textAgain", "textTo", "textConfirm"}},
    {Hint::SelectToUpgrade,
     "hint_upgrade",
     &BrackleLibraryProxy::calloutSelectToUpgrade,
     {"text_select", "text_guardian", "text_to", "text_upgrade"}},
};

// Each Hint needs a row in MESSAGES, because the result of the search is dereferenced without a
// check for the end.
const Message& messageOf(Hint hint) {
    return *std::ranges::find(MESSAGES, hint, &Message::hint);
}

} // namespace

HintText::HintText(Hint hint) {
    const Message& message = messageOf(hint);
    const std::shared_ptr<Clip> art = (artLibrary().*message.art)();
    const std::vector<AnimationName> animations {{"appear"}, {"disappear"}};
    for (const std::string_view word : message.words) _words.push_back(&add<SharpMover>(art, word, animations));
    _area = art->definition().area();
    setName(message.name);
    setPointerMode(PointerMode::None);
}

void HintText::update() {
    const SharpMover& leader = *_words.front();
    if (!_isWaiting) {
        for (SharpMover* word : _words) word->moveNext();
        _isWaiting = leader.currentFrame() == leader.finalFrame();
        return;
    }
    // The 90th waiting update falls through and swaps the animation; the words take their first
    // step in the update after it.
    if (++_waitCounter < WAIT_TIME) return;

    _waitCounter = 0;
    _isWaiting = false;
    const std::string_view next = leader.animation() == "appear" ? "disappear" : "appear";
    for (SharpMover* word : _words) word->setAnimation(next);
}

void HintText::reset() {
    _waitCounter = 0;
    _isWaiting = false;
    for (SharpMover* word : _words) {
        word->setAnimation("appear");
        word->restart();
    }
}

void HintText::centerAcross(double left, double spanWidth) {
    // std::clamp needs a lower bound no greater than the upper one, so the text must not be wider
    // than the screen. A text 200 wide across a span of 50 at 100 begins at 100 - 75 = 25. With
    // the span at 10 it would begin at -65, and is held at 0.
    setX(std::clamp(left + centerOffset(spanWidth, width()), 0., ProjectSettings::defaultWidth() - width()));
}
