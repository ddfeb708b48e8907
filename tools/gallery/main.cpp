// Shows art, fonts and widgets, in a window or as pictures. docs/gallery.md is the manual.
#include "base/Numbers.hpp"
#include "gallery/Gallery.hpp"
#include "gallery/pages/Pages.hpp"
#include "platform/device/Device.hpp"
#include "platform/painting/Draw.hpp"
#include "settings/ProjectSettings.hpp"

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

static const char* const USAGE = R"(gallery [PAGE]                  opens a window
gallery PAGE FILE.png [DENSITY] saves a whole page, with so many pixels for a unit
)";

static void show(std::string_view page) {
    Device device({.title = "Gallery"});
    Gallery::start(device.stage(), page);
    device.run();
}

static void save(std::string_view name, const char* file, double density) {
    // The quiet device opens before anything is drawn, and run() is not called on it: the picture
    // is drawn once and the program goes on.
    Device device(Device::quiet());
    Gallery::start(device.stage(), name);
    // This comes before fill(), so that what the page draws while it is filled can go by the
    // chosen density.
    ProjectSettings::getInstance().setProjectScale(density);

    Container sheet;
    // The paper is added first and so lies under the page. It is a single pixel, stretched below;
    // its height has to wait until fill() has shown how far down the page reaches.
    auto& paper = sheet.add<BitmapDisplay>(std::make_shared<Bitmap>(1, 1, 1, GalleryPage::PAPER));
    auto& page = sheet.add<GalleryPage>(name, nullptr);
    findPage(name).fill(page);
    paper.setWidth(GalleryPage::WIDTH);
    paper.setHeight(page.ownBounds().bottom() + 16);
    if (!draw(sheet, {.density = density})->writePng(file))
        throw std::runtime_error(std::string(file) + " cannot be written");
}

int main(int argc, char** argv) {
    // "gallery fonts out.png 3" gives an argc of 4 and a density of 3; with fewer arguments it is
    // 2.
    const double density = argc == 4 ? parseReal(argv[3]) : 2;
    // The test is put as !(density > 0) so that it turns away NaN as well as zero and negative
    // numbers.
    if (argc > 4 || !(density > 0)) return std::fputs(USAGE, stderr), EXIT_FAILURE;
    try {
        const std::string_view page = argc > 1 ? argv[1] : allPages().front().name;
        if (argc > 2) {
            save(page, argv[2], density);
        } else {
            show(page);
        }
        return EXIT_SUCCESS;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return EXIT_FAILURE;
    }
}
