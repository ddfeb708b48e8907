#pragma once

#include <numbers>
#include <string_view>

/// The font of every text field.
inline constexpr std::string_view PROJECT_FONT = "Arial";

// The size classes of the window, by which menus choose their layout. See ProjectSettings::projectSize.
inline constexpr std::string_view PROJECT_SMALL = "projectSmall";   // The display scale is below 0.75.
inline constexpr std::string_view PROJECT_NORMAL = "projectNormal"; // The display scale is below 1.25.
inline constexpr std::string_view PROJECT_LARGE = "projectLarge";

/// Placement previews, questions and hints pulse between this opacity and 100 percent.
inline constexpr double CONFIRMATION_MIN_FADE = 30;
inline constexpr double CONFIRMATION_FADE_RATE = 4; // Percent per frame.

/// Screens fade along a sine (see Fader). The phase runs from 0 to the target and back, by three intervals a frame: 10
/// frames. Opacity is sin(phase) on the way up and 1 - cos(phase) on the way down.
inline constexpr double GAME_MODE_FADE_TARGET = std::numbers::pi / 2;
inline constexpr double GAME_MODE_FADE_INTERVAL = GAME_MODE_FADE_TARGET / 30;
