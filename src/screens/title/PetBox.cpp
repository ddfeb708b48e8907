#include "screens/title/PetBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/BitmapDataAssistant.hpp"
#include "drawing/SharpArt.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>

namespace {

constexpr Point PICTURE_MIDDLE {45, 94};
constexpr double PICTURE_MAX_SIDE = 70;
constexpr Point ICON_MIDDLE {135, 94};
constexpr double SPECIES_MIDDLE = 139;
constexpr double LEVEL_MIDDLE = 157;

std::shared_ptr<Clip> findSilhouette(std::string_view school) {
    if (!BrackleLibraryProxy::knows(PET_SILHOUETTES, school)) return nullptr;
    return BrackleLibraryProxy::getInstance().getPetSilhouette(school);
}

/// It is null when the selected pet's own art has not been loaded.
std::shared_ptr<Clip> findArt(const SelectedPetInformation& pets) {
    const auto& clips = pets.petArtClips();
    const auto found = std::ranges::find(clips, pets.creatureType(), &BrackleRecacher::Pet::artName);
    return found == clips.end() || pets.errorLoadingPet() ? nullptr : found->clip;
}

/// Draws the pet at rest, or an unknown pet for null, without margins and small enough for its place. The cached
/// frames would not do, because they keep their scale when the window changes.
Picture drawPortrait(Clip* art) {
    const Picture whole = art ? BitmapDataAssistant::snapshotFrames(*art, {}, {"idle_left"}).front().draw()
                              : drawSharp(*BrackleLibraryProxy::getInstance().unknownPetIcon());
    const Picture portrait = whole->cropped();
    const double excess = std::max(portrait->width(), portrait->height()) / PICTURE_MAX_SIDE;
    return excess > 1 ? portrait->withDensity(portrait->density() * excess) : portrait;
}

} // namespace

PetBox::PetBox()
    : SchoolBox(
        BrackleLibraryProxy::getInstance().petBoxNoPetSelected(),
        BrackleLibraryProxy::getInstance().petBoxPetSelected(), ICON_MIDDLE) {
    setName("petBox");
}

void PetBox::showSelectedPet() {
    const SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    setOwnerName(pets.petName());
    setSchool(pets.petClass(), findSilhouette(pets.petClass()));
    write(_species, pets.displayName(), SPECIES_MIDDLE);
    write(_level, pets.petLevelText(), LEVEL_MIDDLE);

    _picture.removeChildren();
    center(_picture.add<ArtDisplay>([art = findArt(pets)] { return drawPortrait(art.get()); }), PICTURE_MIDDLE);
    setSelected(true);
}
