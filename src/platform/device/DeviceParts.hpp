#pragma once

#include "platform/device/Device.hpp"
#include "platform/device/FramePace.hpp"
#include "platform/device/Window.hpp"
#include "platform/painting/StagePainter.hpp"
#include "platform/sound/SoundDevice.hpp"

/// What a device is made of. The sources of Device share it.
struct Device::Parts {
    explicit Parts(Options chosen);
    void moveSoundsOn();
    void showStage();
    /// Writes the records that this turn has changed, so that a crash or a kill loses nothing.
    void saveRecords();
    void sleep(double milliseconds);
    static std::filesystem::path playersFolder(); // Where this player's files of the game belong.

    Options options;
    std::shared_ptr<Clock> clock;
    ManualClock* manualClock; // None when time is real.
    std::shared_ptr<Stage> stage;
    Pointers pointers;
    std::unique_ptr<Window> window; // None for a quiet device.
    std::unique_ptr<Keyboard> keyboard;
    double magnification = 1; // Window pixels for one stage pixel.
    FramePace pace;
    StagePainter painter;
    bool unseenPicture = false; // Painted, but not yet in the window.
    bool inBackground = false, ending = false;

    // Opened when somebody first asks for them.
    std::unique_ptr<Random> random;
    std::unique_ptr<LocalRecords> records;
    std::unique_ptr<Mixer> mixer;
    std::unique_ptr<SoundDevice> soundDevice;
    std::shared_ptr<Network> network;

    double soundTime = 0; // Up to here, in run time, sounds have gone on without a device.
    /// After a failed write, records are not tried again before this run time.
    double nextSaveTime = 0;
};
