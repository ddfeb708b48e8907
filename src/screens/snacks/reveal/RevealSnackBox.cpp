/*
 * Lays a cover and a white glow over a snack card. Neither keeps a state of its own: showState()
 * reads both from the sequence.
 */
#include "screens/snacks/reveal/RevealSnackBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"

RevealSnackBox::RevealSnackBox(Slot slot, const RevealSequence& sequence)
    : SnackCard(slot), _sequence(sequence), _cover(addArt(*this, artLibrary().randomCard())),
      _glow(addArt(*this, artLibrary().randomCardWhite())) {
    _cover.setName("cover");
}

void RevealSnackBox::showState() {
    SnackCard::showState();
    _cover.setVisible(isFaceDown());
    _glow.setAlpha(reveal().glowAlpha());
}
