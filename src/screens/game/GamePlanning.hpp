#pragma once

#include "screens/game/GamePhase.hpp"

/// The player spends the starting silver while no monster moves, and then taps Go.
class GamePlanning final : public GamePhase {
public:
    explicit GamePlanning(Game& game);

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void leaving() override;
    void released() override;

    void suggestTile();
    /// Returns whether the tap was on the back button. If so, the map is emptied and the pet is placed anew.
    bool tapBack(Point point);
};
