#pragma once

#include "platform/Event.hpp"

/// The player has answered the dialog: by a button, or by "cancel" in its corner.
struct DialogEvent : Event {
    static constexpr std::string_view BUTTON_CLICK = "buttonClick";

    explicit DialogEvent(std::string_view button) : Event(BUTTON_CLICK), buttonName(button) {}
    std::string buttonName;
};
