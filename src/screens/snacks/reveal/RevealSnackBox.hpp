#pragma once

#include "screens/snacks/cards/SnackCard.hpp"
#include "screens/snacks/reveal/RevealSequence.hpp"

/// A snack card that lies under a cover, named "cover", until the sequence has revealed its snack.
class RevealSnackBox final : public SnackCard {
public:
    /// The sequence must outlive the card.
    RevealSnackBox(Slot slot, const RevealSequence& sequence);

private:
    const CardReveal& reveal() const { return _sequence.card(snackIndex()); }
    bool isFaceDown() const override { return reveal().isCovered(); }
    void showState() override;

    const RevealSequence& _sequence;
    BitmapDisplay& _cover;
    BitmapDisplay& _glow;
};
