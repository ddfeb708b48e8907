#include "platform/display/Stage.hpp"

#include "base/Numbers.hpp"
#include "base/PlayArea.hpp"

#include <algorithm>

Stage::Stage(int pixelWidth, int pixelHeight)
    : _pixelWidth(std::max(pixelWidth, 0)), _pixelHeight(std::max(pixelHeight, 0)) {}

void Stage::resize(int pixelWidth, int pixelHeight) {
    pixelWidth = std::max(pixelWidth, 0);
    pixelHeight = std::max(pixelHeight, 0);
    if (pixelWidth == _pixelWidth && pixelHeight == _pixelHeight) return;
    _pixelWidth = pixelWidth;
    _pixelHeight = pixelHeight;
    noteChange();
    send(EventType::RESIZE);
}

void Stage::setFrameRate(double framesPerSecond) {
    _frameRate = std::max(framesPerSecond, 1.);
}

Point Stage::corner() const {
    // Halved downwards, as the layout of the whole game is: an odd margin has its larger half on the left and above.
    return {
        static_cast<double>(halved(PLAY_WIDTH - _pixelWidth)), static_cast<double>(halved(PLAY_HEIGHT - _pixelHeight))};
}
