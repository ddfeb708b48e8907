#include "screens/snacks/RevealSnackBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "screens/shop/ShopArt.hpp"

RevealSnackBox::RevealSnackBox(Slot slot, const RevealSequence& sequence)
    : SnackCard(slot), _sequence(sequence),
      _cover(addSharedArt(*this, BrackleLibraryProxy::getInstance().randomCard())),
      _glow(addSharedArt(*this, BrackleLibraryProxy::getInstance().randomCardWhite())) {
    _cover.setName("cover");
}

void RevealSnackBox::showState() {
    SnackCard::showState();
    _cover.setVisible(isFaceDown());
    _glow.setAlpha(reveal().glowAlpha());
}
