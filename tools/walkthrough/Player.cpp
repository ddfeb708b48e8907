/*
 * Runs the application on a device and gives the commands their ways to let time pass, look, wait
 * and tap. The device is built at the first call of device(), and nearly all else goes through
 * that call; until then setup() may change the options. Time moves through passSeconds(), which
 * also lets the application check itself, so waiting and tapping notice its failures as they
 * happen. Places come in layout units and are converted to the stage's before they reach the
 * pointers.
 */
#include "walkthrough/Player.hpp"

#include "base/Files.hpp"
#include "base/Numbers.hpp"
#include "base/PlayArea.hpp"

#include <stdexcept>
#include <utility>

namespace {

// The device and its clock count in milliseconds, the lines of a walkthrough in seconds.
constexpr double SECOND = 1000;

// What fades or slides in often ignores taps, so a tap waits until its target has not changed for a few frames. What
// pulses for ever is tapped after a while all the same.
constexpr int FRAMES_AT_REST = 2;
constexpr int MAX_RESTLESS_FRAMES = 45;

} // namespace

WalkthroughPlayer::WalkthroughPlayer(
    WalkthroughApplication& application, std::filesystem::path pictureFolder, Device::Options options, int restarts)
    : _application(application), _pictureFolder(std::move(pictureFolder)), _options(std::move(options)),
      _restarts(restarts) {}

void WalkthroughPlayer::requireNotStarted() const {
    if (isRunning()) throw std::runtime_error("this line belongs before the start, or right after a restart");
}

Device::Options& WalkthroughPlayer::setup() {
    requireNotStarted();
    return _options;
}

Device& WalkthroughPlayer::device() {
    if (!_device) {
        _options.seed += static_cast<std::uint64_t>(_restarts); // A new run does not roll the last one's numbers.
        // The application may still change the options here, before the device is built from them.
        // Once the device exists, setup() throws, even while start() is running.
        _application.prepare(_options);
        _device.emplace(_options);
        _application.start(*_device);
        _device->run(0);
    }
    return *_device;
}

void WalkthroughPlayer::passSeconds(double seconds) {
    if (device().isEnding()) throw std::runtime_error("the application has ended");
    device().run(seconds * SECOND);
    _application.check();
}

void WalkthroughPlayer::passFrame() {
    passSeconds(1 / device().stage().frameRate());
}

void WalkthroughPlayer::waitUntil(double seconds, const Complaint& complaint) {
    const double end = device().clock().runTime() + seconds * SECOND;
    // The complaint is asked for before any time passes and again after each frame, so a condition
    // that comes true in the last frame still counts.
    for (std::string wrong = complaint(); !wrong.empty(); wrong = complaint()) {
        if (device().clock().runTime() >= end)
            throw std::runtime_error(seconds > 0 ? "after " + toText(seconds) + " seconds, " + wrong : wrong);
        passFrame();
    }
}

std::string WalkthroughPlayer::screen() {
    // Starts the application if need be, as it has no current screen to ask for before that.
    device();
    return _application.currentScreen();
}

StageContents WalkthroughPlayer::look() {
    const Point corner = toStage({0, 0});
    const Point farCorner = toStage({PLAY_WIDTH, PLAY_HEIGHT});
    return {device().stage(), {corner.x, corner.y, farCorner.x - corner.x, farCorner.y - corner.y}};
}

std::filesystem::path WalkthroughPlayer::savePicture(const std::string& name) {
    // The name is checked first, so a bad one leaves no folder behind.
    if (!Files::isSafeName(name)) throw std::runtime_error(name + " is no name for a file");
    std::filesystem::create_directories(_pictureFolder);
    std::filesystem::path path = _pictureFolder / name;
    if (!device().screenshot()->writePng(path.c_str())) throw std::runtime_error(path.string() + " cannot be written");
    return path;
}

// Scales around the middle of the play area, which stays where it is: at 2 pixels per unit, a
// place 10 units right of the middle lands 20 to its right.
Point WalkthroughPlayer::toStage(Point place) {
    constexpr Point MIDDLE {PLAY_WIDTH / 2., PLAY_HEIGHT / 2.};
    const Stage& stage = device().stage();
    const double unit = pixelsPerUnit(stage.pixelWidth(), stage.pixelHeight());
    return {MIDDLE.x + (place.x - MIDDLE.x) * unit, MIDDLE.y + (place.y - MIDDLE.y) * unit};
}

// Undoes toStage() by measuring it: the image of the origin gives the shift, and the distance to
// the image of {1, 0} gives the scale.
Point WalkthroughPlayer::toLayout(Point stagePoint) {
    const Point corner = toStage({0, 0});
    const double unit = toStage({1, 0}).x - corner.x;
    return {(stagePoint.x - corner.x) / unit, (stagePoint.y - corner.y) / unit};
}

// The frame between press and release lets the application see the pointer down; the one after
// lets it react to the tap.
void WalkthroughPlayer::tap(Point stagePoint) {
    device().pointers().press(contact(), stagePoint);
    passFrame();
    device().pointers().release(contact(), stagePoint);
    passFrame();
}

Point WalkthroughPlayer::aimAt(const std::string& name) {
    StageContents::Target target;
    int framesAtRest = 0;
    int framesInReach = 0;
    waitUntil(TAP_WAIT_SECONDS, [&]() -> std::string {
        // Keeps the target of the look before, to tell whether anything about it has changed.
        const StageContents::Target before = std::exchange(target, look().findTarget(name, device().pointers()));
        if (!target.obstacle.empty()) return target.obstacle;
        if (device().pointers().ignoresTap(target.middle)) return name + " has taken the place of what was just tapped";
        // The first look has nothing to compare with, so a target that keeps still is ready at the
        // third look, after two frames.
        framesAtRest = target == before ? framesAtRest + 1 : 0;
        // Looks at a restless target add up even when an obstacle comes in between. The 46th of
        // them accepts it as it is.
        const bool isReady = framesAtRest >= FRAMES_AT_REST || ++framesInReach > MAX_RESTLESS_FRAMES;
        return isReady ? "" : name + " has only just appeared";
    });
    return target.middle;
}
