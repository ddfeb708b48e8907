#pragma once

#include "walkthrough/game/ServiceCommands.hpp"
#include "walkthrough/game/Winnings.hpp"
#include "walkthrough/monkey/Monkey.hpp"

/// Teaches the random player the game: its errands, the login, how to defend a map, and the stand-in's faults.
class GameGuide : public MonkeyGuide {
public:
    GameGuide(ServiceCommands& service, Winnings& winnings) : _service(service), _winnings(winnings) {}

    WalkthroughCommands commands() override;
    std::vector<MonkeyErrand> errands() const override;
    std::vector<std::string> silentTargets() const override;
    std::string_view homeScreen() const override;
    MonkeyErrand wayHome() const override;

    bool actWithSkill(MonkeyHands& hands) override;
    void makeTrouble(MonkeyHands& hands) override;
    void endTrouble(MonkeyHands& hands) override;
    void interrupt(MonkeyHands& hands) override;
    void keepWaiting(MonkeyHands& hands) override;
    void checkAtHome(MonkeyHands& hands) override;

private:
    /// The name of a call or a file that the game has asked for before, or the word for all of either.
    std::string pickVictim(MonkeyHands& hands);

    ServiceCommands& _service;
    Winnings& _winnings;
};
