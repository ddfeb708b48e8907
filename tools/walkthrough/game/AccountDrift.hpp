#pragma once

#include "stand_in/Account.hpp"

#include <string>

/// Holds the game's copy of the logged-in player's account against the service's. Returns a message with a line for
/// each difference, or nothing when there is none.
///
/// Some differences are in order: used items and wins that the game has yet to report, best scores that it has kept for
/// itself, and a point of energy, since the two do not begin their periods at the same moment. Snacks are compared only
/// while the game knows them.
std::string describeAccountDrift(const standin::Account& account);
