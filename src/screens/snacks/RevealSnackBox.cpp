/*
 * Lays a cover and a glow over a snack card and keeps both in step with the reveal.
 */
#include "screens/snacks/RevealSnackBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"

RevealSnackBox::RevealSnackBox(Slot slot, const RevealSequence& sequence)
    : SnackCard(slot), _sequence(sequence), _cover(addArt(*this, BrackleLibraryProxy::getInstance().randomCard())),
      _glow(addArt(*this, BrackleLibraryProxy::getInstance().randomCardWhite())) {
    _cover.setName("cover");
}

void RevealSnackBox::showState() {
    // The base hides the snack by the same isFaceDown() that shows the cover here.
    SnackCard::showState();
    _cover.setVisible(isFaceDown());
    _glow.setAlpha(reveal().glowAlpha());
}
