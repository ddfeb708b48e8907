/*
 * Runs the main loop and holds together what it drives: clock, stage, window, input, network,
 * sound and records. turn() handles events, answers and timers before the frame event, and paints
 * after it, so a frame shows what all of them have changed. run() repeats turns and sleeps until
 * the next thing is due. With a manual clock that sleep moves the clock forward, so the same loop
 * serves tests and play.
 */
#include "base/ErrorTrap.hpp"
#include "base/Memory.hpp"
#include "base/TemporaryFolder.hpp"
#include "platform/device/DeviceParts.hpp"
#include "platform/device/Timer.hpp"
#include "platform/input/SystemKeyboard.hpp"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>
#include <vector>

namespace {

constexpr double LONGEST_SLEEP = 1000;
constexpr double SAVE_RETRY_DELAY = 30'000; // Milliseconds.
/// A window looks for answers this often, in milliseconds.
constexpr int NETWORK_PERIOD = 10;

// Not an owner. The newest device replaces an older one here.
Device* currentDevice = nullptr;

} // namespace

// The lock needs the final home folder, so withHome() has to be applied first. `manualClock` is
// null for other clocks, and sleep() decides by that. The stage gets its size later, from
// resizeWindow().
Device::Parts::Parts(Options chosen)
    : options(withHome(std::move(chosen))), homeLock(options.home / "lock"),
      clock(options.clock ? options.clock : std::make_shared<RealClock>()),
      manualClock(dynamic_cast<ManualClock*>(clock.get())), stage(std::make_shared<Stage>(0, 0)),
      pointers(*stage, *clock), network(options.network) {
    if (homeLock.isTaken()) throw std::runtime_error("Munchwall is already running.");
}

Device::Options Device::Parts::withHome(Options options) {
    if (options.home.empty()) options.home = playersFolder();
    // The subfolder must be relative, because /= would let an absolute path replace the home.
    if (!options.homeSubfolder.empty()) options.home /= options.homeSubfolder;
    return options;
}

Device::Options Device::quiet() {
    static TemporaryFolder folder;
    static int count = 0;
    Options options;
    options.window = options.sound = false;
    options.width = 640;
    options.height = 480;
    options.clock = std::make_shared<ManualClock>();
    // Folders 1, 2 and so on: several quiet devices can live at once without competing for one
    // lock.
    options.home = folder.path() / std::to_string(++count);
    options.seed = 1;
    options.openLink = [](const std::string&) { return true; };
    options.strict = true;
    return options;
}

Device::Device(Options options) : _parts(std::make_unique<Parts>(std::move(options))) {
    letHeapsShrink();
    ErrorTrap::setOpen(_parts->options.strict);
    const Options& chosen = _parts->options;
    resizeWindow(chosen.width, chosen.height);
    if (chosen.window) _parts->window = std::make_unique<Window>(*this, chosen.width, chosen.height, chosen.title);
    _parts->keyboard = chosen.window ? makeSystemKeyboard(*this) : std::make_unique<Keyboard>(stage());
    // Set last, so that current() cannot find a device whose constructor has thrown.
    currentDevice = this;
}

Device::~Device() {
    // Whatever is shown goes first: it may still listen to sounds and transfers.
    _parts->stage->removeChildren();
    // Written after the stage is emptied, so that changes made while its children leave are saved
    // too.
    if (_parts->records) _parts->records->flushAll();
    if (currentDevice == this) currentDevice = nullptr;
}

Device& Device::current() {
    // This one is never destroyed, because single instances may still use it while the program ends.
    if (!currentDevice) currentDevice = new Device(quiet());
    return *currentDevice;
}

Stage& Device::stage() {
    return *_parts->stage;
}

Clock& Device::clock() {
    return *_parts->clock;
}

Keyboard& Device::keyboard() {
    return *_parts->keyboard;
}

Pointers& Device::pointers() {
    return _parts->pointers;
}

const std::filesystem::path& Device::home() const {
    return _parts->options.home;
}

double Device::frameTime() const {
    return _parts->pace.playTime();
}

void Device::exit() {
    _parts->ending = true;
}

bool Device::isEnding() const {
    return _parts->ending;
}

bool Device::turn() {
    Parts& parts = *_parts;
    if (parts.window) parts.window->takeEvents();
    if (parts.network) parts.network->step();
    Timer::fireAllDue();
    parts.advanceSounds();
    if (parts.pace.next(parts.clock->runTime(), parts.stage->frameRate())) {
        parts.pointers.updateHover();
        parts.keyboard->updateFocus();
        // The event and the painting have separate traps: when a listener's exception is caught
        // and logged, the frame is still painted.
        ErrorTrap::run(EventType::FRAME.name, [&] { parts.stage->send(EventType::FRAME); });
        ErrorTrap::run("painting", [&] { parts.showStage(); });
    }
    parts.saveRecords();
    return !parts.ending;
}

void Device::Parts::saveRecords() {
    if (!records || clock->runTime() < nextSaveTime) return;
    // Only a failure sets the delay: one at 12,000 ms blocks the next try here until 42,000. Going
    // to the background and the destructor do not wait for it.
    if (!records->flushAll()) nextSaveTime = clock->runTime() + SAVE_RETRY_DELAY;
}

void Device::Parts::showStage() {
    if (!window || inBackground || stage->pixelWidth() == 0 || stage->pixelHeight() == 0) return;
    const bool hasPainted = painter.paint(*stage);
    // A screenshot may already have used up the change, and paint() then reports nothing new. The
    // whole picture is sent in that case, because the painted areas would not cover what the
    // window missed.
    const bool showsAll = unseenPicture || window->needsPicture();
    if (!hasPainted && !showsAll) return;
    const Rect all {0, 0, 1. * painter.pixelWidth(), 1. * painter.pixelHeight()};
    const std::vector<Rect> changes = showsAll ? std::vector {all} : painter.paintedAreas();
    window->show(painter.pixels(), painter.pixelWidth(), painter.pixelHeight(), changes);
    unseenPicture = false;
}

void Device::Parts::advanceSounds() {
    if (!mixer) return;
    if (soundDevice) soundDevice->checkUnplugged();
    const double now = clock->runTime();
    // Without a device nothing consumes the sound, so the mixer moves on by the time since the
    // last turn, and sounds still end.
    if (!mixer->hasDevice()) mixer->skip(now - soundTime);
    // Kept up to date with a device as well, or unplugging it would skip all the time it had
    // played.
    soundTime = now;
    mixer->sendEndEvents();
}

void Device::run(double milliseconds) {
    Parts& parts = *_parts;
    const double end = parts.clock->runTime() + milliseconds;
    // At least one turn runs, even for 0 milliseconds.
    while (turn()) {
        const double now = parts.clock->runTime();
        if (now >= end) return;
        // At 1000, with a frame due at 1030, a timer at 1012 and the end at 2000, the pause is 12.
        // Something overdue gives a negative difference, which is clamped to 0.
        const double next = std::min({parts.pace.due(), Timer::nextDue(), end});
        const double pause = std::clamp(next - now, 0., LONGEST_SLEEP);
        parts.sleep(pause);
    }
}

void Device::Parts::sleep(double milliseconds) {
    const bool awaitsAnswer = network && network->isBusy();
    // Rounded up, because 0.3 cut down to 0 would make the loop spin until the time is reached.
    const int whole = static_cast<int>(std::ceil(milliseconds));
    if (manualClock) {
        if (awaitsAnswer) network->wait(1); // Real servers need real time.
        manualClock->advance(milliseconds);
    } else if (window) {
        // The window's events do not tell of the network's.
        window->sleep(awaitsAnswer ? std::min(whole, NETWORK_PERIOD) : whole);
    } else if (awaitsAnswer) {
        network->wait(whole);
    } else {
        std::this_thread::sleep_for(std::chrono::duration<double, std::milli>(milliseconds));
    }
}

void Device::resizeWindow(int width, int height) {
    // Kept for toWindow(), which converts the other way. At a magnification of 1.5, 1000 window
    // pixels become 667 stage pixels.
    const double magnified = _parts->magnification = magnification(width, height);
    ErrorTrap::run(EventType::RESIZE.name, [&] {
        _parts->stage->resize(
            static_cast<int>(std::lround(width / magnified)), static_cast<int>(std::lround(height / magnified)));
    });
}

void Device::setInBackground(bool background) {
    // Repeated reports of the same state send no second event.
    if (background == _parts->inBackground) return;
    _parts->inBackground = background;
    if (background) _parts->pointers.cancel(); // Another program would get the releases.
    const auto change = background ? EventType::DEACTIVATE : EventType::ACTIVATE;
    ErrorTrap::run(change.name, [&] { _parts->stage->send(change); });
    if (background && _parts->records) _parts->records->flushAll(); // The system may kill the program now.
}

void Device::setHasKeyboard(bool hasKeyboard) {
    if (hasKeyboard == _parts->hasKeyboard) return;
    _parts->hasKeyboard = hasKeyboard;
    const auto lost = EventType::KEYBOARD_LOST;
    // Only the loss is announced; a return just changes what hasKeyboard() says.
    if (!hasKeyboard) ErrorTrap::run(lost.name, [&] { _parts->stage->send(lost); });
}

bool Device::hasKeyboard() const {
    return _parts->hasKeyboard;
}

Picture Device::screenshot() {
    // |= calls paint() even when the flag is set already, and keeps the flag when nothing new was
    // painted.
    _parts->unseenPicture |= _parts->painter.paint(*_parts->stage);
    return _parts->painter.picture();
}

std::optional<std::uint64_t> Device::windowNumber() const {
    return _parts->window ? _parts->window->number() : 0;
}

// With the corner at (-80, 0) and a magnification of 2, an area at x = 0 that is 10 wide lands at
// 160 and is 20 wide.
Rect Device::toWindow(const Rect& stageArea) const {
    const Point corner = _parts->stage->corner();
    const double magnified = _parts->magnification;
    return {
        (stageArea.x - corner.x) * magnified, (stageArea.y - corner.y) * magnified, stageArea.width * magnified,
        stageArea.height * magnified};
}
