#pragma once

#include <filesystem>
#include <stdexcept>

/// The definitions cannot be played. what() has a line for each fault, such as `maps.xml:12: no monster is called "x"`.
struct DefinitionError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

struct DefinitionFiles {
    std::filesystem::path maps;
    std::filesystem::path enemies;
    std::filesystem::path towers;

    /// The files that came with the program, or a developer's own while the testing switch is on.
    static DefinitionFiles ofThisRun();
};

/// Fills the game's MapLibrary, EnemyLibrary and TowerLibrary; once they are filled, it does nothing. When any file is
/// missing or has a fault, it throws a DefinitionError with all faults and leaves the libraries empty.
void loadDefinitions(const DefinitionFiles& files = DefinitionFiles::ofThisRun());
