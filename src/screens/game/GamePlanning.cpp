/*
 * Lets the player build on the map until the Go button leads to the play phase, or the back button
 * undoes the planning. TileTaps handles the taps, but its intercept lets tapBack() claim those on
 * the back button. The action of the Go button points into this phase, so released() must hide
 * that button again.
 */
#include "screens/game/GamePlanning.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battle/Battle.hpp"
#include "battlefield/Battlefield.hpp"
#include "battlefield/map/TileArt.hpp"
#include "hud/GameUI.hpp"
#include "hud/Placement.hpp"
#include "screens/game/Game.hpp"
#include "screens/phase/FadingTitle.hpp"
#include "screens/phase/TileTaps.hpp"
#include "settings/ScreenNames.hpp"

#include <utility>

namespace {

// On an easy map a hint points at the first of these tiles that the pet leaves free. It covers two at most.
constexpr int SUGGESTED_COLUMNS[] {8, 7, 9};
constexpr int SUGGESTED_ROW = 8;

} // namespace

struct GamePlanning::View : ScreenView {
    View(Game& game, TileTapOptions options) : taps(game, std::move(options)) {}

    /// It is not in the group of buttons, because an open menu comes before it.
    IButton& back = addBackButton(*this);
    FadingTitle& title = add<FadingTitle>(artLibrary().planningTitle());
    TileTaps taps;
};

GamePlanning::GamePlanning(Game& game) : GamePhase(game, GAME_STATE_PLANNING) {}

void GamePlanning::build(std::string_view) {
    makeView<View>(
        _game, TileTapOptions {.intercept = [this](Point point) { return tapBack(point); }, .hidesCursor = false});
    _game.setPanControlsActive(true);
    GameUI& ui = _game.gameUI();
    ui.helpCallback = openHelp;
    ui.showGoButton([this] { leaveFor(GAME_STATE_PLAY); });
    ui.initPowerUps(false);
    if (_game.map().challenge() <= 1) suggestTile();
}

void GamePlanning::suggestTile() {
    for (const int column : SUGGESTED_COLUMNS) {
        const AbstractMapTile& tile = *_game.map().getGridSpot(column, SUGGESTED_ROW);
        // The pet already stands, and a tile that it covers is passed over: with the pet on
        // columns 7 and 8, the hint points at column 9.
        if (_game.battle().towerAt(tile)) continue;
        _game.gameUI().activateHelperText(cornerOf(tile));
        return;
    }
}

bool GamePlanning::tapBack(Point point) {
    IButton& back = viewAs<View>().back;
    // False leaves the tap to the tiles.
    if (!back.hitArea().contains(point)) return false;
    if (!back.hitArea().contains(pressIn(_game.zoomLayer()))) return true; // A drag has ended here.
    back.displayOverState();
    playSound(SOUND_SMALL_CLICK);

    Battle& battle = _game.battle();
    battle.removeAllNonPetTowers();
    battle.removePetTower();
    // The silver is reset along with the towers, so that what was spent on them is not lost when
    // planning begins again.
    battle.resetSilver();
    _game.gameUI().deactivateHelperText();
    leaveFor(GAME_STATE_PET_PLACEMENT);
    return true;
}

void GamePlanning::step(double offset) {
    View& view = viewAs<View>();
    view.title.update();
    // The back button is outside the view's group of buttons, so it needs an update of its own.
    view.back.update(offset);
    _game.battlefield().update(offset);
    _game.gameUI().update(0);
    view.taps.update();
}

void GamePlanning::leaving() {
    // The taps are stopped here and again in released(), so stop() must bear a second call.
    viewAs<View>().taps.stop();
}

void GamePlanning::released() {
    viewAs<View>().taps.stop();
    _game.gameUI().hideGoButton();
    _game.gameUI().helpCallback = nullptr;
}
