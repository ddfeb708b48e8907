#pragma once

#include "screens/tutorial/TileMenuStep.hpp"

/// The step in which the player buys a first guardian.
class TutorialSelectTower : public TileMenuStep {
public:
    explicit TutorialSelectTower(IGameHost& game);

private:
    bool accepts(const AbstractMapTile& tile) const override;
    void undo(const Deal& deal) override;
};
