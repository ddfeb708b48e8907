/*
 * Picks the frame of the clip from the overlay's age, which stands still while it is hidden. Ice
 * and fire play "appear" once and then go over to glints or a looping flame, until setActive hides
 * them. A chain hit loops from the start and ends by its age.
 */
#include "battlefield/figures/MonsterOverlay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Common.hpp"

using namespace Field;

namespace {

constexpr double FREEZE_ALPHA = 0.8;
constexpr double FIRE_ALPHA = 0.6;
constexpr int UPDATES_BETWEEN_GLINTS = 90;
constexpr double CHAIN_HIT_LIFE = 15; // Frames.

std::shared_ptr<Clip> artOf(MonsterOverlay::Kind kind) {
    if (kind == MonsterOverlay::Kind::Freeze) return artLibrary().freezeEffect();
    return kind == MonsterOverlay::Kind::Fire ? artLibrary().fireEffect() : artLibrary().chainLightningEnemyHit();
}

} // namespace

MonsterOverlay::MonsterOverlay(SheetStore& sheets, Kind kind) : Sprite(sheets.get(artOf(kind))), _kind(kind) {
    if (kind == Kind::Freeze) setAlpha(FREEZE_ALPHA);
    if (kind == Kind::Fire) setAlpha(FIRE_ALPHA);
    setVisible(false);
}

void MonsterOverlay::setActive(bool isActive) {
    // Callers may pass true at every update, and only the change from hidden to shown starts the
    // clip again.
    if (isActive && !visible()) restart();
    setVisible(isActive);
}

void MonsterOverlay::restart() {
    _age = 0;
    _glintAge = 0;
    _glintUpdates = 0;
    setVisible(true);
    show();
}

void MonsterOverlay::update(double step) {
    if (!visible()) return;
    if (_kind == Kind::Freeze && _age >= sheet()->lengthOf("appear")) {
        // The pause is counted in updates but the glint plays by the step, so double speed
        // shortens the glint and not the 90 updates between two starts.
        _glintUpdates = (_glintUpdates + 1) % UPDATES_BETWEEN_GLINTS;
        _glintAge = _glintUpdates == 0 ? 0 : _glintAge + step;
    }
    _age += step;
    show();
}

void MonsterOverlay::show() {
    if (_kind == Kind::ChainHit) {
        showLooped(_age);
        setVisible(_age < CHAIN_HIT_LIFE);
        return;
    }
    const int appearing = sheet()->lengthOf("appear");
    // If "appear" takes 10 frames, an age of 12 shows the flame at 2.
    if (_age < appearing)
        showOnce("appear", _age);
    else if (_kind == Kind::Freeze)
        showOnce("shine", _glintAge);
    else
        showLooped("flame", _age - appearing);
}
