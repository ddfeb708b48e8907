#pragma once

#include "sounds/Instrument.hpp"

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace sounds {

/// How loud the sounds of one kind are, so that none drowns the others.
struct Group {
    double loudness = -24; // LUFS.
    bool isStereo = false;
};

/// A parsed recipe, ready to be played. It cannot be copied, because its notes point to its instruments.
struct Recipe {
    std::map<std::string, Instrument, std::less<>> instruments;
    std::map<std::string, Group, std::less<>> groups;
    Group group;
    double length = 0; // Seconds.
    double room = .35; // How many seconds the room rings.
    std::vector<Note> notes;

    Recipe() = default;
    Recipe(Recipe&&) = default;
    Recipe& operator=(Recipe&&) = default;
};

/// Reads `kitchen.txt`, which lies beside each recipe and holds what they share, then the recipe itself. Each fault is
/// added to `faults` as "file:line: what is wrong"; a recipe with faults should not be played.
Recipe readRecipe(const std::filesystem::path& file, std::vector<std::string>& faults);

} // namespace sounds
