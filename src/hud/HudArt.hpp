#pragma once

#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Clip.hpp"

#include <memory>

/// The first frame of a piece of art, enlarged by the factor. It is drawn once and then comes from the cache.
Picture pictureOf(const std::shared_ptr<Clip>& art, double factor = 1);

/// Adds a piece of art that stays sharp when the window changes its size.
BitmapDisplay& addArt(Container& to, std::shared_ptr<Clip> art, Point place = {});

/// Adds a picture to a container, at a place.
BitmapDisplay& addPicture(Container& to, Picture picture, Point place = {});
