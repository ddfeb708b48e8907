#pragma once

#include "screens/game/GamePhase.hpp"

/// The player puts the pet on the map, before any guardian is built.
class GamePetPlacement final : public GamePhase {
public:
    explicit GamePetPlacement(Game& game);

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void released() override;

    /// Tells the player, once for each selected pet, that its art has failed and who stands in.
    void explainMissingArt(View& view);
    void tap(Point point);
    void goBack();
};
