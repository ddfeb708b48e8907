#pragma once

#include <numbers>
#include <string_view>

/// The font of every text field.
inline constexpr std::string_view PROJECT_FONT = "Arial";

/// Size classes of the window, by which menus choose their layout: see ProjectSettings::projectSize.
inline constexpr std::string_view PROJECT_SMALL = "projectSmall";   // Below three quarters of 640 by 480.
inline constexpr std::string_view PROJECT_NORMAL = "projectNormal"; // Below five quarters.
inline constexpr std::string_view PROJECT_LARGE = "projectLarge";

/// Previews of placing, questions and hints pulse between this opacity and 100 percent.
inline constexpr double CONFIRMATION_MIN_FADE = 30;
inline constexpr double CONFIRMATION_FADE_RATE = 4; // Percent a frame.

/// Screens fade along a sine (see Fader). The phase runs from 0 to the target and back, by three intervals a frame: 10
/// frames. Opacity is sin(phase) on the way up and 1 - cos(phase) on the way down.
inline constexpr double GAME_MODE_FADE_TARGET = std::numbers::pi / 2;
inline constexpr double GAME_MODE_FADE_INTERVAL = GAME_MODE_FADE_TARGET / 30;
