#pragma once

#include "drawing/ArtDisplay.hpp"
#include "platform/display/Clip.hpp"
#include "platform/display/Container.hpp"

#include <functional>
#include <memory>

/// Adds a piece that is stretched to fill the area.
ArtDisplay& addStretchedArt(Container& parent, std::shared_ptr<Clip> piece, const Rect& area);

/// Adds a thin line that runs to the right from its start.
void addRule(Container& parent, Point start, double width);

/// Adds a veil, and calls the action when a tap falls on it and not on what is added later.
Listening addTappableVeil(Container& parent, std::function<void()> action);
