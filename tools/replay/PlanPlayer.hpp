#pragma once

#include "battle/Battle.hpp"
#include "replay/Plan.hpp"

#include <cstddef>
#include <cstdint>

/// Follows a plan in a battle. A caller that plays by taps asks what is due and does it itself; others call act().
class PlanPlayer {
public:
    /// The plan must outlive the player.
    explicit PlanPlayer(const Plan& plan) : _plan(plan) {}

    /// The next step, if it can be taken now: the silver suffices, and a guardian to upgrade is not being built.
    const Plan::Step* dueStep(const Battle& battle) const;
    void stepTaken() { ++_stepsTaken; }
    bool isSuperAttackDue(const Battle& battle) const;

    /// Takes every step that is due, and fires the super attack if it is.
    void act(Battle& battle);

private:
    const Plan& _plan;
    std::size_t _stepsTaken = 0;
};

struct PlanOutcome {
    bool isWon = false;
    int food = 0;
    /// The frames from Go to the end.
    int frames = 0;
    int score = 0;

    bool operator==(const PlanOutcome&) const = default;
};

/// Plays a battle that is still in planning to its end, at normal speed.
PlanOutcome playPlan(const Plan& plan, Battle& battle);
/// Plays a new battle with this seed.
PlanOutcome playPlan(const Plan& plan, std::uint64_t seed);
