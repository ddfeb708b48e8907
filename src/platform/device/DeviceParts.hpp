#pragma once

#include "base/ProcessLock.hpp"
#include "platform/device/Browser.hpp"
#include "platform/device/Device.hpp"
#include "platform/device/FramePace.hpp"
#include "platform/device/Window.hpp"
#include "platform/painting/StagePainter.hpp"
#include "platform/sound/SoundDevice.hpp"

/// The private state of Device, which its source files share.
struct Device::Parts {
    explicit Parts(Options chosen);
    void advanceSounds();
    void showStage();
    /// Writes the records that this turn has changed, so that a crash or a kill loses nothing.
    void saveRecords();
    void sleep(double milliseconds);
    /// Fills in where this game stores its files.
    static Options withHome(Options options);
    /// The folder in which the system wants this game to store the player's files.
    static std::filesystem::path playersFolder();

    Options options;
    /// Each game writes whole records, so a second one would undo what the first one has saved.
    ProcessLock homeLock;
    std::shared_ptr<Clock> clock;
    ManualClock* manualClock; // Null when time is real.
    std::shared_ptr<Stage> stage;
    Pointers pointers;
    std::unique_ptr<Window> window; // Null when there is no window.
    std::unique_ptr<Keyboard> keyboard;
    double magnification = 1; // Window pixels for one stage pixel.
    FramePace pace;
    StagePainter painter;
    /// A picture has been painted but not yet shown in the window.
    bool unseenPicture = false;
    bool inBackground = false, ending = false;
    bool hasKeyboard = true;
    Browser browser;

    // Opened when somebody first asks for them.
    std::unique_ptr<Random> random;
    std::unique_ptr<LocalRecords> records;
    std::unique_ptr<Mixer> mixer;
    std::unique_ptr<SoundDevice> soundDevice;
    std::shared_ptr<Network> network;

    /// The run time up to which sounds have been advanced.
    double soundTime = 0;
    /// After a failed write, records are not tried again before this run time.
    double nextSaveTime = 0;
};
