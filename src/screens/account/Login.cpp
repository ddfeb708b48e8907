/*
 * Puts the login form into an overlay and turns each outcome of a login into a way out or a
 * message on the form. build() makes the view, whose flow does the work and reports back through
 * the callbacks of callbacksOf(). opened(), step() and leaving() pass the stages of the screen on
 * to that flow. An error is stored in ErrorTracker first, and leaveForErrorScreen() then decides
 * between the error screen and the form.
 */
#include "screens/account/Login.hpp"

#include "framework/GameStateManager.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "screens/account/LoginFieldsMobile.hpp"
#include "screens/account/LoginFlow.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr Rect SUBMIT_BUTTON {360, 316, 180, 74};
constexpr Rect SIGN_UP_BUTTON {130, 350, 180, 35};
constexpr Point FIELDS_MIDDLE {SCREEN_CENTER.x, 223};
/// The message keeps clear of the close button.
constexpr Rect MESSAGE_AREA {130, 90, 380, 84};
constexpr TextStyle MESSAGE_STYLE {.size = 18, .bold = true, .rgb = ERROR_TEXT_RGB};
constexpr TextStyle LEAD_STYLE {.size = 20};

} // namespace

struct Login::View : ScreenView {
    View(Login& screen, LoginFlow::Username username) : flow(fields, username, callbacksOf(screen)) {
        center(fields, FIELDS_MIDDLE);
        message.setName("loginMessage");
        IButton& submit = buttons.add(*this, "login_login", SUBMIT_BUTTON, [this] { flow.submit(); });
        // The layout follows the init text, not the lock itself: with LOGIN_LOCKED but no stored
        // name the input stays free, yet no sign-up is offered.
        if (username == LoginFlow::Username::Locked) {
            centerX(submit);
        } else {
            addSignUpOffer();
        }
    }

    // showForm() finds the view through the screen, so no callback may run while the view is still
    // being built. The constructor of LoginFlow calls none.
    static LoginCallbacks callbacksOf(Login& screen) {
        return {
            .showWaiting = [&screen](std::string_view caption) { screen.showLoading(caption); },
            .showForm = [&screen](const std::string& text) { screen.showForm(text); },
            .loggedIn = [&screen] { screen.leaveLoggedIn(); },
            .unreachable = [&screen] { screen.leaveUnreachable(); },
            .failed = [&screen](const ServiceError& error) { screen.leaveWithError(error.code, error.message); },
        };
    }

    void addSignUpOffer() {
        const IButton& button = buttons.add(*this, "login_registration", SIGN_UP_BUTTON, [this] { flow.signUp(); });
        TextField& lead = addLabel(*this, ProjectSettings::getInstance().texts.signUpLead, LEAD_STYLE);
        centerX(lead, middleOf(button).x);
        lead.setY(button.y() - lead.height());
    }

    // Must stay above flow: members are built in this order, and the constructor of LoginFlow
    // already writes the name into the fields and shows them.
    ILoginFields& fields = add<LoginFieldsMobile>();
    TextField& message = addParagraph(*this, "", MESSAGE_STYLE, MESSAGE_AREA.width);
    LoginFlow flow;
};

Login::Login() : OverlayScreen(LOGIN_STATE, {.width = 480, .height = 320}) {}

void Login::build(std::string_view init) {
    makeView<View>(*this, init == LOGIN_LOCKED ? LoginFlow::Username::Locked : LoginFlow::Username::Free);
    const ProjectSettings& settings = ProjectSettings::getInstance();
    // Comes after makeView(), because with a fight waiting below, the error is shown on the form,
    // which must exist by then.
    if (settings.versionNumberInvalid)
        leaveWithError(ErrorCodes::VERSION_OUT_OF_DATE, settings.texts.announcementText_VersionOutOfDate());
}

void Login::opened() {
    viewAs<View>().flow.takeKeyboard();
}

void Login::step(double offset) {
    viewAs<View>().flow.update(offset);
}

void Login::leaving() {
    viewAs<View>().flow.stop();
}

void Login::showForm(const std::string& message) {
    hideLoading();
    fitMarkupInto(viewAs<View>().message, message, MESSAGE_AREA);
}

void Login::leaveLoggedIn() {
    // A pet alone is enough to go back. The character is looked at only when there is no pet.
    if (SelectedPetInformation::getInstance().hasPet()) {
        leaveFor(PREVIOUS_SCREEN);
    } else if (SelectedCharacterInformation::getInstance().hasSelectedCharacter()) {
        leaveFor(SELECT_PET_STATE);
    } else {
        leaveFor(SELECT_PLAYER_STATE);
    }
}

void Login::leaveForErrorScreen() {
    if (GameStateManager::getInstance().previousStateName() != GAME_STATE) {
        OverlayScreen::leaveForErrorScreen();
        return;
    }
    // The error screen would end the fight that waits under the form.
    ErrorTracker& error = ErrorTracker::getInstance();
    error.clearOverride();
    showForm(error.errorMessage());
}

void Login::leaveUnreachable() {
    // By its code alone this error would log the player out and offer no other try.
    ErrorTracker& error = ErrorTracker::getInstance();
    // Both flags are set before leaveWithError(), since that call may already end in
    // clearOverride(). Set afterwards, they would stay behind for a later error.
    error.overrideErrorHandling = true;
    error.forceToTitleScreen = false;
    leaveWithError(ErrorCodes::SERVER_CONNECTION, ErrorCodes::SERVER_CONNECTION_MESSAGE);
}
