/*
 * Fills a school box with the data of the selected pet. showSelectedPet() reads them afresh at
 * each call, rewrites the lines and builds a new portrait, so the box changes only when it is
 * called.
 */
#include "screens/title/PetBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "screens/common/PetPortrait.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr Point PICTURE_MIDDLE {45, 94};
constexpr double PICTURE_MAX_SIDE = 70;
constexpr Point PET_ICON_MIDDLE {135, 94};
constexpr double SPECIES_MIDDLE = 139;
constexpr double PET_LEVEL_MIDDLE = 157;

// A school that the library does not know gives null, and the library is not asked for its
// picture.
std::shared_ptr<Clip> findPetSilhouette(std::string_view school) {
    if (!BrackleLibraryProxy::knows(PET_SILHOUETTES, school)) return nullptr;
    return artLibrary().getPetSilhouette(school);
}

} // namespace

PetBox::PetBox() : SchoolBox(artLibrary().petBoxNoPetSelected(), artLibrary().petBoxPetSelected(), PET_ICON_MIDDLE) {
    setName("petBox");
}

void PetBox::showSelectedPet() {
    const SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    setOwnerName(pets.petName());
    setSchool(pets.petClass(), findPetSilhouette(pets.petClass()));
    writeLine(_species, pets.displayName(), SPECIES_MIDDLE);
    writeLine(_level, pets.petLevelText(), PET_LEVEL_MIDDLE);

    // The old portrait goes first, otherwise each further call would put another one on top of it.
    _picture.removeChildren();
    center(_picture.add<PetPortrait>(pets.selectedPet(), PICTURE_MAX_SIDE), PICTURE_MIDDLE);
    setSelected(true);
}
