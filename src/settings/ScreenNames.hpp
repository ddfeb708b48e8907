#pragma once

#include <string_view>

// Names under which screens are registered with the GameStateManager and call each other.
inline constexpr std::string_view LOGO_STATE = "logoState";              // The first screen.
inline constexpr std::string_view LOGO_SECOND_STATE = "logoSecondState"; // The game loads behind this one.
inline constexpr std::string_view TITLE_STATE = "titleState";
inline constexpr std::string_view MAP_SELECTION_STATE = "mapSelectionState";
inline constexpr std::string_view GAME_STATE = "gameState";
inline constexpr std::string_view REWARD_STATE = "rewardState";
inline constexpr std::string_view ERROR_STATE = "errorState";
inline constexpr std::string_view LOGIN_STATE = "loginState";
inline constexpr std::string_view BUY_SNACKS_STATE = "buySnacks";
inline constexpr std::string_view BUY_ENERGY_STATE = "buyEnergy";
inline constexpr std::string_view BUY_POWER_UP_STATE = "buyPowerUp";
inline constexpr std::string_view BUY_CROWNS_STATE = "buyCrowns"; // No screen has this name.
inline constexpr std::string_view SELECT_PLAYER_STATE = "selectPlayer";
inline constexpr std::string_view SELECT_PET_STATE = "selectPet";
inline constexpr std::string_view CHOOSE_SNACK_STATE = "chooseSnack";
inline constexpr std::string_view REVEAL_SNACK_PACK_STATE = "revealSnackPack";
inline constexpr std::string_view SHOP_STATE = "shopState";
inline constexpr std::string_view HELP_STATE = "helpState";
inline constexpr std::string_view HELP_LOGIN_STATE = "helpLoginState"; // Explains what a login is good for.

// What the title screen shows first. "First time": nobody has ever logged in on this device.
inline constexpr std::string_view TITLE_STATE_LOGGED_IN = "titleLoggedInState";
inline constexpr std::string_view TITLE_STATE_LOGGED_OUT = "titleLoggedOutState";
inline constexpr std::string_view TITLE_STATE_LOGGED_OUT_FIRST_TIME = "titleLoggedOutFirstTimeState";
inline constexpr std::string_view TITLE_STATE_NO_CONNECTION = "titleNoConnectionState";
inline constexpr std::string_view TITLE_STATE_RESTORE_LOGIN = "titleRestoreLoginState";

// The phases of a game on one map.
inline constexpr std::string_view GAME_STATE_INIT = "gameInitState";
inline constexpr std::string_view GAME_STATE_TUTORIAL = "gameTutorialState";
inline constexpr std::string_view GAME_STATE_CHOOSE_PET = "gameChoosePetState";
inline constexpr std::string_view GAME_STATE_PET_PLACEMENT = "gamePetPlacementState";
inline constexpr std::string_view GAME_STATE_PLANNING = "gamePetPlanning"; // This name has no "State".
inline constexpr std::string_view GAME_STATE_PLAY = "gamePlayState";
inline constexpr std::string_view GAME_STATE_GAME_END = "gameEndState";
inline constexpr std::string_view GAME_STATE_RESTART = "gameRestartState";
inline constexpr std::string_view GAME_STATE_PAUSE = "gamePauseState"; // No phase has this name.

// The parts of the reward screen.
inline constexpr std::string_view REWARD_STATE_CHECK_CONNECTION = "rewardStateCheckConnection";
inline constexpr std::string_view REWARD_STATE_LOGIN = "rewardStateLogin";
inline constexpr std::string_view REWARD_STATE_PRIZE = "rewardStatePrize";
inline constexpr std::string_view REWARD_STATE_TRAINING = "rewardStateTraining";

// Tabs of the help.
inline constexpr std::string_view HELP_GAME_PLAY = "helpGamePlay"; // The first tab.
inline constexpr std::string_view HELP_TIPS = "helpTips";
inline constexpr std::string_view HELP_TOWERS = "helpGuardians";
inline constexpr std::string_view HELP_POWER_UPS = "helpPowerUps";

// What the tutorial teaches.
inline constexpr std::string_view TUTORIAL_INTRODUCTION = "tutorialIntroduction";
inline constexpr std::string_view TUTORIAL_POWER_UPS = "tutorialPowerUps";
