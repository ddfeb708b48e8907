/*
 * Looks up the splash, sound and shake of a shot by its school in a fixed table.
 */
#include "battlefield/shots/Impact.hpp"

#include <algorithm>

namespace {

constexpr Impact IMPACTS[] {
    {.school = School::Ice, .splash = EffectKind::IceSplash, .sound = "iceBlast"},
    {.school = School::Balance, .splash = EffectKind::BalanceSplash, .sound = "balanceBlast"},
    {.school = School::Fire, .splash = EffectKind::FireSplash, .sound = "fireBlast"},
    {.school = School::Sun, .splash = EffectKind::SunSplash, .sound = "sunTower", .shake = 1},
    {.school = School::Death, .splash = EffectKind::DeathSplash, .sound = "fireBlast"},
    {.school = School::Myth, .splash = std::nullopt, .sound = "enemyHit"},
};

} // namespace

const Impact* impactOf(const ProjectileDefinition& shot) {
    // A death shot without a splash strikes in silence.
    if (shot.type == School::Death && shot.splashRadius <= 0) return nullptr;
    // A school without a row, such as Star, gives the end of the table and so null. Other results
    // point into the table itself, so callers never free them.
    const Impact* impact = std::ranges::find(IMPACTS, shot.type, &Impact::school);
    return impact == std::end(IMPACTS) ? nullptr : impact;
}
