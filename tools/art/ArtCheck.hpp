#pragma once

#include "assets/ArtFolder.hpp"

#include <string>
#include <vector>

/// What is wrong with a file of drawings, measured by the catalogue: pieces that are missing or unknown, other sizes,
/// frames, labels, children or words, art that is cut off at the edges. Each fault begins with its place:
/// "monsters.svg:12: Skeleton: ...".
std::vector<std::string> findFaults(ArtFolder& art, const std::string& file);

/// What it takes to draw and keep all that the game needs of a piece, at its largest density.
struct ArtCost {
    explicit ArtCost(const std::shared_ptr<const ClipDefinition>& piece);
    int pictures = 0;
    double milliseconds = 0, megabytes = 0;
};
