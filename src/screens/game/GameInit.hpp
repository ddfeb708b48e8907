#pragma once

#include "screens/game/GamePhase.hpp"

/// The start of a map. Behind the loading screen it tells the service, which takes the energy, and draws the art. A
/// player without enough energy may buy some, or play for prizes instead.
class GameInit final : public GamePhase {
public:
    explicit GameInit(Game& game);

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void resumed(std::string_view init) override;
    void leaving() override;

    void callForTraining();
    void callForPrizes();
    void fail(int code, std::string_view message);
    void askAboutEnergy();
    void prepareMap();
    void fadeLoadingScreen();
    void beginMap();
};
