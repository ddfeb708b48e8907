#pragma once

#include "platform/display/Container.hpp"

/// Rows of whole tiles with faint triangles: as many as an area holds. Who wants the area full stretches them.
class TrianglePatternDisplay : public Container {
public:
    TrianglePatternDisplay(int width, int height) { resize(width, height); }
    void resize(int width, int height);
};
