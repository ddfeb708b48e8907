#pragma once

#include "screens/tutorial/TileMenuStep.hpp"

/// The step in which the player upgrades or sells the guardian that was bought before.
class TutorialUpgradeTower : public TileMenuStep {
public:
    explicit TutorialUpgradeTower(IGameHost& game);

private:
    bool accepts(const AbstractMapTile& tile) const override;
    void undo(const Deal& deal) override;
};
