#pragma once

#include "platform/device/Device.hpp"

#include <cstdint>
#include <memory>
#include <optional>
#include <span>

/// How many pixels of the window show one of the stage: 1, or more where a layout unit would have more than 2.5.
double magnification(int windowWidth, int windowHeight);

/// The window on the screen, and what the system says through it: input, its size, the program's life. Inside this
/// folder only.
class Window {
public:
    /// A width of 0 chooses both. Throws when there is no display, with a sentence for the player.
    Window(Device& device, int width, int height, const std::string& title);
    ~Window();

    void takeEvents(); // Hands on what has happened: first the program's life, then the input.
    /// Shows a picture of the stage, enlarged when the window has more pixels.
    /// Outside the changed areas, the picture must be the same as the last one.
    void show(const std::uint32_t* pixels, int width, int height, std::span<const Rect> changes);
    bool needsPicture() const;                      // The system has lost the last one.
    void sleep(int milliseconds, Network* network); // Until something happens; a network may be watched as well.

    std::optional<std::uint64_t> number() const; // For other programs; none when the system keeps them apart.

    void setKeepAwake(bool awake);
    bool hasTouchScreen() const;

private:
    struct System;
    std::unique_ptr<System> _system;
};
