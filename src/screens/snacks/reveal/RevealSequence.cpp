/*
 * Works out which snacks a purchase brought, and times their reveal frame by frame. The sequence
 * waits, starts the current card, advances it until it is face up, and then counts down to the
 * next index. Nothing is drawn here: the caller acts on the returned cues, and the glow is read
 * from each card.
 */
#include "screens/snacks/reveal/RevealSequence.hpp"

#include "base/Numbers.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "screens/snacks/cards/SnackPages.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <iterator>

namespace {

constexpr int START_DELAY = 500;      // Milliseconds.
constexpr int PAGE_TURN_DELAY = 1000; // Milliseconds.
constexpr double GLOW_TIME = 200;     // Milliseconds, each for brightening and for fading.

// The offset counts frames: at 25 frames per second, an offset of 1 gives 40 milliseconds.
int millisecondsOf(double offset) {
    return toInt(offset * 1000 / ProjectSettings::defaultFrameRate());
}

} // namespace

std::vector<SnackData> gainedSnacks() {
    const AvailableSnackInformation& snacks = AvailableSnackInformation::getInstance();
    std::vector<SnackData> gained = snacks.deltaSnacks().value_or(std::vector<SnackData> {});
    // Without a prior list nobody can tell which snacks were owned, so nothing is dropped.
    if (!snacks.priorSnacks()) return gained;

    // A new snack may have the quantity -1 too, which means that the service sent no number.
    const std::vector<SnackData>& prior = *snacks.priorSnacks();
    // A change of -2 is dropped for a snack that was owned before, but a new snack with -1 stays.
    std::erase_if(gained, [&](const SnackData& change) {
        const bool wasOwned = std::ranges::find(prior, change.templateId, &SnackData::templateId) != prior.end();
        return wasOwned && change.quantity < 0;
    });
    return gained;
}

void CardReveal::update(double offset) {
    if (!isAnimationRunning()) return;
    if (_state == State::Starting) {
        _state = State::Brightening;
        return;
    }
    // A card brightens until its clock passes 200 and fades until it passes 400. The later limit
    // is tested first, so one long frame can turn a brightening card face up at once.
    _clock += millisecondsOf(offset);
    if (_clock > 2 * GLOW_TIME) {
        _state = State::FaceUp;
    } else if (_clock > GLOW_TIME && _state == State::Brightening) {
        _state = State::Fading;
        _fadeStart = _clock;
    }
}

double CardReveal::glowAlpha() const {
    if (_state == State::Brightening) return _clock / GLOW_TIME;
    // The fade counts from the frame that began it: if that was at 210, a clock of 310 gives 1 -
    // 100 / 200 = 0.5.
    if (_state == State::Fading && _clock < 2 * GLOW_TIME) return 1 - (_clock - _fadeStart) / GLOW_TIME;
    return 0;
}

RevealSequence::RevealSequence(int snackCount) : _cards(snackCount), _current(snackCount - 1) {
    // With no cards _current is -1, and the state Complete keeps it from being used as an index.
    if (_cards.empty()) _state = State::Complete;
}

RevealSequence::Cue RevealSequence::update(double offset) {
    switch (_state) {
    case State::StartDelay:
        _waited += millisecondsOf(offset);
        if (_waited >= START_DELAY) _state = State::Revealing;
        return Cue::None;
    case State::Revealing: {
        const Cue cue = reveal();
        // reveal() may have moved _current on. The next card is still face down then and ignores
        // this update.
        _cards[_current].update(offset);
        return cue;
    }
    case State::TurnDelay:
        _waited += millisecondsOf(offset);
        if (_waited <= PAGE_TURN_DELAY) return Cue::None;
        _state = State::Revealing;
        return Cue::TurnPage;
    case State::Complete: break;
    }
    return Cue::None;
}

RevealSequence::Cue RevealSequence::reveal() {
    CardReveal& card = _cards[_current];
    if (card.isAnimationRunning()) return Cue::None;
    if (!card.isAnimationComplete()) {
        card.startAnimateCardReveal();
        return Cue::CardStarts;
    }
    if (_current == 0) {
        _state = State::Complete;
        return Cue::AllRevealed;
    }
    // With six cards and four to a page, index 2 gives (6 - 2) % 4 = 0, so the page turns after
    // the fourth card. Index 0 has returned above, so no turn follows the last card.
    const bool isPageRevealed = (std::ssize(_cards) - _current) % SNACKS_PER_PAGE == 0;
    if (isPageRevealed) {
        _state = State::TurnDelay;
        _waited = 0;
    }
    --_current;
    return Cue::None;
}
