#pragma once

#include "platform/display/Container.hpp"

#include <cstddef>
#include <span>
#include <string>
#include <vector>

/// A scroll on which the maps that a victory has opened appear one after another, each with its name and its preview.
class UnlockScroll : public Container {
public:
    /// Draws the art for so many maps into the cache. That takes longer than a frame, so do it before play.
    static void drawAhead(std::size_t mapCount);

    /// The scroll is empty at first. The first map comes that many frames sooner than the usual two seconds.
    UnlockScroll(std::span<const std::string> mapNames, double framesWaited);

    void update(double offset);
    /// Shows the remaining maps at once, without a sound.
    void revealAll();
    bool isAllRevealed() const { return _entries.back()->visible(); }

private:
    std::vector<Container*> _entries;
    double _framesWaited;
};
