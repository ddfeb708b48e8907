/*
 * Lays a second sprite with the same sheet over the figure and fades it out as the guardian
 * appears. TowerView calls dress before it poses the figure, so a new level's sheet is in place
 * when the figure is set on its feet. The circle and its timer show only while the tower is
 * building.
 */
#include "battlefield/figures/GuardianView.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "battlefield/Common.hpp"

#include <algorithm>

using namespace Field;

namespace {

/// This share of the shadow lies above the lower edge of the tile.
constexpr double SHADOW_ON_TILE = 0.75;

SharedSheet sheetOf(SheetStore& sheets, const TowerDefinition& definition, int level) {
    return sheets.get(artLibrary().getTower(definition.getDebugName(level)));
}

} // namespace

GuardianView::GuardianView(SheetStore& sheets, const TowerDefinition& definition, int level)
    : TowerView(sheets, sheetOf(sheets, definition, level), {HALF_TILE, TILE}), _light(add<Sprite>(_figure.sheet())),
      _timer(add<Sprite>(sheets.get(artLibrary().castingCircleTimer()))),
      _circle(add<Sprite>(sheets.get(artLibrary().getTowerCastingCircle(definition.name())))) {
    setName("guardian");
    _circle.setName("castingCircle");
    auto& shadow = _ground.add<Sprite>(sheets.get(artLibrary().shadow()));
    shadow.setY(TILE - SHADOW_ON_TILE * shadow.height());
    // Needed here even for level 0, since dress acts only on a change of level.
    takeLevel(definition, level);
}

void GuardianView::dress(const Tower& tower, double) {
    if (tower.level() != _level) takeLevel(tower.definition(), tower.level());
    _light.setAlpha(1 - tower.appearProgress());
    _light.setVisible(_light.alpha() > 0);
    _circle.setVisible(tower.building());
    _timer.setVisible(tower.building());
    // The last frame stands for full progress: with 21 frames, half the work shows frame 10.
    if (tower.building()) _timer.setIndex(toInt(tower.buildProgress() * (_timer.sheet()->frameCount() - 1)));
}

void GuardianView::takeLevel(const TowerDefinition& definition, int level) {
    _level = level;
    const SharedSheet sheet = sheetOf(_sheets, definition, level);
    _figure.setSheet(sheet);
    _light.setSheet(sheet);
    // The last frame of a tower's sheet serves as the light. A new sheet needs this index and the
    // place set again.
    _light.setIndex(sheet->frameCount() - 1);
    _light.standOn(HALF_TILE, TILE);

    const int levels = std::min(definition.numberOfBuildLevels(), ProjectSettings::maxGuardianLevel());
    // The result is dropped, as the call is made only for the store. With three levels, level 2
    // asks for nothing more.
    if (level + 1 < levels) sheetOf(_sheets, definition, level + 1);
}
