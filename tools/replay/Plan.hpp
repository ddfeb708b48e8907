#pragma once

#include "world/Map.hpp"
#include "world/School.hpp"

#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <vector>

/// A plan cannot be followed. what() names the file and the line, such as `a.txt:4: no guardian stands there`.
struct PlanError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A way to play a map, as docs/maps.md describes it. It points into the game's MapLibrary, so call loadDefinitions()
/// before reading one.
struct Plan {
    struct Step {
        enum class Kind { Build, Upgrade };

        Kind kind = Kind::Build;
        /// For an upgrade this is the school of the guardian that the plan has built there.
        School school = School::Myth;
        const AbstractMapTile* tile = nullptr;
    };

    struct Pet {
        School school = School::Myth;
        /// The top-left tile of its block.
        const AbstractMapTile* tile = nullptr;
    };

    const Map* map = nullptr;
    std::optional<Pet> pet;
    /// The super attack is fired when a monster is this many steps from the bowl, or fewer. Without it, never.
    std::optional<int> superAttackSteps;
    std::vector<Step> steps;

    /// Throws a PlanError for a line that is not understood or a step that could never be taken.
    static Plan parse(std::string_view text, std::string_view fileName);
    static Plan read(const std::filesystem::path& file);
};
