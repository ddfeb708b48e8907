#pragma once

#include "platform/Event.hpp"

/// By which a screen tells whoever shows it, the manager or a host screen, that it has gone.
struct GameStateEvent : Event {
    static constexpr std::string_view REMOVED = "GameStateRemoved", DISPLAYED = "GameStateDisplayed",
                                      TIMER_CHANGE = "GameStateTimerChange"; // It asks for another frame rate now.

    GameStateEvent(std::string_view type, std::string_view next, std::string_view init = {}, bool quick = false)
        : Event(type), nextState(next), initState(init), quickDisplay(quick) {}

    std::string nextState;     // The screen to show now,
    std::string initState;     // and what it shows first,
    bool quickDisplay = false; // and whether it comes without its opening transition.
};
