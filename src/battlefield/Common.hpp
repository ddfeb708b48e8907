#pragma once

#include "settings/ProjectSettings.hpp"

/// What every file of the battlefield needs.
namespace Field {

inline constexpr double TILE = ProjectSettings::tileSize();
inline constexpr double HALF_TILE = TILE / 2;
/// A monster's feet stand this far below the top of its tile.
inline constexpr double MONSTER_FEET = 0.6 * TILE;

/// A random number from 0 up to 1 for sparkles. It has a source of its own, so that showing a fight never changes how
/// the fight goes.
double scatter();

} // namespace Field
