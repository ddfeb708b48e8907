#pragma once

#include "drawing/ArtDisplay.hpp"
#include "platform/display/Clip.hpp"
#include "platform/display/Container.hpp"

#include <memory>

/// Adds a piece of the library that many cards or offers show. It is drawn once for all of them.
ArtDisplay& addSharedArt(Container& parent, std::shared_ptr<Clip> piece, double factor = 1);

/// Adds a piece that is stretched to fill the area.
ArtDisplay& addStretchedArt(Container& parent, std::shared_ptr<Clip> piece, const Rect& area);

/// Centres the object in the area, and makes it smaller when it does not fit.
void fitInto(DisplayObject& object, const Rect& area);
