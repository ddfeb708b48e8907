#pragma once

#include <string_view>

/// The names of the sounds that menus make.
inline constexpr std::string_view SOUND_CLICK = "uiMainClick";
inline constexpr std::string_view SOUND_SMALL_CLICK = "locationAccept";
inline constexpr std::string_view SOUND_HOVER = "uiMainHover";
inline constexpr std::string_view NO_SOUND = "";

/// Plays the sound effect of that name once. An empty name plays nothing.
void playSound(std::string_view name);
