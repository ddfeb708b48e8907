#include "screens/phase/PetPlacer.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battle/Battle.hpp"
#include "battlefield/Battlefield.hpp"
#include "battlefield/figures/PetView.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/FrameDisplay.hpp"
#include "drawing/SharedArt.hpp"
#include "hud/Placement.hpp"
#include "screens/phase/IGameHost.hpp"
#include "screens/phase/SelectedPet.hpp"
#include "screens/phase/TileTaps.hpp"
#include "widgets/Layout.hpp"
#include "widgets/UiSounds.hpp"

#include <algorithm>

namespace {

constexpr int TILES_ACROSS = 2;
constexpr double BLOCK = TILES_ACROSS * ProjectSettings::tileSize();
constexpr double CALLOUT_GAP = 5;
/// Below this line the callout would meet the buttons.
constexpr double CALLOUT_LIMIT = PLAY_HEIGHT - 40;

DisplayObject& addRange(Container& block, const PetChoice& pet) {
    const TowerDefinition& school = *TowerLibrary::getInstance().getTowerDefinition(pet.school);
    const int level = std::min(pet.guardianLevel(), school.numberOfBuildLevels() - 1);
    const double diameter = 2 * (school.getAttackRadius(level) + ProjectSettings::tileSize());
    DisplayObject& range = addArt(block, artLibrary().towerHitPreview());
    range.setScale(diameter / range.width());
    range.setName("range");
    range.setVisible(false);
    center(range, {BLOCK / 2, BLOCK / 2});
    return range;
}

/// The pet stands on the platform of its own level. That of a bought upgrade comes when it is placed.
DisplayObject& addPreview(Container& block, const PetChoice& pet) {
    block.add<ArtDisplay>(artLibrary().cursor(), TILES_ACROSS).setName("petCursor");
    auto& preview =
        block.add<ArtDisplay>([art = selectedPetArt(), pet] { return drawPetPreview(art, pet.school, pet.level); });
    preview.setY(BLOCK - preview.height());
    return preview;
}

} // namespace

PetPlacer::PetPlacer(IGameHost& game, const PetChoice& pet, Callout callout)
    : _game(game), _pet(pet), _block(add<Container>()), _range(addRange(_block, pet)),
      _preview(addPreview(_block, pet)), _callout(add<FrameDisplay>(artLibrary().calloutPlacePet())) {
    setPointerMode(PointerMode::None);
    _callout.setName("petCallout");
    _callout.setVisible(callout == Callout::Shown);
    _game.battlefield().setPetArt(selectedPetArt());
    moveTo(pointerIn(_game.zoomLayer()));
}

void PetPlacer::update() {
    follow(pointerIn(_game.zoomLayer()));
    _preview.setAlpha(_pulse.step());
}

void PetPlacer::showRange() {
    _range.setVisible(true);
    follow(pointerIn(_game.zoomLayer()));
}

PetPlacer::Tap PetPlacer::tap(Point point) {
    Battle& battle = _game.battle();
    if (_isSelected && isInBlock(point) && battle.placePet(_pet, *_tile)) {
        playSound(SOUND_SMALL_CLICK);
        setVisible(false);
        return Tap::Placed;
    }

    // A quick finger comes and goes between two frames, so the block may not have followed it yet.
    follow(point);
    if (!Map::hasGridSpot(point.x, point.y) || !battle.hasRoomForPet(*_tile)) {
        playSound(SOUND_DENY);
        return Tap::Refused;
    }
    _isSelected = true;
    _range.setVisible(true);
    _pulse.restart();
    return Tap::Selected;
}

void PetPlacer::follow(Point pointer) {
    if (_isSelected && !isInBlock(pointer)) {
        _isSelected = false;
        _range.setVisible(false);
    }
    if (!_isSelected) moveTo(pointer);
}

void PetPlacer::moveTo(Point point) {
    const int column = std::clamp(Map::xToColumn(point.x), 0, ProjectSettings::columns() - TILES_ACROSS);
    const int row = std::clamp(Map::yToRow(point.y), 0, ProjectSettings::rows() - TILES_ACROSS);
    _tile = _game.battle().map().getGridSpot(column, row);
    _block.setPosition(_tile->x(), _tile->y());
    placeCallout();
}

void PetPlacer::placeCallout() {
    centerX(_callout, _block.x() + BLOCK / 2);
    _callout.setX(std::clamp(_callout.x(), 0., PLAY_WIDTH - _callout.width()));

    const double below = _block.y() + BLOCK + CALLOUT_GAP;
    const double above = _block.y() + _preview.y() - _callout.height();
    const bool fitsBelow = below + _callout.height() <= CALLOUT_LIMIT;
    _callout.setFrame(fitsBelow ? 0 : 1);
    _callout.setY(fitsBelow ? below : above);
}

bool PetPlacer::isInBlock(Point point) const {
    const Point inBlock {point.x - _block.x(), point.y - _block.y()};
    return inBlock.x >= 0 && inBlock.x <= BLOCK && inBlock.y >= 0 && inBlock.y <= BLOCK;
}
