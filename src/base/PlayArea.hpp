#pragma once

#include <algorithm>

/// The size of the play area in units. It lies in the middle of every window, as large as the window allows.
inline constexpr int PLAY_WIDTH = 640, PLAY_HEIGHT = 480;
/// Neither the stage nor art gets more pixels than this, however large the window is.
inline constexpr double MAX_PIXELS_PER_UNIT = 2.5;

/// How many pixels make a unit in a window, or a stage, of that size.
constexpr double pixelsPerUnit(double pixelWidth, double pixelHeight) {
    return std::min(pixelWidth / PLAY_WIDTH, pixelHeight / PLAY_HEIGHT);
}

/// How many pixels make a unit in the present window. It is 1 until the application's root has set it.
double displayScale();
/// Ignores a value that is not above 0.
void setDisplayScale(double pixelsPerUnit);
/// The density that art is drawn with: the display scale, up to MAX_PIXELS_PER_UNIT.
double drawingScale();
