#pragma once

#include "platform/painting/Bitmap.hpp"
#include "player/records/SnackData.hpp"

#include <map>
#include <string>

/// The pictures of snacks for one row of cards. Each is looked up and drawn once for a drawing scale.
class SnackPictures {
public:
    /// Larger art is shrunk to this box. Smaller art keeps its size.
    static constexpr double MAX_WIDTH = 110;
    static constexpr double MAX_HEIGHT = 90;

    /// Gives the generic picture while the snacks' package is not loaded, and for a snack that it lacks.
    Picture pictureOf(const SnackData& snack);

private:
    std::map<std::string, Picture> _byTemplateId;
};
