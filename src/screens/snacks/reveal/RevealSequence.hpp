#pragma once

#include "player/records/SnackData.hpp"

#include <vector>

/// The snacks that the last purchase brought, with the best one last. Snacks whose number fell are left out.
std::vector<SnackData> gainedSnacks();

/// How one card turns face up: a white glow brightens over its cover, and fades again over its face.
class CardReveal {
public:
    void startAnimateCardReveal() { _state = State::Starting; }
    /// Takes the frame offset. It does nothing unless the animation is running.
    void update(double offset);

    bool isAnimationRunning() const { return _state != State::FaceDown && _state != State::FaceUp; }
    bool isAnimationComplete() const { return _state == State::FaceUp; }
    bool isCovered() const { return _state < State::Fading; }
    double glowAlpha() const;

private:
    enum class State { FaceDown, Starting, Brightening, Fading, FaceUp };

    State _state = State::FaceDown;
    int _clock = 1;     // Milliseconds.
    int _fadeStart = 0; // Milliseconds.
};

/// The timeline of a pack's reveal: the cards turn one after the other, best first, with a page turn after each fourth.
class RevealSequence {
public:
    /// What the screen has to do in this frame.
    enum class Cue { None, CardStarts, TurnPage, AllRevealed };

    explicit RevealSequence(int snackCount);

    /// Plays one frame. Do not call it while a page is turning.
    Cue update(double offset);
    /// The card of the snack at this index of the list.
    const CardReveal& card(int snackIndex) const { return _cards.at(snackIndex); }

private:
    enum class State { StartDelay, Revealing, TurnDelay, Complete };

    Cue reveal();

    std::vector<CardReveal> _cards;
    /// The index of the snack whose turn it is. It counts down.
    int _current;
    State _state = State::StartDelay;
    int _waited = 1; // Milliseconds.
};
