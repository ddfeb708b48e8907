#include "screens/tutorial/TileMenuStep.hpp"

#include "battle/Battle.hpp"
#include "hud/GameUI.hpp"
#include "screens/phase/FadingTitle.hpp"
#include "settings/GameEvents.hpp"
#include "settings/ProjectSettings.hpp"

namespace {

constexpr SectionFraming FRAMING {.gameUIVisible = true, .overlayVisible = false};
constexpr int FRAMES_AFTER_DEAL = ProjectSettings::defaultFrameRate();
/// From this row on, the menu at a tile stays below the usual place of a title.
constexpr int FIRST_ROW_UNDER_TITLE = 7;
/// Here a title stands between the menu of a higher row and the buttons along the bottom edge.
constexpr double TITLE_UNDER_MENU = 345;

} // namespace

TileMenuStep::TileMenuStep(IGameHost& game, std::string_view name, Titles titles)
    : AbstractTutorialSection(game, name, FRAMING), _titles(titles) {}

void TileMenuStep::restoreToInitialState() {
    if (!_deal) return;
    _game.battle().addSilver(_deal->price);
    undo(*_deal);
    _deal.reset();
}

void TileMenuStep::build() {
    BrackleLibraryProxy& library = artLibrary();
    _tileTitle = &add<FadingTitle>((library.*_titles.selectTile)());
    _menuTitle = &add<FadingTitle>((library.*_titles.useMenu)());
    _menuTitle->dismiss();
    addBackButton();
    _framesToWait = FRAMES_AFTER_DEAL;
    listenToTiles();
}

void TileMenuStep::step() {
    _tileTitle->update();
    _menuTitle->update();
    const bool isWaitOver = isConcluded() && !isBuilding() && --_framesToWait == 0;
    _game.gameUI().updateOpenMenu();
    _game.battle().updateGuardians(1);
    if (isWaitOver) send(EVENT_NEXT);
}

void TileMenuStep::tapped(Point) {
    const AbstractMapTile* tile = _taps->selectedTile();
    if (!_game.gameUI().menuOpen() || !tile) return;
    _tileTitle->fadeOut();
    _menuTitle->moveTo(tile->row() < FIRST_ROW_UNDER_TITLE ? TITLE_UNDER_MENU : FadingTitle::USUAL_TOP);
    _menuTitle->show();
}

// A pause also closes the menu, which would otherwise lie on top of the question about skipping.
void TileMenuStep::pauseChanged() {
    _taps->stop();
    if (takesInput()) listenToTiles();
}

void TileMenuStep::released() {
    _taps->stop();
}

template <class... Arguments> void TileMenuStep::recordCallsOf(std::function<void(Arguments...)>& callback) {
    callback = [this, command = callback](Arguments... arguments) { makeDeal([&] { command(arguments...); }); };
}

void TileMenuStep::listenToTiles() {
    _taps.emplace(_game, TileTapOptions {.intercept = [this](Point tap) { return refuse(tap); }, .allowsMoves = false});
    GameUI& ui = _game.gameUI();
    recordCallsOf(ui.towerPurchaseCallback);
    recordCallsOf(ui.towerUpgradeCallback);
    recordCallsOf(ui.towerSaleCallback);
}

bool TileMenuStep::refuse(Point tap) const {
    const AbstractMapTile* tile = tileAt(_game.battle().map(), tap);
    if (!tile || accepts(*tile)) return false;
    playSound(SOUND_DENY);
    return true;
}

void TileMenuStep::makeDeal(const std::function<void()>& command) {
    const Battle& battle = _game.battle();
    Deal deal;
    deal.tile = _taps->selectedTile();
    if (!deal.tile) return;
    if (const Tower* tower = battle.towerAt(*deal.tile)) deal.formerSchool = tower->school();
    const int silverBefore = battle.silver();
    command();
    deal.price = silverBefore - battle.silver();

    _deal = deal;
    _taps->stop();
    _menuTitle->fadeOut();
    conclude();
}

bool TileMenuStep::isBuilding() const {
    const Tower* tower = _game.battle().towerAt(*_deal->tile);
    return tower && tower->building();
}
