/*
 * Lays a title and rows of pet cards over the map and turns the picked card into the selected pet.
 * build() sets up the cards, the back button and a button that hides the cards for as long as it
 * is held down. A pick stores the pet before it leaves for the placement phase, which works with
 * the stored selection. The exit callback in the HUD points into this phase, so released() must
 * clear it.
 */
#include "screens/game/GameChoosePet.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/Battlefield.hpp"
#include "drawing/ArtDisplay.hpp"
#include "hud/GameUI.hpp"
#include "platform/device/Device.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "screens/game/Game.hpp"
#include "screens/phase/PetCardRow.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double TITLE_TOP = 120;
// For testers the title moves up from 120 to 50, which leaves room for their second row of cards.
constexpr double TITLE_TOP_FOR_TESTERS = 50;
constexpr double ROW_GAP = 20;
constexpr double CARD_GAP = 50;
constexpr double CARD_GAP_FOR_TESTERS = 30;
constexpr std::string_view PETS_FOR_TESTERS[] {"evilSnowman", "leprechaun", "undeadCaster", "wolverine"};

constexpr double BUTTON_HEIGHT = 32;
constexpr double EDGE_GAP = 5;
constexpr double CHOICE_BUTTON_MARGIN = 30;

} // namespace

struct GameChoosePet::View : ScreenView {
    /// The title and the cards. They are hidden while the player looks at the map.
    Container& choices = add<Container>();
    /// It is not among the view's listenings, which end when a card is picked.
    Listening release;
};

GameChoosePet::GameChoosePet(Game& game) : GamePhase(game, GAME_STATE_CHOOSE_PET, Fade::Opacity) {}

void GameChoosePet::build(std::string_view) {
    View& view = makeView<View>();
    GameUI& ui = _game.gameUI();
    _game.setPanControlsActive(false);
    ui.initPowerUps(false);
    ui.gameExitCallback = [this] { leaveFor(MAP_SELECTION_STATE); };

    addCards(view.choices);
    view.buttons.adopt(
        addBackButton(view), [&ui] { ui.addExitMapDialog(); },
        {.timing = TapTiming::Delayed, .clickSound = SOUND_SMALL_CLICK});
    addViewMapButton(view);
}

void GameChoosePet::addCards(Container& choices) {
    const bool isTesting = ProjectSettings::getInstance().build.testing;
    auto& title = choices.add<ArtDisplay>(artLibrary().choosePetTitle());
    centerX(title);
    title.setY(isTesting ? TITLE_TOP_FOR_TESTERS : TITLE_TOP);

    // A row is put at this running height and then moves it to ROW_GAP below its own lower edge,
    // so the order of the calls to addRow is the order from top to bottom.
    double top = bottomOf(title) + ROW_GAP;
    const auto addRow = [&](std::span<const std::string_view> artNames, double gap) {
        auto& row = choices.add<PetCardRow>(artNames, gap, [this](std::string_view artName) { pick(artName); });
        centerX(row);
        row.setY(top);
        top = bottomOf(row) + ROW_GAP;
    };
    addRow(PetCardRow::OFFERED, CARD_GAP);
    if (isTesting) addRow(PETS_FOR_TESTERS, CARD_GAP_FOR_TESTERS);
}

void GameChoosePet::addViewMapButton(View& view) {
    // The tap action is empty because the work hangs on the press and the release.
    IButton& button =
        view.buttons.add(view, "gameChoosePet_viewMap", 0, BUTTON_HEIGHT, [] {}, {.clickSound = NO_SOUND});
    button.setPosition(PLAY_WIDTH - EDGE_GAP - button.width(), PLAY_HEIGHT - EDGE_GAP - button.height());
    button.expandHitArea(CHOICE_BUTTON_MARGIN, CHOICE_BUTTON_MARGIN);
    view.listenings.on(button, EventType::PRESS, [&view] { view.choices.setVisible(false); });
    // It listens on the whole stage, so the cards come back even if the finger has slid off the
    // button before it lifts.
    view.release = Device::current().stage().on(EventType::RELEASE, [&view] { view.choices.setVisible(true); });
}

void GameChoosePet::pick(std::string_view artName) {
    // While the screen fades out, a second pick must not replace the first.
    if (isLeaving()) return;
    SelectedPetInformation::getInstance().setNonPlayerPet(artName);
    leaveFor(GAME_STATE_PET_PLACEMENT);
}

void GameChoosePet::step(double offset) {
    _game.battlefield().update(offset);
    _game.gameUI().update(0);
}

bool GameChoosePet::stepWayOut(double offset) {
    // The way to the map selection skips the fade and ends at once; the way to the placement fades
    // out.
    return nextState() == MAP_SELECTION_STATE || GamePhase::stepWayOut(offset);
}

void GameChoosePet::released() {
    _game.gameUI().gameExitCallback = nullptr;
}
