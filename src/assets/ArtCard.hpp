#pragma once

#include "assets/ArtCatalogue.hpp"
#include "platform/display/Clip.hpp"

/// Stands in for a piece that is not drawn yet: a plain card of its size with its name, its frames and its children.
std::shared_ptr<const ClipDefinition> makeCard(const ArtEntry& entry);
