#pragma once

#include "walkthrough/Command.hpp"
#include "walkthrough/monkey/MonkeyHands.hpp"

#include <string>
#include <string_view>
#include <vector>

/// What the random player is after for a while. Without errands it would hardly ever get through a long screen.
struct MonkeyErrand {
    /// It lasts at most this long, and at least half as long.
    double seconds = 60;
    /// It prefers the targets whose names begin like one of these.
    std::vector<std::string_view> wanted {};
    /// It seldom taps the targets whose names begin like one of these.
    std::vector<std::string_view> shunned {};
    /// How often MonkeyGuide::actWithSkill is asked first, from 0 to 1.
    double skill = 0;
};

/// What the random player knows about one application.
class MonkeyGuide {
public:
    virtual ~MonkeyGuide() = default;

    /// The lines that the guide plays, besides those for the device and the pointer.
    virtual WalkthroughCommands commands() { return {}; }
    virtual std::vector<MonkeyErrand> errands() const { return {MonkeyErrand {}}; }
    /// The names of objects that do not listen for taps themselves, because something else hands them theirs.
    virtual std::vector<std::string> silentTargets() const { return {}; }
    /// The screen that must be within reach from everywhere.
    virtual std::string_view homeScreen() const = 0;
    /// The errand that leads to the home screen. The player is trapped when its seconds do not suffice.
    virtual MonkeyErrand wayHome() const { return {}; }

    /// Does what chance alone would not, such as typing a password. Returns false when there is nothing of that kind.
    virtual bool actWithSkill(MonkeyHands&) { return false; }
    /// Makes something go wrong outside the application.
    virtual void makeTrouble(MonkeyHands&) {}
    virtual void endTrouble(MonkeyHands&) {}
    /// Makes something arrive from outside while the application is busy and nothing can be tapped.
    virtual void interrupt(MonkeyHands&) {}
    /// Sees to it that the application is likely to wait for something when it is killed.
    virtual void keepWaiting(MonkeyHands&) {}
    /// Is called on the home screen, while nothing is wrong outside. It throws when the application has lost something.
    virtual void checkAtHome(MonkeyHands&) {}
};

/// The lines that let the random player play: see docs/walkthroughs.md. They refer to the guide.
WalkthroughCommands monkeyCommands(MonkeyGuide& guide);
