#include "battle/MapEffectManager.hpp"

#include "base/Numbers.hpp"
#include "battle/Enemy.hpp"

#include <ranges>

namespace {

/// The rim of a crater does no harm. It is this wide in a crater of the size for which the picture was drawn.
constexpr int RIM = 10;
constexpr int DRAWN_SIZE = 96;

} // namespace

bool SunCrater::touches(const Enemy& enemy) const {
    const int rim = RIM * size / DRAWN_SIZE;
    const bool isAcross = enemy.x() + enemy.width() >= position.x + rim && enemy.x() <= position.x + size - rim;
    const bool isAlong = enemy.y() + TILE_SIZE >= position.y + rim && enemy.y() <= position.y + size - rim;
    return isAcross && isAlong;
}

void MapEffectManager::addCrater(Spot corner, const ProjectileDefinition& shot) {
    const int offset = halved(TILE_SIZE - shot.craterSize);
    _craters.push_back({
        .id = _arena.newId(),
        .position = {corner.x + offset, corner.y + offset},
        .size = shot.craterSize,
        .framesLeft = static_cast<double>(shot.craterDuration),
        .slow = shot.slow,
        .dotDamage = shot.dotDamage,
        .dotDuration = shot.dotDuration,
    });
}

void MapEffectManager::update(double dt, std::span<Enemy* const> enemies) {
    // The oldest crater acts last, so it is the one that sets the length of a burn.
    for (SunCrater& crater : _craters | std::views::reverse) {
        for (Enemy* enemy : enemies) {
            if (crater.touches(*enemy)) enemy->addEnvironmentEffect(crater.slow, crater.dotDamage, crater.dotDuration);
        }
        crater.framesLeft -= dt;
    }
    std::erase_if(_craters, [](const SunCrater& crater) { return crater.framesLeft <= 0; });
}
