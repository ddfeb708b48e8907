#pragma once

#include "platform/device/Device.hpp"

#include <cstdint>
#include <memory>
#include <optional>
#include <span>

/// The window pixels for one stage pixel. It is 1 unless a layout unit would get more than 2.5 pixels.
double magnification(int windowWidth, int windowHeight);

/// The window on the screen. It passes input, size changes and lifecycle events on to the device. Only the platform
/// library uses it.
class Window {
public:
    /// With a width of 0, a size that suits the screen is chosen. Throws, with a message for the player, when there is
    /// no display.
    Window(Device& device, int width, int height, const std::string& title);
    ~Window();

    /// Passes the pending events on to the device: lifecycle events first, then input.
    void takeEvents();
    /// Shows a picture of the stage, enlarged when the window has more pixels.
    /// Outside the changed areas, the picture must be the same as the last one.
    void show(const std::uint32_t* pixels, int width, int height, std::span<const Rect> changes);
    /// Whether the system has discarded the last picture, so that it must be shown again.
    bool needsPicture() const;
    /// Sleeps until an event arrives or the time is over.
    void sleep(int milliseconds);

    /// See windowNumber().
    std::optional<std::uint64_t> number() const;

    void setIcon(const Bitmap& icon);
    void setKeepAwake(bool awake);
    bool hasTouchScreen() const;

private:
    struct System;
    std::unique_ptr<System> _system;
};
