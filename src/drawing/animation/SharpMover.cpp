/*
 * Starts the base class with an empty picture, then fills it from the cache at once and again at
 * each redraw().
 */
#include "drawing/animation/SharpMover.hpp"

#include "drawing/SharpArt.hpp"
#include "platform/display/Clip.hpp"

#include <utility>

SharpMover::SharpMover(std::shared_ptr<Clip> art, std::string_view child, const std::vector<AnimationName>& animations)
    : VectorBitmapMatchMover(*art, child, {}, animations, Picture {}), _art(std::move(art)), _child(child) {
    SharpMover::redraw();
}

void SharpMover::redraw() {
    const auto drawChild = [this] {
        // The picture shows the child in the clip's last frame, so any label serves; the list just
        // must not be empty.
        const std::vector<AnimationName> anyAnimation {{_art->definition().labels.front().name}};
        return VectorBitmapMatchMover(*_art, _child, {}, anyAnimation).bitmapData();
    };
    setBitmapData(drawOnce(_art->definition().name + ' ' + _child, drawChild)[0]);
}
