/*
 * Copies a shot's values unchanged, since resistances come in only when Enemy::damage() applies
 * the hit. A field added to Hit keeps its default until it is copied here too.
 */
#include "battle/Hit.hpp"

Hit Hit::of(const ProjectileDefinition& shot) {
    return {
        .school = shot.type,
        .damage = shot.damage,
        .slow = shot.slow,
        .slowDuration = shot.slowDuration,
        .dotDamage = shot.dotDamage,
        .dotDuration = shot.dotDuration,
        .instantKillChance = shot.instantKillChance,
        .splashRadius = shot.splashRadius,
        .splashDamage = shot.splashDamage,
        .splashKillChance = shot.splashKillChance,
        .chain = shot.chain,
        .chainMod = shot.chainMod,
        .maxSplashRadius = shot.maxSplashRadius,
    };
}
