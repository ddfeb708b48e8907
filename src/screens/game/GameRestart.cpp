/*
 * Fades the screen down, resets the battle and the display once the fade is finished, then fades
 * up and moves on to the first pet phase.
 */
#include "screens/game/GameRestart.hpp"

#include "battle/Battle.hpp"
#include "hud/GameUI.hpp"
#include "screens/game/Game.hpp"
#include "screens/phase/SelectedPet.hpp"
#include "settings/ScreenNames.hpp"

struct GameRestart::View : ScreenView {
    bool isMapReset = false;
};

GameRestart::GameRestart(Game& game) : GamePhase(game, GAME_STATE_RESTART) {}

void GameRestart::build(std::string_view) {
    makeView<View>();
}

void GameRestart::step(double offset) {
    View& view = viewAs<View>();
    // The flag separates the two fades, so that the reset runs once, on the step that completes
    // the fade down.
    if (view.isMapReset) {
        if (_game.fadeUp(offset)) leaveFor(firstPetPhase());
    } else if (_game.fadeDown(offset)) {
        resetMap();
        view.isMapReset = true;
    }
}

void GameRestart::resetMap() {
    GameUI& ui = _game.gameUI();
    ui.reset();
    ui.deactivateHelperText();
    ui.initPowerUps(false);
    _game.battle().restart();
    ProjectSettings::getInstance().wavesRemaining = _game.map().waveCount();
}
