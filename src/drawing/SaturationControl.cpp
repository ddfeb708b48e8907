/*
 * Fills the filter with a matrix of four rows by five that mixes each colour with the pixel's grey
 * and keeps alpha as it is.
 */
#include "drawing/SaturationControl.hpp"

#include <array>

void SaturationControl::setSaturation(double level) {
    constexpr std::array BRIGHTNESS {0.309, 0.609, 0.082, 0., 0.}; // What red, green and blue give to a pixel's grey.
    _saturation = level;
    _filter.colorMatrix.clear();
    // At level 0.5 the red row becomes 0.6545, 0.3045, 0.041, 0, 0.
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < BRIGHTNESS.size(); ++column)
            _filter.colorMatrix.push_back((1 - level) * BRIGHTNESS[column] + (row == column ? level : 0));
    _filter.colorMatrix.insert(_filter.colorMatrix.end(), {0, 0, 0, 1, 0});
}
