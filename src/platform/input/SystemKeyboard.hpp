#pragma once

#include "platform/device/Device.hpp"

union SDL_Event;

// Keys, typed text, input methods and the clipboard as the system has them. Inside this folder only.

std::unique_ptr<Keyboard> makeSystemKeyboard(Device& device);

/// Hands on what the system says of its keyboard; other events are nothing to it. The event after this one tells what a
/// key writes.
void takeTyping(const SDL_Event& event, const SDL_Event* next, Keyboard& keyboard);
