#pragma once

#include "base/Event.hpp"

#include <string_view>

/// A monster is defeated or has reached the bowl: whoever aims at it lets go.
inline constexpr EventKind<Event> ENEMY_REMOVED {"enemyRemoved"};

/// A section of the tutorial is done, or the player wants to see the one before.
inline constexpr EventKind<Event> EVENT_NEXT {"next"};
inline constexpr EventKind<Event> EVENT_PREVIOUS {"previous"};

/// The selected character has more or less energy than before.
inline constexpr EventKind<Event> EVENT_ENERGY_UPDATE {"energyUpdate"};

/// Kinds of errors that nobody tells apart so far.
inline constexpr std::string_view ERROR_SECURITY = "errorSecurity";
inline constexpr std::string_view ERROR_SERVER = "errorServer";
inline constexpr std::string_view ERROR_CONNECTION = "errorConnection";
