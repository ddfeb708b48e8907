/*
 * Logs in with the stored session token and leaves when that has ended. build() makes only the
 * view; opened() starts the login, and step() copies its progress into the cover's caption. A
 * success goes through welcomeBack(), while a failure goes straight back to the title, which
 * chooses another variant.
 */
#include "screens/title/TitleRestoreLogin.hpp"

#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/common/WaitingCover.hpp"
#include "screens/title/Title.hpp"
#include "screens/title/TitleRules.hpp"
#include "service/ServiceCall.hpp"
#include "service/sequences/LoginHandler.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"

struct TitleRestoreLogin::View : ScreenView {
    WaitingCover& cover = add<WaitingCover>("Restoring Log In...");
    LoginHandler loginHandler;
    ServiceCall call;
};

TitleRestoreLogin::TitleRestoreLogin(Title& title) : TitleVariant(TITLE_STATE_RESTORE_LOGIN, title) {}

void TitleRestoreLogin::build(std::string_view) {
    makeView<View>();
}

void TitleRestoreLogin::opened() {
    View& view = viewAs<View>();
    // After a failure the token must be gone or errorDuringLogin be set, or findStartingState()
    // would name this variant again.
    const CallOutcomes outcomes {
        .complete = [this] { welcomeBack(); },
        .failed = [this] { leaveNowFor(Title::FIND_NEXT_STATE, {}, true); },
    };
    // Listening begins before the login starts, so that an early outcome is not missed.
    view.call.listenTo(view.loginHandler, outcomes);
    view.loginHandler.loginWithSessionToken();
}

void TitleRestoreLogin::step(double) {
    View& view = viewAs<View>();
    const std::string_view status = view.loginHandler.loadingStatusText();
    // An empty status leaves the last caption in place, at first the one from the view.
    if (!status.empty()) view.cover.setCaption(status);
    view.cover.update();
}

void TitleRestoreLogin::welcomeBack() {
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.announcementsShown = false;
    // A completed login proves that the service answers. Without this flag the title could still
    // choose the variant for no connection.
    settings.hasWebServerConnection = true;

    const LoginInformation& login = LoginInformation::getInstance();
    const std::string name = greetingName(login.userName(), login.storedUsername());
    if (!name.empty()) title().showLoginMessage(name);

    const bool hasCharacter = SelectedCharacterInformation::getInstance().hasSelectedCharacter();
    // With a pet the title chooses the variant; otherwise the name of a selection overlay is
    // handed over.
    leaveNowFor(stateAfterRestoredLogin(hasCharacter, SelectedPetInformation::getInstance().hasPet()), {}, true);
}
