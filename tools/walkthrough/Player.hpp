#pragma once

#include "walkthrough/StageContents.hpp"
#include "walkthrough/Walkthrough.hpp"

#include <filesystem>
#include <functional>
#include <optional>
#include <string>

/// The hands and eyes of a walkthrough during one run of the application. Commands are written with it.
///
/// The application starts when somebody first needs it. Whatever goes wrong throws std::runtime_error.
class WalkthroughPlayer {
public:
    /// Returns what is still wrong, in words for the reader of a failure, or nothing once all is as wanted.
    using Complaint = std::function<std::string()>;

    WalkthroughPlayer(
        WalkthroughApplication& application, std::filesystem::path pictureFolder, Device::Options options,
        int restarts);

    bool isRunning() const { return _device.has_value(); }
    void requireNotStarted() const;
    const Device::Options& options() const { return _options; }
    /// The options with which the application will start, for changing them. Throws when it has started.
    Device::Options& setup();
    Device& device();

    void passSeconds(double seconds);
    void passFrame();
    /// Plays frame by frame until there is no complaint. After that many seconds it fails with the last one.
    void waitUntil(double seconds, const Complaint& complaint);

    std::string screen();
    StageContents look();
    const std::filesystem::path& pictureFolder() const { return _pictureFolder; }
    /// Returns where the picture was put.
    std::filesystem::path savePicture(const std::string& name);

    /// Converts layout units to the stage's.
    Point toStage(Point place);
    Point toLayout(Point stagePoint);
    /// The mouse, or a finger when the walkthrough plays on a touch screen.
    Pointers::Contact contact() const { return _options.touchScreen ? FINGER : Pointers::MOUSE; }
    void tap(Point stagePoint);
    /// Waits until one object of that name can be tapped and has come to rest. Returns its middle on the stage.
    Point aimAt(const std::string& name);
    /// Aims at that object and taps it.
    void tapNamed(const std::string& name) { tap(aimAt(name)); }

    static constexpr Pointers::Contact FINGER = 1, SECOND_FINGER = 2;
    /// How long a tap waits for its target. It outlasts a call that times out.
    static constexpr double TAP_WAIT_SECONDS = 20;

private:
    WalkthroughApplication& _application;
    std::filesystem::path _pictureFolder;
    Device::Options _options;
    int _restarts;
    std::optional<Device> _device;
};
