#pragma once

#include <string_view>

// The names of the records that the device keeps between runs.

/// Holds the last login.
inline constexpr std::string_view SHARED_OBJECT_SESSION_DATA = "veRaduZuvuvSessionData";
/// Holds the characters, pets and scores of the player who is logged in.
inline constexpr std::string_view SHARED_OBJECT_PLAYER_INFO = "munchwallPlayerInfo";
inline constexpr std::string_view SHARED_OBJECT_USERNAME = "munchwallUsername";
inline constexpr std::string_view SHARED_OBJECT_LAST_PLAYED_MAP = "lastPlayedMap";
/// Holds the progress, items and art that outlive a logout.
inline constexpr std::string_view SHARED_OBJECT_LOGGED_OUT_DATA = "loggedOutData";
/// Holds facts about the game on this device, such as whether it has run before.
inline constexpr std::string_view SHARED_OBJECT_SYSTEM_INFO = "systemInfo";
