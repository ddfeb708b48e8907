#include "Figure.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Files.hpp"
#include "drawing/BitmapDataAssistant.hpp"
#include "platform/painting/VectorPainting.hpp"

#include <pugixml.hpp>

#include <set>

namespace {

constexpr const char* LARGEST = "Tower-Myth-05";

// A thousand requests for the largest clip, beside reading its file once.
void measureObjects() {
    const std::string file = Files::read(Files::resource("art/guardians.svg")).value();
    pugi::xml_document document;
    const double yardstick = bestOf(50, [&] { document.load_buffer(file.data(), file.size()); });

    BrackleLibraryProxy& library = BrackleLibraryProxy::getInstance();
    const double ours = bestOf(50, [&] {
        for (int i = 0; i < 1000; ++i) library.getTower(LARGEST);
    });
    printFigure("art-objects", ours, yardstick, 1);
}

// Pictures of all its frames, beside the bare painting of those that differ, on one core and always on one canvas.
void measurePictures() {
    constexpr double DENSITY = 2.5;
    const auto clip = BrackleLibraryProxy::getInstance().getTower(LARGEST);
    const ClipDefinition& definition = clip->definition();
    const std::set different(definition.pictures.begin(), definition.pictures.end());
    const CairoSurface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 400, 400));
    const CairoCanvas canvas(cairo_create(surface.get()));
    cairo_scale(canvas.get(), DENSITY, DENSITY);
    cairo_set_antialias(canvas.get(), CAIRO_ANTIALIAS_FAST);
    cairo_set_tolerance(canvas.get(), 0.2);
    const double yardstick = bestOf(100, [&] {
        for (const int frame : different) paintDrawing(canvas.get(), *definition.drawing, frame, 1);
    });
    const double ours = bestOf(100, [&] { BitmapDataAssistant::harvestAnimationData(*clip, {.density = DENSITY}); });
    printFigure("art-pictures", ours, yardstick, 0.6);
}

} // namespace

int main(int argc, char** argv) {
    if (isWanted(argc, argv, "art-objects")) measureObjects();
    if (isWanted(argc, argv, "art-pictures")) measurePictures();
}
