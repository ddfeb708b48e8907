#pragma once

#include "drawing/Frames.hpp"
#include "platform/display/Container.hpp"
#include "platform/text/TextField.hpp"

#include <functional>

class Clip;

/// Draws the art at the current drawing scale.
Picture drawSharp(const DisplayObject& art);

/// Returns the frames from the bitmap cache, and draws them only when they are missing or were drawn at another scale.
/// The same name must always mean the same picture.
Frames drawOnce(std::string name, const std::function<Frames()>& draw);
/// Caches all frames under the clip's name, so the clip must be unchanged from the library.
Frames drawOnce(Clip& clip, double factor = 1);

// Panels and labels are put together of pieces and then drawn as one picture.

/// Adds a piece that fills an area. With a negative width or height it is mirrored and lies left of or above its place.
void addStretched(Container& to, std::shared_ptr<DisplayObject> piece, const Rect& area);

/// The art of a label: two ends, and a middle that is stretched to fit the text.
struct LabelArt {
    std::shared_ptr<Clip> left, middle, right; // The right end is drawn mirrored.

    /// The distance from each side of the label to the text.
    double margin;
    /// How far the text stands above the vertical centre.
    double lift = 0;
};
Picture drawLabel(const LabelArt& art, std::string_view text, const TextFormat& format);
