#pragma once

#include "platform/painting/Bitmap.hpp"

#include <string_view>

class Map;

// Each of these pictures is 640 by 480 units times the factor, and as sharp as the window is now.

/// The ground of a world. It is kept in the bitmap cache.
Picture drawMapBackground(std::string_view tileset, double factor);
/// The roads, scenery, doors and bowl of a map on a transparent ground, to be laid over its world's background.
Picture drawMapPreview(const Map& map, double factor);
/// The background and the preview in one picture.
Picture drawWholeMap(const Map& map, double factor);
