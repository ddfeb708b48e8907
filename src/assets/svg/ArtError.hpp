#pragma once

#include <stdexcept>
#include <string>

/// A drawing cannot be read. what() begins with the place: "monsters.svg:12: ...".
struct ArtError : std::runtime_error {
    using std::runtime_error::runtime_error;
    ArtError(const std::string& file, int line, const std::string& fault)
        : std::runtime_error(file + ':' + std::to_string(line) + ": " + fault) {}
};
