#pragma once

#include "stand_in/Account.hpp"

#include <string>

/// Holds the game's copy of the logged-in player's account against the service's. Returns a message with a line for
/// each difference, or nothing when there is none.
///
/// These differences are in order:
/// - used items and wins that the game has yet to report, and best scores that it has kept for itself
/// - a point of energy, and the energy of a map whose end the service has not heard of
/// - an egg that has hatched since the game last asked for the pets
/// - snacks that the game does not know, and on the title those that are in doubt
/// - everything about a character while none is selected
std::string describeAccountDrift(const standin::Account& account);
