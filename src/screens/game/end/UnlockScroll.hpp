#pragma once

#include "platform/display/Container.hpp"

#include <span>
#include <string>
#include <vector>

/// A scroll on which the maps that a victory has opened appear one after another, each with its name and its preview.
class UnlockScroll : public Container {
public:
    /// It is hidden until it is opened.
    explicit UnlockScroll(std::span<const std::string> mapNames);

    /// Shows the empty scroll. The first map comes that many frames sooner than the usual two seconds.
    void open(double framesWaited);
    void update(double offset);
    /// Shows the remaining maps at once, without a sound.
    void revealAll();
    bool isAllRevealed() const { return _entries.back()->visible(); }

private:
    std::vector<Container*> _entries;
    double _framesWaited = 0;
};
