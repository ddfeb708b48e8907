#pragma once

#include "platform/painting/Bitmap.hpp"
#include "world/School.hpp"

#include <cstdint>
#include <string>

// What the tile menus draw themselves. Each picture is drawn once and then comes from the cache.

/// Whether letters have a dark rim, which light ones need on a light ground.
enum class Rim { No, Yes };

/// A short text in the bold letters of prices and gains.
Picture menuText(const std::string& text, double size, std::uint32_t rgb, Rim rim = Rim::No);

/// The sign of a school on a white disc.
Picture buyIcon(School school);

inline constexpr int SMALL_STAT_BAR = 165;
inline constexpr int LARGE_STAT_BAR = 231;

/// The rounded bar behind what an entry has to say.
Picture statBar(int width);
