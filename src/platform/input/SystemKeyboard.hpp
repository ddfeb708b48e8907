#pragma once

#include "platform/device/Device.hpp"

union SDL_Event;

// Only the platform library uses this header. It connects the Keyboard to the system's keys, input methods and
// clipboard.

std::unique_ptr<Keyboard> makeSystemKeyboard(Device& device);

/// Passes a keyboard event on, and ignores all other events. `next` is the following event or null; it tells which
/// character a key writes.
void takeTyping(const SDL_Event& event, const SDL_Event* next, Keyboard& keyboard);
