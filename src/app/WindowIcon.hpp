#pragma once

#include "platform/painting/Bitmap.hpp"

/// Draws what stands for the game in the task bar: the full bowl that the monsters are after.
Picture drawWindowIcon();
