#include "screens/phase/PetCardRow.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "widgets/Layout.hpp"
#include "widgets/UiSounds.hpp"

PetCardRow::PetCardRow(std::span<const std::string_view> artNames, double gap, const Picked& picked) {
    double left = 0;
    for (const std::string_view artName : artNames) {
        auto& card = add<Container>();
        card.add<ArtDisplay>(artLibrary().getChoiceCard(artName));
        card.setName(artName);
        card.setPointerMode(PointerMode::Button);
        card.setX(left);
        left = rightOf(card) + gap;

        _listenings.on(card, EventType::ENTER, [] { playSound(SOUND_HOVER); });
        _listenings.on(card, EventType::CLICK, [picked, artName] {
            playSound(SOUND_CLICK);
            picked(artName);
        });
    }
}
