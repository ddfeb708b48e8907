#pragma once

#include <string_view>

// The types of messages that the game writes to the service's log.
inline constexpr std::string_view LOG_PET_ART_LOAD_ERROR = "PET_ART_LOAD_ERROR";
inline constexpr std::string_view LOG_PET_ART_INIT_ERROR = "PET_ART_INIT_ERROR";
inline constexpr std::string_view LOG_SNACK_ART_NOT_FOUND = "SNACK_ART_NOT_FOUND";
inline constexpr std::string_view LOG_DLC_ART_NOT_DOWNLOADED = "DLC_ART_NOT_DOWNLOADED";
inline constexpr std::string_view LOG_CROWN_STORE_MISSING_CATEGORY = "CROWN_STORE_MISSING_CATEGORY";
inline constexpr std::string_view LOG_MAP_UPGRADE_PRODUCT_MISSING = "MAP_UPGRADE_PRODUCT_MISSING";

// How a game on a map ended.
inline constexpr std::string_view PLAY_RESULT_GOLD = "GOLD";
inline constexpr std::string_view PLAY_RESULT_SILVER = "SILVER";
inline constexpr std::string_view PLAY_RESULT_BRONZE = "BRONZE";
inline constexpr std::string_view PLAY_RESULT_CONSOLATION = "CONSOLATION";
inline constexpr std::string_view PLAY_RESULT_LOSS = "LOSS";
inline constexpr std::string_view PLAY_RESULT_RESET = "RESET"; // The player left or restarted the map.

// Pets that stand in for a player without one.
inline constexpr int DEFAULT_PET_BALANCE = 1;
inline constexpr int DEFAULT_PET_DEATH = 2;
inline constexpr int DEFAULT_PET_FIRE = 3;
inline constexpr int DEFAULT_PET_ICE = 4;
inline constexpr int DEFAULT_PET_LIFE = 5;
inline constexpr int DEFAULT_PET_MYTH = 6;
inline constexpr int DEFAULT_PET_STORM = 7;

/// Scores that were made without a pet are stored under this id.
inline constexpr std::string_view NO_PETS_SCORE_ID = "noPets";
/// The user name of a player who is not logged in, or whose name the service has not told.
inline constexpr std::string_view DEFAULT_USER_NAME = "def";

/// Whether this name tells one user from another.
constexpr bool isKnownUser(std::string_view userName) {
    return !userName.empty() && userName != DEFAULT_USER_NAME;
}
