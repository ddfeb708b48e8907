/*
 * Carries out a plan in a running battle, strictly in the order of its steps. dueStep() only looks
 * at the next step; whoever takes it must then call stepTaken(), as act() does. A step that cannot
 * be taken yet holds up all that follow it, even cheaper ones. playPlan() places the pet, acts
 * once before the start and then once before each update.
 */
#include "replay/PlanPlayer.hpp"

#include "base/Random.hpp"

#include <algorithm>

const Plan::Step* PlanPlayer::dueStep(const Battle& battle) const {
    if (_stepsTaken == _plan.steps.size()) return nullptr;

    const Plan::Step& step = _plan.steps[_stepsTaken];
    if (step.kind == Plan::Step::Kind::Build) {
        const int price = TowerLibrary::getInstance().getTowerDefinition(step.school)->getCost(0);
        return price <= battle.silver() ? &step : nullptr;
    }
    const Tower* tower = battle.towerAt(*step.tile);
    // With no tower on the tile the step is not due, so the plan waits here.
    return tower && !tower->building() && tower->upgradeCost() <= battle.silver() ? &step : nullptr;
}

bool PlanPlayer::isSuperAttackDue(const Battle& battle) const {
    if (!_plan.superAttackSteps || !battle.superAttack().isCharged()) return false;
    const auto isNear = [this](const Enemy* enemy) { return enemy->pathCountToEnd() <= *_plan.superAttackSteps; };
    return std::ranges::any_of(battle.enemies(), isNear);
}

void PlanPlayer::act(Battle& battle) {
    // Several steps can fall due in one frame, so this goes on until the silver runs short, a
    // guardian is still being built or the plan is done.
    while (const Plan::Step* step = dueStep(battle)) {
        if (step->kind == Plan::Step::Kind::Build) {
            battle.buyTower(step->school, *step->tile);
        } else {
            battle.upgradeTower(*step->tile);
        }
        stepTaken();
    }
    if (isSuperAttackDue(battle)) battle.fireSuperAttack();
}

PlanOutcome playPlan(const Plan& plan, Battle& battle) {
    if (plan.pet) battle.placePet({.school = plan.pet->school}, *plan.pet->tile);
    PlanPlayer player(plan);
    player.act(battle);
    battle.start();

    int frames = 0;
    for (; !battle.isOver(); ++frames) {
        player.act(battle);
        battle.update(1);
    }
    const bool isWon = battle.stage() == Battle::Stage::Won;
    return {.isWon = isWon, .food = battle.food(), .frames = frames, .score = battle.score().total()};
}

PlanOutcome playPlan(const Plan& plan, std::uint64_t seed) {
    Random random(seed);
    Battle battle(*plan.map, random);
    return playPlan(plan, battle);
}
