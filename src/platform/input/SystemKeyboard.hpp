#pragma once

#include "platform/device/Device.hpp"

union SDL_Event;

// Only the platform library uses this header. It connects the Keyboard to the system's keys, input methods and
// clipboard.

std::unique_ptr<Keyboard> makeSystemKeyboard(Device& device);

/// Passes a keyboard event on, and ignores all other events. The system reports a key and then the text that it writes,
/// so both neighbours are needed. They may be null.
void takeTyping(const SDL_Event* previous, const SDL_Event& event, const SDL_Event* next, Keyboard& keyboard);
