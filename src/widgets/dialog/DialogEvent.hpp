#pragma once

#include "base/Event.hpp"

/// The player has answered the dialog: by a button, or by "cancel" in its corner.
struct DialogEvent : Event {
    static constexpr EventKind<DialogEvent> BUTTON_CLICK {"buttonClick"};

    explicit DialogEvent(std::string_view button) : Event(BUTTON_CLICK.name), buttonName(button) {}
    std::string buttonName;
};
