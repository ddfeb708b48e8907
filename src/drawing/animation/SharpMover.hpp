#pragma once

#include "drawing/IRedrawable.hpp"
#include "drawing/animation/VectorBitmapMatchMover.hpp"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// A VectorBitmapMatchMover that shows the child's own art, and stays sharp in any window. The picture is drawn once
/// and then comes from the bitmap cache, so the piece must be unchanged from the library.
class SharpMover : public VectorBitmapMatchMover, public IRedrawable {
public:
    SharpMover(std::shared_ptr<Clip> art, std::string_view child, const std::vector<AnimationName>& animations);

    void redraw() override;

private:
    std::shared_ptr<Clip> _art;
    std::string _child;
};
