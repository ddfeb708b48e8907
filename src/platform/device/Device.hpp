#pragma once

#include "base/Clock.hpp"
#include "base/Random.hpp"
#include "platform/display/Stage.hpp"
#include "platform/input/Keyboard.hpp"
#include "platform/input/Pointers.hpp"
#include "platform/network/Http.hpp"
#include "platform/painting/Bitmap.hpp"
#include "platform/sound/Sound.hpp"
#include "platform/storage/LocalRecord.hpp"

#include <filesystem>
#include <functional>
#include <limits>
#include <optional>

/// The machine that the program runs on. Everything that differs between machines or runs comes from here and can be
/// replaced, so that a test can play an hour in a second and get the same result twice.
///
/// The program's entry point makes one, and `Device::current()` finds it. A test that makes none gets a device with the
/// options of quiet().
class Device {
public:
    struct Options {
        /// Without a window nothing is shown, and the stage is painted only for screenshot().
        bool window = true;
        /// The window's size in pixels. With 0, a size that suits the screen is chosen.
        int width = 0, height = 0;
        /// Pretends that there is a touch screen.
        bool touchScreen = false;
        std::string title;
        /// When this is null, real time is used.
        std::shared_ptr<Clock> clock;
        /// Where files are stored. When this is empty, the player's own folder for this game is used.
        std::filesystem::path home;
        /// When this is set, everything is stored in this folder inside the home.
        std::string homeSubfolder {};
        /// With 0, each run gets another seed.
        std::uint64_t seed = 0;
        bool sound = true;
        /// When this is null, the game's own mixer is used.
        std::shared_ptr<SoundOutput> soundOutput;
        /// When this is null, the real network is used.
        std::shared_ptr<Network> network;
        /// Stands in for the browser, and returns whether there is one. When this is null, the player's own is used.
        std::function<bool(const std::string& address)> openLink;
        /// When this is set, a listener's exception leaves turn(). Otherwise it is logged and play goes on.
        bool strict = false;
    };
    /// The options for tests and tools: no window, sound or browser, a manual clock, a temporary home folder, a fixed
    /// seed, and strict handling of exceptions.
    static Options quiet();

    /// Throws, with a message for the player, when there is no display or when another process uses the home folder.
    explicit Device(Options options);
    ~Device();
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;
    static Device& current();

    Stage& stage();
    Clock& clock();
    Random& random();
    LocalRecords& records();
    SoundOutput& sound();
    Network& network();
    Keyboard& keyboard();
    Pointers& pointers();
    const std::filesystem::path& home() const;

    /// The play time in milliseconds. It advances by whole frames, and by at most a quarter of a second at once, so
    /// that nothing jumps after a stall or a sleep.
    double frameTime() const;

    bool hasTouchScreen() const;
    std::string systemName() const;
    std::string maker() const;
    /// Returns an empty text when the system has no id for this program.
    std::string uniqueId() const;
    void setKeepAwake(bool awake);
    /// Sets the picture that stands for the window, for instance in the task bar. It should be square.
    void setIcon(const Bitmap& icon);
    /// Opens an http or https address in the player's browser. `outcome` is called once, perhaps only after a few
    /// seconds, and says whether that has worked. Any other address counts as failed.
    void openLink(std::string_view address, std::function<void(bool isOpen)> outcome);
    /// Ends the main loop after the current turn. The destructor then writes the records.
    void exit();
    bool isEnding() const;

    /// Runs one turn of the main loop: window events, input, network, timers and ended sounds, then the frame event if
    /// it is due, and painting if anything has changed. Returns false once the program should end.
    bool turn();
    /// Runs turns until the program ends or the time is over, and sleeps between them. A manual clock is advanced
    /// instead of sleeping.
    void run(double milliseconds = std::numeric_limits<double>::infinity());

    // The window reports the system's changes here, and so do tests and walkthroughs.
    /// The size is in window pixels.
    void resizeWindow(int width, int height);
    /// The background means minimised or hidden. Losing the focus does not count.
    void setInBackground(bool background);
    /// Whether what the player types comes to this window, and not to another program's.
    void setHasKeyboard(bool hasKeyboard);
    /// This is true until the window has lost the keyboard for the first time, because some never get it.
    bool hasKeyboard() const;

    /// The system's id of the window, with which another process can draw inside it. It is 0 without a window, and
    /// nothing when the system does not allow that.
    std::optional<std::uint64_t> windowNumber() const;
    /// Converts an area of the stage to window pixels.
    Rect toWindow(const Rect& stageArea) const;

    /// Returns exactly what the player sees now.
    Picture screenshot();

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};
