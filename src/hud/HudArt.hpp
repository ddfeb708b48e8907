#pragma once

#include "drawing/ArtDisplay.hpp"
#include "platform/display/Clip.hpp"

#include <functional>
#include <memory>
#include <string_view>

/// Gives a picture at the present drawing scale. It is called again when the window has changed its size.
using PictureSource = std::function<Picture()>;

/// The first frame of a piece of art, enlarged by the factor. It is drawn once and then comes from the cache.
Picture pictureOf(const std::shared_ptr<Clip>& art, double factor = 1);
/// Gives what pictureOf() gives.
PictureSource stillOf(std::shared_ptr<Clip> art, double factor = 1);

/// Adds a picture that stays sharp when the window changes its size.
ArtDisplay& addArt(Container& to, PictureSource source, Point place = {});
ArtDisplay& addArt(Container& to, std::shared_ptr<Clip> art, Point place = {});

/// Adds a frame of an animation. The caller replaces it when the window changes its size.
BitmapDisplay& addPicture(Container& to, Picture picture, Point place = {});

/// The named child of a clip alone, as a VectorBitmapMatchMover shows it. It is drawn once and then comes from the
/// cache.
Picture partOf(Clip& art, std::string_view child);
