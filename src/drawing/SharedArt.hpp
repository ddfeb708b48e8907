#pragma once

#include "drawing/ArtDisplay.hpp"
#include "platform/display/Clip.hpp"

#include <functional>
#include <memory>

// These are for art that is shown often or in many places. It is drawn once and then comes from the bitmap cache, under
// the name of the piece, so the piece must be unchanged from the library.

/// Gives a picture at the present drawing scale. It is called again when the window has changed its size.
using PictureSource = std::function<Picture()>;

/// The first frame of a piece of art, enlarged by the factor.
Picture pictureOf(const std::shared_ptr<Clip>& art, double factor = 1);
/// Makes a source that gives the first frame of a piece of art, enlarged by the factor.
PictureSource stillOf(std::shared_ptr<Clip> art, double factor = 1);

/// Adds a picture that stays sharp when the window changes its size.
ArtDisplay& addArt(Container& to, PictureSource source, Point place = {});
ArtDisplay& addArt(Container& to, std::shared_ptr<Clip> art, Point place = {});
