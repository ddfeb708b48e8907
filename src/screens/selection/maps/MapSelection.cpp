/*
 * Runs the map screen through a View that holds the shown world, the selected map and the slide
 * between worlds. Taps on the grid, swipes and arrows lead to selectMap() or startSlide(); step()
 * then moves the slide, which calls showWorld() halfway and selectMap() on arrival. The play
 * button goes through the checks in play() before goToGame() writes the choice for the game and
 * leaves. showWorld() sets the world that isForSale() and selectMap() look at, so it has to run
 * before selectMap(). The position is read when the View is built and stored when the screen is
 * released.
 */
#include "screens/selection/maps/MapSelection.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "drawing/animation/SharpMover.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/GameStateManager.hpp"
#include "player/maps/LastPlayedMapTracker.hpp"
#include "player/maps/MapProgress.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/common/EnergyDialog.hpp"
#include "screens/selection/maps/MapGrid.hpp"
#include "screens/selection/maps/MapInformationDisplay.hpp"
#include "screens/selection/maps/MapPreview.hpp"
#include "screens/selection/maps/PlayControls.hpp"
#include "screens/selection/maps/WorldSlide.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"
#include "widgets/panels/MenuBackgroundDisplay.hpp"

#include <memory>
#include <vector>

namespace {

constexpr double HEADING_TOP = 6;
constexpr Rect BANNER {70, 46, 500, 46};
constexpr double ARROW_OVERLAP = 20;
constexpr Rect WORLD_NAME {130, 49, 380, 32};
constexpr Rect CAPTION {30, 87, 580, 24};
constexpr Point GRID {36, 132};
/// Medals and upgrade marks reach so far beyond the right edge of the grid.
constexpr double GRID_OVERHANG = 11;
// The prompt is a child of the view and not of the grid, so it does not slide along; startSlide()
// hides it.
constexpr Point PROMPT {GRID.x + 48, GRID.y + 80};
constexpr Point INFORMATION {402, 128};
constexpr Point MAIN_MENU_BUTTON {30, 421};
constexpr Point SHOP_BUTTON {150, 421};
constexpr Rect PLAY_BUTTON {404, 416, 201, 57};
constexpr double DIALOG_WIDTH = 525;
constexpr double DIALOG_BUTTON_WIDTH = 180;

constexpr EnergyDialog::ButtonIds ENERGY_BUTTONS {
    .playForPrizes = "mapSelection_playForCodes",
    .playForFun = "mapSelection_playForFun",
    .buyEnergy = "mapSelection_buyEnergy",
};

// The text has to come first, because both the fit and the middle depend on its size.
void showCentered(TextField& field, std::string_view text, const Rect& box) {
    field.setText(text);
    shrinkToFit(field, box.width, box.height);
    center(field, middleOf(box));
}

// The record is made anew at each call, so that after a login in the meantime the position is
// stored under the new user's name.
LastPlayedMapTracker userRecord() {
    return LastPlayedMapTracker(LoginInformation::getInstance().userName());
}

} // namespace

class MapSelection::View : public ScreenView {
public:
    explicit View(MapSelection& screen);

    void step(double offset);
    /// Shows what an overlay or a late login may have changed: who plays, their energy, and the worlds and guardians
    /// that they own.
    void refresh();
    void storePosition() const { userRecord().setLastPlayed(_worldIndex, _mapIndex); }

private:
    void addHeading();
    IButton& addArrow(std::string_view name, std::shared_ptr<Clip> art, Turn turn);
    void addButtons();
    void listen();
    /// Shows those buttons and controls that the present player has.
    void refreshControls();

    const World& worldAt(int index) const;
    const Map& selectedMap() const { return *worldAt(_worldIndex).maps.at(static_cast<std::size_t>(_mapIndex)); }
    // This counts from _worldIndex, so it names the target of a slide only until showWorld() has
    // changed the index.
    int neighbour(Turn turn) const;
    bool isForSale() const { return !MapProgress::isWorldPurchased(worldAt(_worldIndex)); }
    bool isAtRest() const { return _screen.takesInput() && !_slide.isRunning(); }
    void showWorld(int index);
    void selectMap(int index);
    void showOffer();
    void startSlide(Turn turn);
    void stepSlide(double offset);
    void showSliding();

    void openShop(std::string_view tab);
    void play();
    void askAboutEnergy();
    void goToGame();

    MapSelection& _screen;
    int _worldIndex = 0;
    /// The place of the selected map in its world. It is kept while a world that is for sale is shown.
    int _mapIndex = 0;
    // The overhang counts as part of the width, so a slide to the left does not swap the worlds
    // while marks still stick out into the screen.
    WorldSlide _slide {GRID.x, MapGrid::WIDTH + GRID_OVERHANG};

    MenuBackgroundDisplay& _background = add<MenuBackgroundDisplay>(MenuBackgroundDisplay::WIDE);
    TextField* _worldName = nullptr;
    TextField* _caption = nullptr;
    std::vector<IButton*> _arrows;
    IButton* _shop = nullptr;
    /// Whether the controls are those of a logged-in player.
    bool _showsLogin = false;
    MapGrid& _grid = add<MapGrid>([this](int place) {
        // A tap on the map already selected is ignored, so its hop and banner do not start again.
        if (isAtRest() && !isForSale() && place != _mapIndex) selectMap(place);
    });
    /// The sign that pops up over a world that is for sale.
    SharpMover& _prompt =
        add<SharpMover>(artLibrary().mapPurchasePrompt(), "graphic", std::vector<AnimationName> {{"appear"}});
    MapInformationDisplay& _information = add<MapInformationDisplay>([this] { openShop(CROWN_SHOP_TOWERS); });
    PlayControls& _controls = add<PlayControls>();
};

MapSelection::View::View(MapSelection& screen) : _screen(screen) {
    addHeading();
    _grid.setPosition(GRID.x, GRID.y);
    _prompt.setName("buyMaps");
    _prompt.setPosition(PROMPT.x, PROMPT.y);
    _prompt.setPointerMode(PointerMode::Button);
    _information.setName("mapInformation");
    _information.setPosition(INFORMATION.x, INFORMATION.y);
    addButtons();
    listen();
    refreshControls();

    const LastPlayedMapTracker last = userRecord();
    // This is set before the world is known to be playable: selectMap() returns early for a world
    // on sale, and the user's last map is then kept for storePosition().
    _mapIndex = last.lastPlayedMap();
    showWorld(last.lastPlayedWorld());
    selectMap(_mapIndex);
}

void MapSelection::View::addHeading() {
    BrackleLibraryProxy& library = artLibrary();
    heading = &add<ArtDisplay>(library.textLevelSelect());
    heading->setName("heading");
    heading->setY(HEADING_TOP);
    centerX(*heading);
    add<ArtDisplay>(library.bannerMedium()).setPosition(BANNER.x, BANNER.y);
    _worldName = &addLabel(*this, "", {.size = 24});
    _worldName->setName("worldName");
    _caption = &addLabel(*this, "", {.size = 17});

    IButton& previous = addArrow("previousWorld", library.arrowPrevious(), Turn::Previous);
    // The left arrow ends 20 units inside the banner, at 70 + 20 = 90, whatever its width; the
    // right one starts at 570 - 20 = 550.
    previous.setX(BANNER.x + ARROW_OVERLAP - previous.width());
    addArrow("nextWorld", library.arrowNext(), Turn::Next).setX(BANNER.right() - ARROW_OVERLAP);
}

IButton& MapSelection::View::addArrow(std::string_view name, std::shared_ptr<Clip> art, Turn turn) {
    auto& arrow = add<VectorCopyButton>(*art);
    // The capture refers to the button itself and not to this local name, so it stays valid after
    // the return. The arrow remains selected until stepSlide() sees the arrival.
    const auto tapped = [this, &arrow, turn] {
        arrow.setSelected(true);
        startSlide(turn);
    };
    buttons.adopt(arrow, tapped, {.clickSound = SOUND_SMALL_CLICK, .hoverSound = NO_SOUND});
    arrow.setName(name);
    centerY(arrow, BANNER.y + BANNER.height / 2);
    _arrows.push_back(&arrow);
    return arrow;
}

void MapSelection::View::addButtons() {
    BrackleLibraryProxy& library = artLibrary();
    buttons.add(*this, "mainMenu", library.buttonMainMenuTiny(), [this] { _screen.leaveFor(TITLE_STATE); })
        .setPosition(MAIN_MENU_BUTTON.x, MAIN_MENU_BUTTON.y);

    const auto openFeatured = [this] { openShop(CROWN_SHOP_FEATURED); };
    _shop = &buttons.add(*this, "shop", library.buttonShopMapSelection(), openFeatured, {.hoverSound = NO_SOUND});
    _shop->setPosition(SHOP_BUTTON.x, SHOP_BUTTON.y);

    // It clicks only when the map can be played.
    buttons.add(*this, "mapSelection_play", PLAY_BUTTON, [this] { play(); }, {.clickSound = NO_SOUND});
}

void MapSelection::View::listen() {
    listenings.on(_prompt, EventType::CLICK, [this] { openShop(CROWN_SHOP_MAPS); });
    listenings.on(*this, EventType::SWIPE, [this](SwipeEvent& swipe) {
        // The worlds follow the finger: a swipe to the right has a positive offset and brings in
        // the previous one from the left. A swipe without a horizontal part does nothing.
        if (isAtRest() && swipe.offsetX != 0) startSlide(swipe.offsetX > 0 ? Turn::Previous : Turn::Next);
    });
}

void MapSelection::View::refreshControls() {
    _showsLogin = LoginInformation::getInstance().loggedIn();
    _shop->setVisible(_showsLogin && ProjectSettings::getInstance().webCrownStoreAvailable);
    _controls.refresh();
    // refresh() leaves the chooser's visibility alone, so setSliding() has to follow it to show or
    // hide the chooser for the present player.
    _controls.setSliding(_slide.isRunning());
}

void MapSelection::View::step(double offset) {
    if (_screen.takesInput()) {
        // A login can finish without an overlay, so it is polled here. refresh() updates
        // _showsLogin, and thus runs once for each change.
        if (_showsLogin != LoginInformation::getInstance().loggedIn()) refresh();
        stepSlide(offset);
        _grid.update(offset);
        if (_prompt.visible()) _prompt.moveNextBy(offset);
    }
    // This stays outside the condition, so that the meter goes on while the screen takes no input.
    _controls.update();
}

void MapSelection::View::refresh() {
    refreshControls();
    _information.checkDLCSellPointDisplay();
    showWorld(_worldIndex);
    // A slide goes on after the overlay, and selects the first map when it ends.
    if (!_slide.isRunning()) selectMap(0);
}

const World& MapSelection::View::worldAt(int index) const {
    return MapLibrary::getInstance().worlds().at(static_cast<std::size_t>(index));
}

int MapSelection::View::neighbour(Turn turn) const {
    return turnedWorld(_worldIndex, turn, static_cast<int>(MapLibrary::getInstance().worlds().size()));
}

void MapSelection::View::showWorld(int index) {
    _worldIndex = index;
    const World& world = worldAt(index);
    showCentered(*_worldName, world.worldName, WORLD_NAME);
    _grid.showWorld(world);
}

void MapSelection::View::selectMap(int index) {
    // The old selection is cleared first, because the early return for a world on sale must leave
    // no map selected.
    _grid.deselect();
    _prompt.setVisible(isForSale());
    if (isForSale()) {
        showOffer();
        return;
    }
    _mapIndex = index;
    const Map& map = selectedMap();
    _grid.preview(index).setSelected(true);
    _information.setMapInfo({
        .waves = toText(map.waveCount()),
        .silver = toText(map.startingSilver()),
        .difficulty = std::string(map.challengeText()),
        .schools = map.towerList(),
    });
    showCentered(*_caption, map.captionText(), CAPTION);
}

void MapSelection::View::showOffer() {
    _prompt.restart();
    // An Info with default values shows question marks and veils the basic schools, since its list
    // is empty.
    _information.setMapInfo({});
    showCentered(*_caption, ProjectSettings::getInstance().texts.text_purchaseMapDescription, CAPTION);
}

// An arrow can call this during a slide as well. The new slide then starts from the present place
// and counts from the world shown at that time.
void MapSelection::View::startSlide(Turn turn) {
    _slide.start(turn);
    _grid.deselect();
    _prompt.setVisible(false);
    showSliding();
}

void MapSelection::View::stepSlide(double offset) {
    const WorldSlide::Moment moment = _slide.step(offset);
    _grid.setX(_slide.x());
    // While the grid leaves, the next world is prepared in every step. In the step that reports
    // WorldChanges the slide is already arriving, so neighbour() is asked just once more, before
    // showWorld() moves the index.
    if (_slide.isLeaving()) _grid.prepareWorld(worldAt(neighbour(_slide.turn())));
    if (moment == WorldSlide::Moment::WorldChanges) showWorld(neighbour(_slide.turn()));
    if (moment == WorldSlide::Moment::Arrived) {
        // Both arrows are cleared, because a second tap during the slide may have selected the
        // other one too.
        for (IButton* arrow : _arrows) arrow->setSelected(false);
        selectMap(0);
        showSliding();
    }
}

void MapSelection::View::showSliding() {
    _information.setVisible(!_slide.isRunning());
    _caption->setVisible(!_slide.isRunning());
    _controls.setSliding(_slide.isRunning());
}

void MapSelection::View::openShop(std::string_view tab) {
    if (_screen.takesInput()) GameStateManager::getInstance().overlay(SHOP_STATE, tab);
}

void MapSelection::View::play() {
    if (_slide.isRunning() || isForSale()) return;
    if (!isMapUnlocked(selectedMap())) {
        // The hop is the only answer to a tap for a locked map; the click sound below is not
        // reached.
        _grid.preview(_mapIndex).bounce();
        return;
    }
    playSound(SOUND_CLICK);
    if (_controls.outcome() == PlayOutcome::NotEnoughEnergy) {
        askAboutEnergy();
    } else {
        goToGame();
    }
}

void MapSelection::View::askAboutEnergy() {
    EnergyDialog dialog(ENERGY_BUTTONS);
    dialog.play.action = [this] {
        // This has to precede goToGame(), which asks for the outcome again: the choice of prizes
        // turns NotEnoughEnergy into PrizesOnly.
        _controls.choosePrizes();
        goToGame();
    };
    dialog.buyEnergy.action = [] { GameStateManager::getInstance().overlay(BUY_ENERGY_STATE); };
    for (DialogButton* button : {&dialog.play, &dialog.buyEnergy}) {
        button->width = DIALOG_BUTTON_WIDTH;
        button->closing = DialogClosing::AtOnce;
        button->sound = SOUND_SMALL_CLICK;
    }
    question = ask(dialog.text, {dialog.play, dialog.buyEnergy}, nullptr, {.width = DIALOG_WIDTH});
}

void MapSelection::View::goToGame() {
    ProjectSettings::getInstance().sessionPrizesOnly = _controls.outcome() == PlayOutcome::PrizesOnly;
    // One running number stands for world and map: the third map of the second world is 1 *
    // MAPS_PER_WORLD + 2.
    MapLibrary::getInstance().currentMapSelection = _worldIndex * MAPS_PER_WORLD + _mapIndex;
    _screen.leaveFor(GAME_STATE);
}

MapSelection::MapSelection()
    : FadingScreen(
        MAP_SELECTION_STATE,
        {
            .in = Fade::Black,
            .out = Fade::Black,
            .accountParts = AccountPart::ITEMS | AccountPart::PETS,
        }) {}

void MapSelection::build(std::string_view) {
    makeView<View>(*this);
}

void MapSelection::step(double offset) {
    viewAs<View>().step(offset);
}

void MapSelection::resumed(std::string_view) {
    viewAs<View>().refresh();
}

void MapSelection::released() {
    viewAs<View>().storePosition();
}

bool MapSelection::stepWayOut(double offset) {
    // On the way to the error screen this is true at once, and the fade is not stepped at all.
    return nextState() == ERROR_STATE || FadingScreen::stepWayOut(offset);
}

void MapSelection::handOver(const std::string& name, const std::string& init, bool quick) {
    BitmapCacheManager::getInstance().checkScale(drawingScale());
    FadingScreen::handOver(name, init, quick);
}
