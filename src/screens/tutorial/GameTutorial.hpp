#pragma once

#include "screens/common/FadingScreen.hpp"
#include "screens/phase/IGameHost.hpp"

/// The phase of the game screen that teaches, step by step, over the live map.
///
/// Displayed with TUTORIAL_POWER_UPS it presents the power-ups; with any other name it runs the introduction. However
/// it ends, it leaves an empty map and the starting silver behind, and tells the game the outcome. It hands over to the
/// placing of the pet, or to the choice of one.
class GameTutorial : public FadingScreen {
public:
    explicit GameTutorial(IGameHost& game);

    void pause(bool pause = true, std::string_view init = {}) override;

private:
    class View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void released() override;

    IGameHost& _game;
};
