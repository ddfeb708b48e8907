#include "screens/common/PetPortrait.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/BitmapDataAssistant.hpp"
#include "drawing/SharpArt.hpp"
#include "player/pets/SelectedPetInformation.hpp"

#include <algorithm>

namespace {

/// It is null when the pet's own art has not been loaded.
std::shared_ptr<Clip> findArt(const PetData& pet) {
    const auto& clips = SelectedPetInformation::getInstance().petArtClips();
    const auto found = std::ranges::find(clips, pet.creatureType(), &BrackleRecacher::Pet::artName);
    return found == clips.end() ? nullptr : found->clip;
}

// The cached frames would not do, because they keep their scale when the window changes.
Picture drawPortrait(Clip* art, double maxSide) {
    const Picture whole = art ? BitmapDataAssistant::snapshotFrames(*art, {}, {"idle_left"}).front().draw()
                              : drawSharp(*artLibrary().unknownPetIcon());
    const Picture portrait = whole->cropped();
    const double excess = std::max(portrait->width(), portrait->height()) / maxSide;
    return excess > 1 ? portrait->withDensity(portrait->density() * excess) : portrait;
}

} // namespace

PetPortrait::PetPortrait(const PetData& pet, double maxSide)
    : ArtDisplay([art = findArt(pet), maxSide] { return drawPortrait(art.get(), maxSide); }) {}
