#pragma once

#include "screens/common/FadingScreen.hpp"

#include <string_view>

class Game;

/// The base of the game screen's own phases. Unless it asks for a fade, a phase is there at once, and goes at the end
/// of the frame in which it names what follows.
class GamePhase : public FadingScreen {
protected:
    GamePhase(Game& game, std::string_view name, Fade fade = Fade::None)
        : FadingScreen(name, {.in = fade, .out = fade}), _game(game) {}

    /// Adds the button at the lower left by which the player goes one step back. Its margin ends below the grid.
    static IButton& addBackButton(Container& parent);
    /// Opens the help on its page about guardians.
    static void openHelp();

    Game& _game;
};
