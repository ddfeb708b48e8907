#pragma once

#include <string_view>

// The categories of the bitmap cache.
inline constexpr std::string_view CACHE_EFFECTS = "effects";
inline constexpr std::string_view CACHE_ENEMIES = "enemies";
inline constexpr std::string_view CACHE_MAPS = "maps";              // Tiles, paths and previews.
inline constexpr std::string_view CACHE_PETS = "pets";              // Pets and eggs.
inline constexpr std::string_view CACHE_TOWER_ICONS = "towerIcons"; // Icons of guardians, schools and pets.
inline constexpr std::string_view CACHE_TOWERS = "towers";          // Guardians and their shots.
inline constexpr std::string_view CACHE_UI = "ui";
inline constexpr std::string_view CACHE_CROWN_STORE = "crownStore";
inline constexpr std::string_view CACHE_CATEGORIES[] = {
    CACHE_EFFECTS, CACHE_ENEMIES, CACHE_MAPS, CACHE_PETS, CACHE_TOWER_ICONS, CACHE_TOWERS, CACHE_UI, CACHE_CROWN_STORE,
};
