#pragma once

#include "base/Event.hpp"

#include <string>
#include <utility>

/// Carries what a web page has answered, or a text with "error=" in it.
struct StageWebViewDataEvent : Event {
    static constexpr EventKind<StageWebViewDataEvent> DATA_RECEIVED {"dataReceived"};

    explicit StageWebViewDataEvent(std::string answer = "") : Event(DATA_RECEIVED.name), data(std::move(answer)) {}

    std::string data;
};
