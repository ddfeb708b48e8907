/*
 * Shows the play and logout buttons along with a card for the character and one for the pet. Under
 * each card lie two buttons at the same place, one to change a selection and one to make the
 * first, and showSelection() makes at most one of them visible. It runs at the end of build() and
 * again on resuming, because the overlay that has just closed may have changed the selection. In
 * between, a listener passes new energy values to the character's card, and step() keeps that
 * card's meter going.
 */
#include "screens/title/TitleLoggedIn.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/title/BoxPair.hpp"
#include "screens/title/Title.hpp"
#include "settings/GameEvents.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double LOG_OUT_WIDTH = 149;
constexpr double LOG_OUT_HEIGHT = 57;
constexpr double GAP_ABOVE_LOG_OUT = 10;
constexpr double BOX_BUTTON_WIDTH = 119;
constexpr double BOX_BUTTON_HEIGHT = 45;
constexpr double BOX_BUTTON_OVERLAP = 20;
constexpr double SHOP_BOTTOM = PLAY_HEIGHT - 45;

} // namespace

// The button pointers are null until build() has set them, and showSelection() uses them without a
// check.
struct TitleLoggedIn::View : ScreenView {
    BoxPair& boxes = add<BoxPair>(PLAY_SIZE.width);
    IButton* changePlayer = nullptr;
    IButton* selectPlayer = nullptr;
    IButton* changePet = nullptr;
    IButton* selectPet = nullptr;
};

TitleLoggedIn::TitleLoggedIn(Title& title)
    : TitleVariant(TITLE_STATE_LOGGED_IN, title, {.accountParts = AccountPart::ITEMS | AccountPart::PETS}) {}

void TitleLoggedIn::build(std::string_view) {
    // After a restored login the title has been in front all along, and the session timer does not know it yet.
    LoginInformation::getInstance().setSessionTimeoutGameState(title());

    View& view = makeView<View>();
    // Half a button's height stays free below the title art. If that ends at 200, play spans 237
    // to 311 and the logout button starts at 321.
    const IButton& play =
        addPlayButton("titleScreen_play", PLAY_SIZE, title().titleGraphicBottom() + PLAY_SIZE.height / 2);
    IButton& logOutButton =
        view.buttons.add(view, "titleScreen_logout", LOG_OUT_WIDTH, LOG_OUT_HEIGHT, [this] { logOut(); });
    centerX(logOutButton);
    logOutButton.setY(bottomOf(play) + GAP_ABOVE_LOG_OUT);

    // The order of these buttons decides between two taps in the same frame.
    addHelpButton();
    view.changePet = &addButtonUnder(view.boxes.pet, "titleScreen_changePet", SELECT_PET_STATE);
    view.selectPet = &addButtonUnder(view.boxes.pet, "titleScreen_selectPet", SELECT_PET_STATE);
    view.changePlayer = &addButtonUnder(view.boxes.player, "titleScreen_changePlayer", SELECT_PLAYER_STATE);
    view.selectPlayer = &addButtonUnder(view.boxes.player, "titleScreen_selectPlayer", SELECT_PLAYER_STATE);
    // This is looked at while building, so a store that opens or closes later changes nothing
    // until the screen is built again.
    if (ProjectSettings::getInstance().webCrownStoreAvailable) addShopButton();

    SelectedCharacterInformation& character = SelectedCharacterInformation::getInstance();
    // The handler keeps plain references and must not outlive the view, so it is registered in the
    // view's own listenings.
    view.listenings.on(character, EVENT_ENERGY_UPDATE, [&view, &character] {
        view.boxes.player.setPlayerEnergy(character.energy(), character.maxEnergy());
    });
    // Comes last, since it needs the four buttons from above.
    showSelection();
}

IButton& TitleLoggedIn::addButtonUnder(const SchoolBox& box, std::string_view id, std::string_view overlay) {
    ScreenView& view = viewAs();
    IButton& button = view.buttons.add(
        view, id, BOX_BUTTON_WIDTH, BOX_BUTTON_HEIGHT, opening(overlay), {.timing = TapTiming::Queued});
    centerX(button, middleOf(box).x);
    // The button covers the lower edge of the box: with a box that ends at 300, it spans 280 to
    // 325.
    button.setY(bottomOf(box) - BOX_BUTTON_OVERLAP);
    return button;
}

void TitleLoggedIn::addShopButton() {
    ScreenView& view = viewAs();
    IButton& shop = view.buttons.add(
        view, "titleScreen_shop", artLibrary().buttonShop(), opening(SHOP_STATE, CROWN_SHOP_FEATURED),
        {.timing = TapTiming::Queued, .hoverSound = NO_SOUND});
    centerX(shop);
    // Placed by its lower edge, so art of another height still ends 45 above the bottom of the
    // play area.
    shop.setY(SHOP_BOTTOM - shop.height());
}

// Each condition builds on the one before: a pet counts only with a character, and a character
// only while the game server is available. Without the server both boxes are empty and the four
// buttons are hidden. With a character but no pet, changePlayer and selectPet are visible.
void TitleLoggedIn::showSelection() {
    const SelectedCharacterInformation& characters = SelectedCharacterInformation::getInstance();
    const bool canSelect = ProjectSettings::getInstance().gameServerAvailable;
    const bool showsPlayer = canSelect && characters.hasSelectedCharacter();
    const bool showsPet = showsPlayer && SelectedPetInformation::getInstance().hasPet();

    View& view = viewAs<View>();
    view.boxes.player.setSelected(showsPlayer);
    if (showsPlayer) view.boxes.player.showCharacter(characters.selectedCharacter());
    view.boxes.pet.setSelected(showsPet);
    if (showsPet) view.boxes.pet.showSelectedPet();

    view.changePlayer->setVisible(showsPlayer);
    view.selectPlayer->setVisible(canSelect && !showsPlayer);
    view.changePet->setVisible(showsPet);
    view.selectPet->setVisible(showsPlayer && !showsPet);
}

void TitleLoggedIn::step(double) {
    viewAs<View>().boxes.player.update();
}

void TitleLoggedIn::resumed(std::string_view) {
    showSelection();
}

void TitleLoggedIn::logOut() {
    // The session has to end before the logged-out variant is in front. Otherwise
    // Title::hasLoginChanged() would find a login that the variant does not show, and the title
    // would choose again.
    LoginInformation::getInstance().logOutByChoice();
    leaveNowFor(TITLE_STATE_LOGGED_OUT, {}, true);
}
