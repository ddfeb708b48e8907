#pragma once

#include "platform/display/Container.hpp"

/// Fills an area with as many whole tiles of faint triangles as fit. Stretch it to cover the area exactly.
class TrianglePatternDisplay : public Container {
public:
    TrianglePatternDisplay(int width, int height) { resize(width, height); }
    void resize(int width, int height);
};
