#pragma once

#include "platform/device/Device.hpp"

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

/// What a walkthrough drives.
class WalkthroughApplication {
public:
    virtual ~WalkthroughApplication() = default;
    virtual void prepare([[maybe_unused]] Device::Options& options) {} // Before there is a device: a pretended network.
    virtual void start(Device& device) = 0;
    virtual std::string currentScreen() const = 0;
};

/// The one that the program drives: whoever links tools/walkthrough/main.cpp defines it.
std::unique_ptr<WalkthroughApplication> makeWalkthroughApplication();

/// A text file that taps, waits, looks and saves pictures: see docs/walkthroughs.md. It plays the real application on a
/// quiet device, as fast as the machine can, and the same way each time.
class Walkthrough {
public:
    /// Throws std::runtime_error with all faults of the text, each with file and line.
    Walkthrough(std::string file, std::string_view text);

    /// Throws std::runtime_error with file and line as soon as something is not as expected.
    void play(
        WalkthroughApplication& application, std::filesystem::path pictureFolder,
        Device::Options options = Device::quiet()) const;

private:
    friend class WalkthroughPlayer;
    struct Command;
    struct Step {
        const Command* command;
        std::vector<double> numbers;
        std::string text;
        int line;
    };
    std::string place(int line) const; // "title.txt:12: "
    std::string _file;
    std::vector<Step> _steps;
};
