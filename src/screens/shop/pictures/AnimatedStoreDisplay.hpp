#pragma once

#include "base/Xml.hpp"
#include "drawing/animation/MatchMoverAnimationInfo.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Clip.hpp"

#include <map>
#include <memory>
#include <string>
#include <vector>

/// A guardian's demo: the named children of a downloaded clip, drawn once and then placed frame by frame as an
/// animation file says. docs/packages.md describes both files. The objects that show are its children, by their names.
class AnimatedStoreDisplay final : public Container {
public:
    /// Shows frame 1.
    AnimatedStoreDisplay(const Clip& clip, const XmlNode& animation);

    /// Frame 1 follows the last frame.
    void update(double offset);

    /// The clip's area, whatever the frame shows.
    Rect ownBounds() const override { return _area; }

private:
    void readFrames(const Clip& clip, const XmlNode& animation);

    Rect _area;
    /// The placements of each frame, with the lowest layer first.
    std::vector<std::vector<MatchMoverAnimationInfo>> _frames;
    std::map<std::string, std::shared_ptr<BitmapDisplay>> _objects;
    double _position = 0;
};
