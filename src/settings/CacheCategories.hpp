#pragma once

#include <string_view>

/// What the bitmap cache keeps apart.
inline constexpr std::string_view CACHE_EFFECTS = "effects";
inline constexpr std::string_view CACHE_ENEMIES = "enemies";
inline constexpr std::string_view CACHE_MAPS = "maps";              // Tiles, paths and previews.
inline constexpr std::string_view CACHE_PETS = "pets";              // Also eggs.
inline constexpr std::string_view CACHE_TOWER_ICONS = "towerIcons"; // Also icons of schools and pets.
inline constexpr std::string_view CACHE_TOWERS = "towers";          // Also their shots.
inline constexpr std::string_view CACHE_UI = "ui";
inline constexpr std::string_view CACHE_CROWN_STORE = "crownStore";
inline constexpr std::string_view CACHE_CATEGORIES[] = {
    CACHE_EFFECTS, CACHE_ENEMIES, CACHE_MAPS, CACHE_PETS, CACHE_TOWER_ICONS, CACHE_TOWERS, CACHE_UI, CACHE_CROWN_STORE,
};
