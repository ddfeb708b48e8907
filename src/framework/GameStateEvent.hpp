#pragma once

#include "base/Event.hpp"

/// By this event a screen tells whoever shows it, the manager or a host screen, that it has gone.
struct GameStateEvent : Event {
    static constexpr EventKind<GameStateEvent> REMOVED {"GameStateRemoved"};
    static constexpr EventKind<Event> DISPLAYED {"GameStateDisplayed"};
    /// The screen asks for another frame rate now.
    static constexpr EventKind<Event> TIMER_CHANGE {"GameStateTimerChange"};

    GameStateEvent(
        EventKind<GameStateEvent> kind, std::string_view next, std::string_view init = {}, bool quick = false)
        : Event(kind.name), nextState(next), initState(init), quickDisplay(quick) {}

    /// The name of the screen to show now.
    std::string nextState;
    /// What the next screen shows first.
    std::string initState;
    /// Whether the next screen comes without its opening transition.
    bool quickDisplay = false;
};
