/*
 * Accepts tiles with a guardian, but not the pet's.
 */
#include "screens/tutorial/TutorialUpgradeTower.hpp"

#include "battle/Battle.hpp"

TutorialUpgradeTower::TutorialUpgradeTower(IGameHost& game)
    : TileMenuStep(
        game, "TutorialUpgradeTower",
        {&BrackleLibraryProxy::title_selectATower, &BrackleLibraryProxy::title_upgradeSell}) {}

bool TutorialUpgradeTower::accepts(const AbstractMapTile& tile) const {
    const Tower* tower = _game.battle().towerAt(tile);
    return tower && !tower->isPetTower();
}

void TutorialUpgradeTower::undo(const Deal& deal) {
    Battle& battle = _game.battle();
    // A tower still standing means an upgrade, which is undone by a reset to level one. An empty
    // tile means a sale, so the former school must be known.
    if (battle.towerAt(*deal.tile)) {
        battle.resetToLevelOne(*deal.tile);
    } else {
        battle.placeTower(deal.formerSchool.value(), *deal.tile);
    }
}
