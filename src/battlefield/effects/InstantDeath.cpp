/*
 * Copies the monster's sheet, frame and direction once, sets the skull over the copy, and from
 * then on derives height and alpha from the age alone.
 */
#include "battlefield/effects/InstantDeath.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Common.hpp"

using namespace Field;

namespace {

constexpr double DEATH_FRAMES = 60; // Frames.
constexpr double DEATH_RISE = 200;
/// From the top of the skull to the top of the monster.
constexpr double SKULL_LIFT = 43;

} // namespace

InstantDeath::InstantDeath(SheetStore& sheets, const Sprite& monster) : _ghost(add<Container>()) {
    auto& body = _ghost.add<Sprite>(monster.sheet());
    body.setIndex(monster.index());
    // A negative scale means that the monster was mirrored, so the ghost keeps its direction.
    body.standOn(HALF_TILE, MONSTER_FEET, monster.scaleX() < 0);

    auto& mark = _ghost.add<Sprite>(skull(sheets));
    mark.standOn(HALF_TILE, body.y() - SKULL_LIFT + mark.height());
}

SharedSheet InstantDeath::skull(SheetStore& sheets) {
    return sheets.get(artLibrary().getEffect("deathEffect"));
}

void InstantDeath::update(double step) {
    _age += step;
    // Halfway, at age 30, the ghost is 100 units up and half transparent.
    _ghost.setY(-DEATH_RISE * _age / DEATH_FRAMES);
    _ghost.setAlpha(1 - _age / DEATH_FRAMES);
}

bool InstantDeath::isOver() const {
    return _age >= DEATH_FRAMES;
}
