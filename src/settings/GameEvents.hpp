#pragma once

#include "base/Event.hpp"

#include <string_view>

/// A monster was defeated or has reached the bowl, so it can no longer be a target.
inline constexpr EventKind<Event> ENEMY_REMOVED {"enemyRemoved"};

/// A section of the tutorial is done, or the player wants to see the one before.
inline constexpr EventKind<Event> EVENT_NEXT {"next"};
inline constexpr EventKind<Event> EVENT_PREVIOUS {"previous"};

/// The selected character has more or less energy than before.
inline constexpr EventKind<Event> EVENT_ENERGY_UPDATE {"energyUpdate"};

// Kinds of errors. No code distinguishes them so far.
inline constexpr std::string_view ERROR_SECURITY = "errorSecurity";
inline constexpr std::string_view ERROR_SERVER = "errorServer";
inline constexpr std::string_view ERROR_CONNECTION = "errorConnection";
