/*
 * Times the art library for one large clip: a thousand lookups by name in a row, and harvesting
 * the animation data of that clip at a density of 2.5. Each figure keeps its best run and is
 * printed beside a goal in milliseconds. The command line chooses between them.
 */
#include "Figure.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/BitmapDataAssistant.hpp"

namespace {

constexpr const char* LARGEST = "Tower-Myth-05";

// A thousand requests for the largest clip.
void measureObjects() {
    BrackleLibraryProxy& library = artLibrary();
    const double ours = bestOf(50, [&] {
        for (int i = 0; i < 1000; ++i) library.getTower(LARGEST);
    });
    printFigure("art-objects", ours, 1, "one thread");
}

// Pictures of all its frames.
void measurePictures() {
    constexpr double DENSITY = 2.5;
    const auto clip = artLibrary().getTower(LARGEST);
    const double ours = bestOf(100, [&] { BitmapDataAssistant::harvestAnimationData(*clip, {.density = DENSITY}); });
    printFigure("art-pictures", ours, 10, "all cores");
}

} // namespace

int main(int argc, char** argv) {
    if (isWanted(argc, argv, "art-objects")) measureObjects();
    if (isWanted(argc, argv, "art-pictures")) measurePictures();
}
