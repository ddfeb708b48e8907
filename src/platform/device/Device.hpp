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

/// What the program runs on. Everything that differs from machine to machine or from run to run comes from here and can
/// be replaced, so that a test plays an hour in a second, twice the same.
///
/// Whoever starts the program makes one; `Device::current()` finds it. Tests without one get a quiet device: no window,
/// no sound, a manual clock, a folder of its own.
class Device {
public:
    struct Options {
        bool window = true;        // False: nothing is shown; the picture is painted when somebody asks for it.
        int width = 0, height = 0; // Of the window, in its pixels. 0: what suits the screen.
        bool touchScreen = false;  // True pretends a touch screen where there is none.
        std::string title;
        std::shared_ptr<Clock> clock; // None: real time.
        std::filesystem::path home;   // None: the player's own folder for this game.
        std::string homeSubfolder {}; // When set, everything is kept in this folder inside the home.
        std::uint64_t seed = 0;       // 0: another one each time.
        bool sound = true;
        std::shared_ptr<SoundOutput> soundOutput;                 // None: the system's.
        std::shared_ptr<Network> network;                         // None: the real one.
        std::function<void(const std::string& address)> openLink; // None: the system's browser.
        bool strict = false; // True: what a listener throws comes out of turn(). Else it is logged and play goes on.
    };
    /// For tests and tools: no window, no sound, a clock that runs as fast as the machine can, a new folder that goes
    /// with the program, always the same random numbers, no browser, strict.
    static Options quiet();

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

    /// The time that play goes by: moves by whole frames, a quarter of a second at most from one to the next, so that
    /// after a stall or a sleep nothing jumps.
    double frameTime() const;

    bool hasTouchScreen() const;
    std::string systemName() const;
    std::string maker() const;
    std::string uniqueId() const; // "" where the system has none for this program.
    void setKeepAwake(bool awake);
    void openLink(std::string_view address); // http and https only; anything else is left alone.
    void exit();                             // After the present turn; records are written.
    bool isEnding() const;

    /// One turn: life on the device, input, network, timers, ends of sounds, then the frame event when it is due, then
    /// the picture when anything has changed. False once the program should end.
    bool turn();
    /// Turns until the end, or for so long, and sleeps in between. A manual clock is moved on instead of sleeping: the
    /// device then plays an hour in seconds.
    void run(double milliseconds = std::numeric_limits<double>::infinity());

    // What the system does to the program; the window reports it here, and so do tests and walkthroughs.
    void resizeWindow(int width, int height); // In its pixels.
    void setInBackground(bool background);    // Minimised or hidden, not merely without the focus.

    /// For another program that shows something inside the window: the system's number for the window, 0 without one,
    /// nothing when this system keeps programs apart; and where a part of the stage lies in it, in its pixels.
    std::optional<std::uint64_t> windowNumber() const;
    Rect toWindow(const Rect& stageArea) const;

    Picture screenshot(); // Exactly what the player sees now.

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};
