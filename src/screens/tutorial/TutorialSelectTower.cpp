/*
 * Opens the menu on tiles that the battle calls available.
 */
#include "screens/tutorial/TutorialSelectTower.hpp"

#include "battle/Battle.hpp"

TutorialSelectTower::TutorialSelectTower(IGameHost& game)
    : TileMenuStep(
        game, "TutorialSelectTower",
        {&BrackleLibraryProxy::title_selectSquare, &BrackleLibraryProxy::title_selectATower}) {}

bool TutorialSelectTower::accepts(const AbstractMapTile& tile) const {
    return _game.battle().isAvailable(tile);
}

// The deal is not needed: clearing all guardians but the pet covers whichever tile was used.
void TutorialSelectTower::undo(const Deal&) {
    _game.battle().removeAllNonPetTowers();
}
