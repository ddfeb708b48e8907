#pragma once

#include "assets/svg/ArtFile.hpp"

/// Charges the file's budget with the memory and the time that drawing all frames of the piece will take, without
/// drawing them. Throws std::invalid_argument when the budget is used up.
void spendOnPainting(ArtFile& file, const ClipDefinition& piece);
