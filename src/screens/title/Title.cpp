/*
 * Hosts the title's variants below the game's name and decides which of them is in front.
 * currentStartingState() gathers the connection, the login and the stored record, and
 * findStartingState() turns them into a variant's name. That choice is made on opening, after an
 * overlay, when the login changes, and when a variant leaves without naming another. A variant
 * hands over through subScreenLeft(), which leaves for the map selection or puts a variant in
 * front, with an overlay above it if one was named.
 */
#include "screens/title/Title.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Strings.hpp"
#include "framework/GameStateManager.hpp"
#include "framework/SharedObjectManager.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/scores/ScoreManager.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/title/TitleLoggedIn.hpp"
#include "screens/title/TitleLoggedOut.hpp"
#include "screens/title/TitleLoggedOutFirstTime.hpp"
#include "screens/title/TitleNoConnection.hpp"
#include "screens/title/TitleRestoreLogin.hpp"
#include "screens/title/TitleRules.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "widgets/panels/DropDownMessage.hpp"
#include "widgets/panels/MenuBackgroundDisplay.hpp"

namespace {

constexpr double TITLE_TOP = 30;
constexpr DialogLook ANNOUNCEMENTS_LOOK {.width = 0.9 * PLAY_WIDTH, .textSize = 18};

// The situation is read afresh on each call, so the answer follows a login or a lost connection. A
// missing record counts as no earlier login.
std::string_view currentStartingState() {
    const LoginInformation& login = LoginInformation::getInstance();
    return findStartingState({
        .isOnline = ProjectSettings::getInstance().hasWebServerConnection,
        .isLoggedIn = login.loggedIn(),
        .hasSessionToken = login.hasSessionToken(),
        .hasLoginFailed = login.errorDuringLogin,
        .hasLoggedInBefore = storedField(SHARED_OBJECT_SYSTEM_INFO, StoredField::HAS_LOGGED_IN_BEFORE).flagOr(false),
    });
}

} // namespace

// The children are added in the order of the members, which puts the banner above the variants.
struct Title::View : ScreenView {
    explicit View(std::string_view first) : firstVariant(first) {
        titleArt.setName("titleArt");
        centerX(titleArt);
        titleArt.setY(TITLE_TOP);
    }

    /// The variant to show when the way in has ended.
    const std::string firstVariant;
    MenuBackgroundDisplay& background = add<MenuBackgroundDisplay>();
    ArtDisplay& titleArt = add<ArtDisplay>(artLibrary().title());
    Container& variants = add<Container>();
    DropDownMessage& banner = add<DropDownMessage>();
};

Title::Title() : HostScreen(TITLE_STATE, {.in = Fade::Black, .out = Fade::Black}) {}

void Title::display(std::string_view init, bool) {
    HostScreen::display(init, isShown());
}

void Title::build(std::string_view init) {
    ScoreManager::getInstance().reset();
    // The view comes first: the variants go into its container, and their layout asks
    // titleGraphicBottom(), which reads the view's title art.
    Container& variants = makeView<View>(init).variants;
    addSubScreen<TitleLoggedIn>(variants, *this);
    addSubScreen<TitleLoggedOutFirstTime>(variants, *this);
    addSubScreen<TitleLoggedOut>(variants, *this);
    addSubScreen<TitleNoConnection>(variants, *this);
    addSubScreen<TitleRestoreLogin>(variants, *this);
}

void Title::opened() {
    const std::string& named = viewAs<View>().firstVariant;
    // A name that belongs to no variant, the empty one included, falls back to the choice by
    // situation.
    activate(hasSubScreen(named) ? named : currentStartingState(), {}, true);
    checkAnnouncementDisplay();
}

void Title::step(double offset) {
    viewAs<View>().banner.update(offset);
    if (hasLoginChanged()) chooseVariant();
    HostScreen::step(offset);
}

void Title::resumed(std::string_view) {
    chooseVariant();
}

bool Title::hasLoginChanged() const {
    const FadingScreen* variant = activeSubScreen();
    // The variant that restores the login says itself when that has ended.
    if (!variant || variant->isLeaving() || variant->stateName() == TITLE_STATE_RESTORE_LOGIN) return false;
    const bool showsLogin = variant->stateName() == TITLE_STATE_LOGGED_IN;
    // With the logged-out variant in front, a login that completes gives false against true, which
    // counts as a change.
    return showsLogin != LoginInformation::getInstance().loggedIn();
}

void Title::chooseVariant() {
    const std::string_view variant = currentStartingState();
    // The comparison keeps step() from restarting a variant in each frame. For a player who is
    // logged in but offline, hasLoginChanged() stays true while the choice remains the variant
    // without connection.
    if (variant != subStateName()) activate(variant, {}, true);
}

void Title::subScreenLeft(const GameStateEvent& handOver) {
    // Once the title itself is on its way out, a variant's wish must not bring up another one.
    if (isLeaving()) return;
    const std::string& name = handOver.nextState;
    if (name == MAP_SELECTION_STATE) {
        leaveFor(MAP_SELECTION_STATE);
        return;
    }

    // An overlay, too, gets a variant behind it.
    activate(hasSubScreen(name) ? name : currentStartingState(), {}, handOver.quickDisplay);
    // For SELECT_PET_STATE, say, which names no variant, the chosen variant is activated first and
    // the overlay is then opened above it.
    GameStateManager& manager = GameStateManager::getInstance();
    if (manager.isOverlay(name)) manager.overlay(name);
}

void Title::handleGameSessionExpired(int code, const std::string& message) {
    HostScreen::handleGameSessionExpired(code, message);
    // Set after the base has run, so that this value stands.
    readyToExit = isShown();
}

void Title::checkAnnouncementDisplay() {
    ProjectSettings& settings = ProjectSettings::getInstance();
    if (settings.announcementsShown) return;
    // The flag is set before the text and the connection are looked at, so a check that finds
    // nothing to show counts too. TitleRestoreLogin clears it to have the next check look again.
    settings.announcementsShown = true;
    const std::string text = composeAnnouncements(settings);
    if (text.empty() || !settings.hasWebServerConnection) return;
    viewAs().question = showNotice(trim(text), nullptr, ANNOUNCEMENTS_LOOK);
}

void Title::showLoginMessage(std::string_view name) {
    // A copy, because append() changes the string and the text in the settings must stay as it is.
    std::string greeting(ProjectSettings::getInstance().texts.message_autoLogin);
    viewAs<View>().banner.activate(greeting.append(name) + "!");
}

double Title::titleGraphicBottom() const {
    return bottomOf(viewAs<View>().titleArt);
}
