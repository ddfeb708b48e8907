#pragma once

#include "platform/device/Device.hpp"
#include "walkthrough/Command.hpp"

#include <filesystem>
#include <memory>
#include <string>

/// What a walkthrough drives.
class WalkthroughApplication {
public:
    virtual ~WalkthroughApplication() = default;
    /// The lines that only this application understands.
    virtual WalkthroughCommands commands() { return {}; }
    /// Is called just before the device is made, for instance to give it a pretended network.
    virtual void prepare([[maybe_unused]] Device::Options& options) {}
    virtual void start(Device& device) = 0;
    /// The name of the screen, followed by a slash and the name of its sub-screen when it has one.
    virtual std::string currentScreen() const = 0;
    /// Is called whenever time has passed. It throws std::runtime_error to fail the walkthrough.
    virtual void check() {}
};

/// Whoever links tools/walkthrough/main.cpp defines this.
std::unique_ptr<WalkthroughApplication> makeWalkthroughApplication();

/// Plays a text file that taps, waits, looks and saves pictures: see docs/walkthroughs.md. It drives the real
/// application on a quiet device, as fast as the machine can, and the same way each time.
///
/// Throws std::runtime_error with file and line as soon as something is not as expected. Whatever comes before a
/// `restart` is played by a child process, so this process must not have started any threads yet.
void playWalkthrough(
    const std::filesystem::path& file, WalkthroughApplication& application, const std::filesystem::path& pictureFolder,
    const Device::Options& options = Device::quiet());
