#pragma once

#include "drawing/Frames.hpp"

#include <functional>
#include <string_view>

/// Returns the frames that the bitmap cache has under this key. When they are missing, or were drawn for a window of
/// another size, they are drawn and replace what was there. `draw` must draw at the drawing scale.
Frames sharpFromCache(std::string_view category, std::string_view key, const std::function<Frames()>& draw);
