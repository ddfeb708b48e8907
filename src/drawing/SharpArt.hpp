#pragma once

#include "drawing/Frames.hpp"
#include "platform/display/Container.hpp"
#include "platform/text/TextField.hpp"

#include <functional>

class Clip;

/// A picture with as many pixels as the screen has now.
Picture drawSharp(const DisplayObject& art);

/// What is always drawn alike is drawn once and shared by all who show it. It stays in the bitmap cache under a name.
Frames drawOnce(std::string name, const std::function<Frames()>& draw);
Frames drawOnce(Clip& clip, double factor = 1); // All frames of a piece just as the library hands it out.

// Panels and labels are put together of pieces and then drawn as one picture.

/// Adds a piece that fills an area. With a negative width or height it is mirrored and lies left of or above its place.
void addStretched(Container& to, std::shared_ptr<DisplayObject> piece, const Rect& area);

/// Words between two ends, on a middle that is as long as they are. They begin a margin away from either side.
struct LabelArt {
    std::shared_ptr<Clip> left, middle, right; // The right one is mirrored.
    double margin;
    double lift = 0; // How far the words stand above the middle.
};
Picture drawLabel(const LabelArt& art, std::string_view text, const TextFormat& format);
