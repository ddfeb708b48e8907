#pragma once

#include "base/Geometry.hpp"
#include "player/records/SnackData.hpp"

#include <array>
#include <string>
#include <string_view>

/// The two title rows of a card. The last of several words goes on the second row.
std::array<std::string, 2> splitSnackName(std::string_view name);

/// Whether the snack is good enough for a starburst. Experience counts too.
bool isMegaSnack(const SnackData& snack);

/// Where one of `count` gains stands in a card's stat block. They fill rows of two, and an odd last one is centred.
Point statPlace(int index, int count, int columnPitch, int rowPitch);
