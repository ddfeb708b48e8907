#pragma once

#include "assets/svg/ArtFile.hpp"

/// Works out what a piece looks like: its shapes with their colours and lines, with everything that it uses, in all its
/// frames. Throws ArtError.
std::shared_ptr<const VectorPart> buildDrawing(const ArtFile::Place& piece);
