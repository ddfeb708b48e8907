#pragma once

#include "platform/painting/Bitmap.hpp"

#include <vector>

/// The pictures of an animation, with frame 1 at index 0. Copies are cheap, because they share the pictures. A still
/// picture is an animation of one frame.
class Frames {
public:
    Frames() : Frames(std::vector<Picture> {}) {}
    Frames(std::vector<Picture> pictures)
        : _pictures(std::make_shared<const std::vector<Picture>>(std::move(pictures))) {}
    Frames(Picture picture) : Frames(std::vector {std::move(picture)}) {}

    const Picture& operator[](int index) const { return _pictures->at(static_cast<std::size_t>(index)); }
    int count() const { return static_cast<int>(_pictures->size()); }
    auto begin() const { return _pictures->begin(); }
    auto end() const { return _pictures->end(); }

private:
    std::shared_ptr<const std::vector<Picture>> _pictures;
};
