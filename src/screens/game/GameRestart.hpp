#pragma once

#include "screens/game/GamePhase.hpp"

/// Begins a new attempt at the same map behind the black cover. The service is not told, and used power-ups stay used.
class GameRestart final : public GamePhase {
public:
    explicit GameRestart(Game& game);

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void resetMap();
};
