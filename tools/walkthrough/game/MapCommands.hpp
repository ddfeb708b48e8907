#pragma once

#include "walkthrough/Command.hpp"

#include <string>

/// The name of the current screen, followed by a slash and the name of its sub-screen when it has one. It is "none"
/// when the game could not start.
std::string currentGameScreen();

/// Goes from the title straight to a map, whether it is unlocked or not. A logged-in player trains the pet.
void openMap(WalkthroughPlayer& player, const std::string& mapId);
/// Waits for the end of the start phase, and skips the tutorial if one follows.
void skipTutorial(WalkthroughPlayer& player);
/// Plays the open map to its end phase by the plan of this name in tests/plans/, through taps.
void playPlanByTaps(WalkthroughPlayer& player, const std::string& planName);

/// The lines that open and play a map.
WalkthroughCommands mapCommands();
