/*
 * Fills a school box with a character's name, school, energy and level, and selects it. The energy
 * can also be set alone through setPlayerEnergy(), and update() passes frames on to its display
 * only while the box is selected.
 */
#include "screens/title/PlayerBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "player/records/CharacterData.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>

namespace {

constexpr Point ICON_MIDDLE {40, 100};
constexpr Point ENERGY_MIDDLE {135, 100};
constexpr double LEVEL_MIDDLE = 150;

std::shared_ptr<Clip> findSilhouette(std::string_view school) {
    if (!BrackleLibraryProxy::knows(PLAYER_SILHOUETTES, school)) return nullptr;
    return artLibrary().getPlayerSilhouette(school);
}

} // namespace

PlayerBox::PlayerBox()
    : SchoolBox(artLibrary().playerBoxNoPlayerSelected(), artLibrary().playerBoxPlayerSelected(), ICON_MIDDLE) {
    setName("playerBox");
    center(_energy, ENERGY_MIDDLE);
}

void PlayerBox::showCharacter(const CharacterData& character) {
    setOwnerName(character.name);
    // The box and the silhouette lookup share the lower-case name, so "Fire" and "fire" give the
    // same result.
    const std::string school = lowerCase(character.school);
    setSchool(school, findSilhouette(school));
    setPlayerEnergy(character.energy, character.maxEnergy);
    writeLine(_level, "Level " + toText(character.level), LEVEL_MIDDLE);
    setSelected(true);
}

void PlayerBox::setPlayerEnergy(int energy, int maxEnergy) {
    // A negative energy leaves the maximum as it was and shows as 0: -1 of 50 does not set the
    // maximum to 50.
    if (energy >= 0) _energy.setMaxEnergy(maxEnergy);
    _energy.setEnergy(std::max(energy, 0));
}

void PlayerBox::update() {
    if (selected()) _energy.update();
}
