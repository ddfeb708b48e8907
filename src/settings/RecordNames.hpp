#pragma once

#include <string_view>

/// What the device keeps between runs: the last login; characters, pets and scores of who is logged in; the last user
/// name and map; progress, items and art that outlive a logout; facts about the game on this device.
inline constexpr std::string_view SHARED_OBJECT_SESSION_DATA = "veRaduZuvuvSessionData";
inline constexpr std::string_view SHARED_OBJECT_PLAYER_INFO = "munchwallPlayerInfo";
inline constexpr std::string_view SHARED_OBJECT_USERNAME = "munchwallUsername";
inline constexpr std::string_view SHARED_OBJECT_LAST_PLAYED_MAP = "lastPlayedMap";
inline constexpr std::string_view SHARED_OBJECT_LOGGED_OUT_DATA = "loggedOutData";
inline constexpr std::string_view SHARED_OBJECT_SYSTEM_INFO = "systemInfo";
