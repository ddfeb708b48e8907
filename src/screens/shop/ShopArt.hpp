#pragma once

#include "drawing/ArtDisplay.hpp"
#include "platform/display/Clip.hpp"
#include "platform/display/Container.hpp"

#include <functional>
#include <memory>

/// Shows a piece of the library that many cards or offers have. It is drawn once for all of them.
std::shared_ptr<ArtDisplay> makeSharedArt(std::shared_ptr<Clip> piece, double factor = 1);
ArtDisplay& addSharedArt(Container& parent, std::shared_ptr<Clip> piece, double factor = 1);

/// Adds a piece that is stretched to fill the area.
ArtDisplay& addStretchedArt(Container& parent, std::shared_ptr<Clip> piece, const Rect& area);

/// Adds a thin line that runs to the right from its start.
void addRule(Container& parent, Point start, double width);

/// Adds a veil, and calls the action when a tap falls on it and not on what is added later.
Listening addTappableVeil(Container& parent, std::function<void()> action);

/// Centres the object in the area, and makes it smaller when it does not fit.
void scaleInto(DisplayObject& object, const Rect& area);
