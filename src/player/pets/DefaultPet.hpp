#pragma once

#include <string_view>

/// One of the seven pets that are built into the game. They stand in for missing art, and for a player without a pet.
struct DefaultPet {
    std::string_view school;
    std::string_view artName;
    std::string_view printedName;
    /// The id under which the service knows it.
    int id;

    /// Returns null for any other name.
    static const DefaultPet* withArtName(std::string_view artName);
    /// The Snortlet serves every school that has no pet of its own.
    static const DefaultPet& ofSchool(std::string_view school);
};
