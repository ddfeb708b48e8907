#pragma once

#include "drawing/Frames.hpp"
#include "platform/display/Clip.hpp"
#include "platform/painting/Draw.hpp"

#include <memory>
#include <span>
#include <string>
#include <vector>

/// The pictures of one piece of art, always as sharp as the window is now. They are drawn when they are first asked
/// for, and again after the window has changed its size.
class Sheet {
public:
    /// The factor enlarges the art. With the name of a part, the sheet is one picture of that child of the clip.
    explicit Sheet(std::shared_ptr<Clip> clip, double factor = 1, std::string part = {});

    /// The size in units, which no window changes.
    double width() const { return _size.x; }
    double height() const { return _size.y; }

    int frameCount() const;
    /// The index of a labelled frame. A label that the art lacks gives 0.
    int indexOf(std::string_view label) const;
    /// The number of frames from a label up to the next one, or to the end.
    int lengthOf(std::string_view label) const;

    /// Indexes count from 0. Past the end, the last picture is held.
    const Picture& picture(int index) const;

    /// Whether the pictures exist at the density of the window.
    bool isDrawn() const;
    /// Draws several sheets at once, on all cores.
    static void draw(std::span<const Sheet* const> sheets);

private:
    std::vector<Snapshot> snapshots() const;

    std::shared_ptr<Clip> _clip;
    double _factor;
    std::string _part;
    Point _size;
    mutable Frames _frames;
};

using SharedSheet = std::shared_ptr<const Sheet>;
