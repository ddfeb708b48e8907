#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

/// One pet of the companion game. A number that the service did not send is -1, and such a text is empty.
struct PetData {
    static constexpr int MAX_LEVEL = 5;
    /// An egg counts as hatched so many milliseconds after its time, so that the service surely agrees.
    static constexpr int HATCH_MARGIN = 1001;

    std::string petId {};
    std::string petName {};
    /// The name of its species.
    std::string displayName {};
    /// Its school in lower case.
    std::string petClass {};
    /// Its school as the service spells it.
    std::string capitalizedPetClass {};
    /// The path of its art package, below the service's address.
    std::string graphicsLoadPath {};
    int exp = -1;
    /// The experience that the next level needs.
    int nextLevel = -1;
    /// Counts from 0, with -1 for an egg, and may be above MAX_LEVEL. The game goes by petLevel().
    int level = -1;
    int strength = -1;
    int maxStrength = -1;
    int agility = -1;
    int maxAgility = -1;
    int will = -1;
    int maxWill = -1;
    int intellect = -1;
    int maxIntellect = -1;
    int power = -1;
    int maxPower = -1;
    /// The newest talent is the last.
    std::vector<std::string> talentNames {};
    /// The talents for pet racing. The newest is the last.
    std::vector<std::string> pawdashTalentNames {};
    std::string eggName {};
    /// The number of the egg's picture.
    int eggColor = -1;
    std::string pedigree {};
    /// The milliseconds that were left until hatching when this record was made.
    int hatchTime = -1;
    /// The wall time at which the egg counts as hatched.
    double endHatchTime = 0;
    /// Whether the player may choose this pet.
    bool canEquip = false;

    /// Sets both spellings of the school.
    void setSchool(std::string_view school);
    /// Sets the hatch time, and its end as counted from now. The time is clamped to what an int holds, about 24 days.
    void startHatching(double milliseconds);

    /// The level from 0 to MAX_LEVEL, or -1 for an egg.
    int petLevel() const { return std::min(level, MAX_LEVEL); }
    /// "Baby" to "Mega". It is empty for an egg and above MAX_LEVEL.
    std::string petLevelText() const;
    bool isEgg() const { return level < 0; }
    /// The name of its art: the file name in its path, up to the first dot.
    std::string creatureType() const;

    bool operator==(const PetData&) const = default;
};
