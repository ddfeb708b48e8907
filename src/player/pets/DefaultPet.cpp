/*
 * Looks the built-in pets up in a constant table, by art name or by school. The table lives as
 * long as the program, so callers may keep the pointers, as PetArt does.
 */
#include "player/pets/DefaultPet.hpp"

#include "settings/ServiceCodes.hpp"

#include <algorithm>
#include <iterator>

namespace {

constexpr DefaultPet PETS[] {
    {"fire", "greenDragon", "Green Dragon", DEFAULT_PET_FIRE},
    {"ice", "evilSnowman", "Evil Snowman", DEFAULT_PET_ICE},
    {"life", "leprechaun", "Leprechaun", DEFAULT_PET_LIFE},
    {"death", "undeadCaster", "Undead Caster", DEFAULT_PET_DEATH},
    {"myth", "snortlet", "Snortlet", DEFAULT_PET_MYTH},
    {"storm", "batLightning", "Lightning Bat", DEFAULT_PET_STORM},
    {"balance", "wolverine", "Wolverine", DEFAULT_PET_BALANCE},
};

} // namespace

const DefaultPet* DefaultPet::withArtName(std::string_view artName) {
    const DefaultPet* const pet = std::ranges::find(PETS, artName, &DefaultPet::artName);
    return pet == std::end(PETS) ? nullptr : pet;
}

const DefaultPet& DefaultPet::ofSchool(std::string_view school) {
    const DefaultPet* const pet = std::ranges::find(PETS, school, &DefaultPet::school);
    // The result is dereferenced without a check, so the table must keep an entry with the art
    // name "snortlet".
    return pet == std::end(PETS) ? *withArtName("snortlet") : *pet;
}
