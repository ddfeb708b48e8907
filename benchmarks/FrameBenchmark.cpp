/*
 * Measures painting: a scene of moving figures beside a bare cairo loop, the same kind of scene
 * beside SDL's sprite test, and a device loop with a window, both busy and idle. Scene owns the
 * movement, and the painters read the positions from its container, so move() must come before a
 * paint for the picture to change. BareLoop copies the bitmaps once and then follows the same
 * positions. The last two measurements use Play, which counts processor time or page faults
 * instead of real time.
 */
#include "Figure.hpp"

#include "platform/device/Device.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Shape.hpp"
#include "platform/painting/Draw.hpp"
#include "platform/painting/StagePainter.hpp"
#include "platform/text/TextField.hpp"

#include <cairo.h>
#include <sys/resource.h>

#include <cmath>
#include <cstdlib>
#include <ctime>
#include <memory>
#include <string>
#include <vector>

namespace {

constexpr double DENSITY = 2.5;

/// A full map: a background and figures that walk over it.
class Scene {
public:
    Scene(Stage& stage, int figures, int smallest, int largest, double zoom = 1) // Sides of the figures in units.
        : _screen(stage.add<Container>()), _figures(figures) {
        _screen.setPosition(stage.corner().x, stage.corner().y);
        // The scene is 480 units high. At 1200 pixels and a zoom of 1 the scale is 2.5, the same
        // as DENSITY, so pictures need no resampling. At 1140 pixels it is 2.375, and they do.
        _screen.setScale(stage.pixelHeight() / 480. * zoom);
        Shape ground;
        ground.addRectangle({0, 0, 640, 480}, Paint::down({0, 0, 640, 480}, {{0, 0x9DD15E}, {1, 0x4F8A3A}}));
        _screen.add<BitmapDisplay>(draw(ground, {.density = DENSITY}));
        for (int i = 0; i < figures; ++i) {
            // The sides run through the whole range and start again: 20 to 60 gives 41 sides, so
            // figures 0 and 41 are both 20 units wide. The largest must not be below the smallest.
            const double size = smallest + i % (largest - smallest + 1);
            Shape figure;
            figure.addEllipse({1, 1, size - 2, size - 2}, Paint::flat(0x3B2340));
            figure.addEllipse({3, 3, size - 6, size - 6}, Paint::flat(0xE2512F));
            _screen.add<BitmapDisplay>(draw(figure, {.density = DENSITY, .canvasWidth = size, .canvasHeight = size}));
        }
        move();
    }

    // A place follows from the child's index and the frame count alone, so the movement is the
    // same in each run. The remainders keep x below 590 and y below 430.
    void move() {
        ++_frame;
        // The figures are the last children. This leaves the background in place when it is child
        // 0, and still moves all figures once it has been removed.
        for (int i = _screen.childCount() - _figures; i < _screen.childCount(); ++i)
            _screen.childAt(i)->setPosition(
                std::fmod(i * 37.7 + _frame * 1.3, 590), std::fmod(i * 23.3 + _frame * 0.7, 430));
    }

    Container& screen() const { return _screen; }

private:
    Container& _screen;
    int _figures;
    int _frame = 0;
};

/// The same pictures at the same places, painted on one core with nothing around them.
class BareLoop {
public:
    // Build this when the scene is complete: paint() finds a picture by the index of its child, so
    // children must not be added or reordered later. A child that is not a BitmapDisplay makes the
    // cast throw.
    BareLoop(const Scene& scene, const Stage& stage)
        : _screen(scene.screen()), _scale(_screen.scaleX() / DENSITY),
          _to(cairo_create(cairo_image_surface_create(CAIRO_FORMAT_RGB24, stage.pixelWidth(), stage.pixelHeight()))) {
        for (int i = 0; i < _screen.childCount(); ++i)
            _pictures.push_back(copy(*dynamic_cast<BitmapDisplay&>(*_screen.childAt(i)).bitmap()));
    }

    void paint() {
        for (int i = 0; i < _screen.childCount(); ++i) {
            const DisplayObject& object = *_screen.childAt(i);
            // The context keeps its matrix between pictures, so without this the translations and
            // scales would pile up.
            cairo_identity_matrix(_to);
            // Places are rounded to whole pixels. At a scale of 1 each pixel of the picture then
            // meets exactly one pixel of the surface.
            cairo_translate(_to, std::round(object.x() * _screen.scaleX()), std::round(object.y() * _screen.scaleX()));
            cairo_scale(_to, _scale, _scale);
            cairo_set_source_surface(_to, _pictures[static_cast<std::size_t>(i)], 0, 0);
            // The filter belongs to the source pattern, and setting a surface makes a new one, so
            // it has to be set again for each picture.
            cairo_pattern_set_filter(cairo_get_source(_to), CAIRO_FILTER_BILINEAR);
            cairo_paint(_to);
        }
    }

private:
    static cairo_surface_t* copy(const Bitmap& bitmap) {
        const int width = bitmap.pixelWidth(), height = bitmap.pixelHeight();
        cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
        // One pointer can run through all rows, because an ARGB32 row takes four bytes a pixel and
        // has no padding.
        auto* pixel = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface));
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const std::uint32_t argb = bitmap.pixel(x, y), alpha = argb >> 24;
                // Cairo wants colours already multiplied by alpha. A channel of 200 with an alpha
                // of 128 becomes 200 * 128 / 255 = 100, and is then shifted back to its place.
                const auto part = [&](int shift) { return (argb >> shift & 255) * alpha / 255 << shift; };
                *pixel++ = alpha << 24 | part(16) | part(8) | part(0);
            }
        // Cairo has to be told that the pixels were written without it.
        cairo_surface_mark_dirty(surface);
        return surface;
    }

    const Container& _screen;
    // Computed from _screen, so it must stay declared after it.
    double _scale;
    cairo_t* _to;
    std::vector<cairo_surface_t*> _pictures; // Kept for the whole run.
};

// The defaults describe the plain frame, and each entry of the table names only what differs.
struct Setting {
    const char* name;
    int figures = 340, height = 1200;
    double zoom = 1;
    int threads = 4;
    // The largest share of the bare loop's time that is allowed: if that takes 5 ms, 0.6 allows 3
    // ms.
    double goal = 0.6;
};
constexpr Setting SETTINGS[] = {
    {.name = "frame"},
    {.name = "frame-one-core", .threads = 1, .goal = 1.15},
    {.name = "frame-1000", .figures = 1000},
    {.name = "frame-resized", .height = 1140}, // Just after it the pictures do not fit the pixels any more.
    {.name = "frame-zoomed", .zoom = 2},
};

// In turns of some frames, so that whatever else runs on the machine disturbs both alike.
void compare(const Setting& setting) {
    // The window stays 4 to 3: a height of 1200 gives 1600 pixels of width, and 1140 gives 1520.
    Stage stage(setting.height * 4 / 3, setting.height);
    Scene scene(stage, setting.figures, 20, 60, setting.zoom);
    BareLoop bare(scene, stage);
    StagePainter painter(setting.threads);
    double ours = HUGE_VAL, yardstick = HUGE_VAL;
    // Moving stays outside the timed part. With 60 turns of five frames, each side keeps the best
    // of 300.
    const auto measure = [&](double& best, const auto& paint) {
        for (int i = 0; i < 5; ++i) {
            scene.move();
            best = std::min(best, bestOf(1, paint));
        }
    };
    for (int turn = 0; turn < 60; ++turn) {
        measure(ours, [&] { painter.paint(stage); });
        measure(yardstick, [&] { bare.paint(); });
    }
    const std::string threads = setting.threads == 1 ? "one thread" : "all cores";
    printRatio(setting.name, ours, {threads + ", beside a bare cairo loop on one", yardstick}, setting.goal);
}

/// The milliseconds of a frame in SDL's own test with as many sprites of 32 by 32 pixels, on one core like ours. The
/// test tells its mean every five seconds and never ends. Returns 0 when it is not installed.
double timeSdlFrame() {
    const char* command = "cd /usr/libexec/installed-tests/SDL2 2>/dev/null && SDL_VIDEODRIVER=dummy timeout 6 "
                          "./testsprite2 --renderer software --geometry 1600x1200 --blend blend 340 2>&1";
    // A line that does not match leaves this value alone, so the last mean printed is the one that
    // counts. The time limit of six seconds leaves room for one report. 500 frames per second
    // become 2 ms.
    double framesPerSecond = 0;
    if (FILE* output = popen(command, "r")) {
        char line[200];
        while (std::fgets(line, sizeof line, output)) std::sscanf(line, "INFO: %lf frames", &framesPerSecond);
        pclose(output);
    }
    return framesPerSecond > 0 ? 1000 / framesPerSecond : 0;
}

void compareWithSdl() {
    // This trial run only finds out whether the test is there; its time is not used.
    if (timeSdlFrame() == 0) {
        std::puts("frame-sdl: skipped, the package libsdl2-tests is not installed");
        return;
    }
    constexpr int ROUNDS = 5;
    constexpr int FRAMES = 1000;
    Stage stage(1600, 1200);
    // At a scale of 2.5, 13 units are 32.5 pixels, close to the 32 of SDL's sprites.
    Scene scene(stage, 340, 13, 13);
    scene.screen().removeChild(*scene.screen().childAt(0)); // It has no background.
    StagePainter painter(1);
    const auto playFrames = [&] {
        for (int i = 0; i < FRAMES; ++i) {
            scene.move();
            painter.paint(stage);
        }
    };
    // SDL tells a mean, so our side is the mean of 1000 frames too, not the best single one.
    const Round round = medianRound(
        ROUNDS, [&] { return bestOf(1, playFrames) / FRAMES; }, timeSdlFrame);
    printRatio("frame-sdl", round.ours, {"one thread each, beside SDL's testsprite2", round.yardstick}, 1);
}

/// The whole game loop with a window, as fast as it can go.
struct Play {
    Play() : device(options()), scene(device.stage(), 340, 20, 60) { device.stage().setFrameRate(30); }

    static Device::Options options() {
        // Must be set before the device is made. It is, because the options are evaluated before
        // the device's constructor runs.
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        Device::Options options = Device::quiet();
        options.window = true;
        options.width = 1600;
        options.height = 1200;
        return options;
    }

    double processorTime(int frames) { // For one of them, in milliseconds.
        // std::clock adds up the processor time of all threads in the process, so painting threads
        // are included and waiting is not.
        const std::clock_t before = std::clock();
        // Frames become running time at 30 a second: 100 frames are about 3333 ms.
        device.run(frames * 1000 / 30.);
        return static_cast<double>(std::clock() - before) * 1000 / CLOCKS_PER_SEC / frames;
    }

    // The order of these members matters. The scene, the counter and the listener all use the
    // device's stage, so the device must be built first and destroyed last. The listener also
    // holds a pointer to this object, which must therefore stay where it is.
    Device device;
    Scene scene;
    TextField& counter = device.stage().add<TextField>();
    Listening frame = device.stage().on(EventType::FRAME, [this] {
        scene.move();
        counter.setText(std::to_string(device.frameTime()));
    });
};

void measureIdle() {
    Play play;
    const double busy = play.processorTime(100);
    // From here on nothing moves and the counter keeps its text.
    play.frame.end();
    play.processorTime(1); // The last change.
    const Yardstick busyFrame {"processor time of all threads, beside a busy frame", busy * 1000};
    // The goal is a thousandth of a busy frame: if that costs 2 ms, an idle one may cost 2 us.
    printRatio("idle", play.processorTime(10'000) * 1000, busyFrame, 0.001, "us");
}

// Memory that is new to the program costs a page fault, whoever asked for it.
void measureSteady() {
    Play play;
    const auto faults = [&] {
        rusage before {}, after {};
        getrusage(RUSAGE_SELF, &before);
        play.processorTime(100);
        getrusage(RUSAGE_SELF, &after);
        return after.ru_minflt - before.ru_minflt;
    };
    faults(); // What is needed once.
    // The least of three counts drops a stray fault, but one that comes back in each run remains
    // and misses the goal of 0.
    const long taken = std::min({faults(), faults(), faults()});
    printFigure("steady", static_cast<double>(taken), 0, "all threads; new memory in 100 frames", "pages");
}

} // namespace

int main(int argc, char** argv) {
    for (const Setting& setting : SETTINGS)
        if (isWanted(argc, argv, setting.name)) compare(setting);
    if (isWanted(argc, argv, "frame-sdl")) compareWithSdl();
    if (isWanted(argc, argv, "idle")) measureIdle();
    if (isWanted(argc, argv, "steady")) measureSteady();
}
