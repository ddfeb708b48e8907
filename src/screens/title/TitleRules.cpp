/*
 * Makes the title's decisions from the arguments alone: which variant to show, what to announce,
 * whom to greet and what follows a restored login. Title and TitleRestoreLogin collect the input
 * and act on the results.
 */
#include "screens/title/TitleRules.hpp"

#include "base/ShownText.hpp"
#include "screens/title/Title.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "settings/ServiceCodes.hpp"

// The order of the tests is the rule: being offline outweighs a login, and a login outweighs a
// stored token.
std::string_view findStartingState(const TitleSituation& situation) {
    if (!situation.isOnline) return TITLE_STATE_NO_CONNECTION;
    if (situation.isLoggedIn) return TITLE_STATE_LOGGED_IN;
    // A token that has just failed must not lead back to restoring, or the title would try it over
    // and over.
    if (situation.hasSessionToken) return situation.hasLoginFailed ? TITLE_STATE_LOGGED_OUT : TITLE_STATE_RESTORE_LOGIN;
    return situation.hasLoggedInBefore ? TITLE_STATE_LOGGED_OUT : TITLE_STATE_LOGGED_OUT_FIRST_TIME;
}

std::string composeAnnouncements(const ProjectSettings& settings) {
    const GameTexts& texts = settings.texts;
    std::string notices;
    // Each notice ends in a blank line; the title trims the last one before it shows the text.
    const auto add = [&notices](const std::string& notice) { notices += notice + "\n\n"; };

    if (!settings.webCrownStoreAvailable || !settings.gamePurchasingAvailable)
        add(texts.announcementText_CrownShopDown);
    // Our own text about training says that one can play for prizes, and the other way round. While both are off,
    // neither is true. What the service says in place of one is always shown.
    const bool areBothOff = !settings.trainingAvailable && !settings.prizeRedemptionAvailable;
    bool hasUntrueText = false;
    const auto addIfTrue = [&](std::string GameTexts::*text) {
        // A freshly made GameTexts holds our own wording, so a text equal to it has not been
        // replaced by the service.
        if (areBothOff && texts.*text == GameTexts().*text) {
            hasUntrueText = true;
        } else {
            add(texts.*text);
        }
    };
    if (!settings.gameServerAvailable) {
        add(texts.announcementText_GamerServerDisabled);
    } else if (!settings.trainingAvailable) {
        addIfTrue(&GameTexts::announcementText_TrainingDisabled);
    }
    if (!settings.prizeRedemptionAvailable) addIfTrue(&GameTexts::announcementText_PrizesDisabled);
    // Stands in once for whatever was withheld. With both parts off and our own wording in both,
    // this one notice replaces the two.
    if (hasUntrueText) add(texts.announcementText_RedemptionDisabled);
    if (settings.versionNumberInvalid) add(texts.announcementText_VersionOutOfDate());
    return notices.empty() ? "" : shownMessage("Announcements!\n\n" + notices);
}

std::string greetingName(std::string_view userName, std::string_view storedUserName) {
    return shownName(isKnownUser(userName) ? userName : storedUserName);
}

std::string_view stateAfterRestoredLogin(bool hasCharacter, bool hasPet) {
    if (hasPet) return Title::FIND_NEXT_STATE;
    // The character is asked for first, even though the pet is missing as well.
    return hasCharacter ? SELECT_PET_STATE : SELECT_PLAYER_STATE;
}
