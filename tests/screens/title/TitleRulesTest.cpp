/*
 * Checks the rules behind the title screen as plain functions: which variant it starts with, which
 * announcements it composes and which name it greets. Tables of cases feed the first two. The
 * announcement tests write into the shared project settings, from which the composed text is read,
 * so a case has to set the flags that it depends on.
 */
#include "screens/title/TitleRules.hpp"

#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace {

TEST(TitleRules, TheFirstReasonThatHoldsChoosesTheVariant) {
    struct Case {
        const char* name;
        TitleSituation situation;
        std::string_view variant;
    };
    // The rows overlap on purpose: being offline wins over a login, a login over a failed attempt,
    // and a token over an earlier login. A failed attempt rules the token out, and then the
    // earlier login decides between the two logged-out variants.
    const Case cases[] {
        {"offline", {.isOnline = false, .isLoggedIn = true, .hasSessionToken = true}, TITLE_STATE_NO_CONNECTION},
        {"logged in", {.isLoggedIn = true, .hasSessionToken = true, .hasLoginFailed = true}, TITLE_STATE_LOGGED_IN},
        {"a token", {.hasSessionToken = true, .hasLoggedInBefore = true}, TITLE_STATE_RESTORE_LOGIN},
        {"a token that failed", {.hasSessionToken = true, .hasLoginFailed = true}, TITLE_STATE_LOGGED_OUT},
        {"after a logout", {.hasLoggedInBefore = true}, TITLE_STATE_LOGGED_OUT},
        {"a newcomer's wrong password", {.hasLoginFailed = true}, TITLE_STATE_LOGGED_OUT_FIRST_TIME},
        {"a newcomer", {}, TITLE_STATE_LOGGED_OUT_FIRST_TIME},
    };
    for (const Case& one : cases) EXPECT_EQ(findStartingState(one.situation), one.variant) << one.name;
}

TEST(TitleRules, AnnouncesEachFaultOnceAndInOrder) {
    // Services are up by default, so a row names just what differs from a healthy game.
    struct Case {
        bool shop = true;
        bool purchasing = true;
        bool training = true;
        bool gameServer = true;
        bool prizes = true;
        bool isOutdated = false;
        std::string_view text;
    };
    // Two causes can share one notice: a closed shop and disabled purchasing give "shop" once, and
    // a game server that is down replaces the training notice. The order is shop, server or
    // training, prizes, version. With nothing to tell even the heading is left out.
    const Case cases[] {
        {.purchasing = false, .text = "Announcements!\n\nshop\n\n"},
        {.shop = false, .purchasing = false, .text = "Announcements!\n\nshop\n\n"},
        {.training = false, .text = "Announcements!\n\ntraining\n\n"},
        {.training = false, .gameServer = false, .text = "Announcements!\n\nserver\n\n"},
        {.prizes = false, .text = "Announcements!\n\nprizes\n\n"},
        {.training = false, .prizes = false, .text = "Announcements!\n\ntraining\n\nprizes\n\n"},
        {.training = false, .gameServer = false, .prizes = false, .text = "Announcements!\n\nserver\n\nprizes\n\n"},
        {.shop = false,
         .training = false,
         .prizes = false,
         .isOutdated = true,
         .text = "Announcements!\n\nshop\n\ntraining\n\nprizes\n\nversion\n\n"},
        {.text = ""},
    };
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.texts.announcementText_CrownShopDown = "shop";
    settings.texts.announcementText_TrainingDisabled = "training";
    settings.texts.announcementText_GamerServerDisabled = "server";
    settings.texts.announcementText_PrizesDisabled = "prizes";
    settings.texts.announcementText_MobileClientOutOfDate = "version";
    for (const Case& one : cases) {
        // All six flags are written for each row, so nothing carries over from the row before.
        settings.webCrownStoreAvailable = one.shop;
        settings.gamePurchasingAvailable = one.purchasing;
        settings.trainingAvailable = one.training;
        settings.gameServerAvailable = one.gameServer;
        settings.prizeRedemptionAvailable = one.prizes;
        settings.versionNumberInvalid = one.isOutdated;
        EXPECT_EQ(composeAnnouncements(settings), one.text);
    }
}

TEST(TitleRules, OnlyTheGamesOwnTextsGiveWayWhileNeitherTrainingNorPrizesAreOn) {
    ProjectSettings& settings = ProjectSettings::getInstance();
    // A copy, because the loop below overwrites two of the texts in the shared settings.
    const GameTexts own = settings.texts;
    const std::string closed = "Closed until Monday.";
    const struct {
        bool gameServer;
        std::string training, prizes;
        std::vector<std::string> notices;
    } cases[] {
        {true,
         own.announcementText_TrainingDisabled,
         own.announcementText_PrizesDisabled,
         {own.announcementText_RedemptionDisabled}},
        {true, closed, own.announcementText_PrizesDisabled, {closed, own.announcementText_RedemptionDisabled}},
        {true, own.announcementText_TrainingDisabled, closed, {closed, own.announcementText_RedemptionDisabled}},
        {false, own.announcementText_TrainingDisabled, closed, {own.announcementText_GamerServerDisabled, closed}},
    };
    // The shop and version flags are not set here; the expected texts count on both being in
    // order.
    settings.trainingAvailable = settings.prizeRedemptionAvailable = false;
    for (const auto& one : cases) {
        settings.gameServerAvailable = one.gameServer;
        settings.texts.announcementText_TrainingDisabled = one.training;
        settings.texts.announcementText_PrizesDisabled = one.prizes;
        std::string expected = "Announcements!\n\n";
        for (const std::string& notice : one.notices) expected += notice + "\n\n";
        EXPECT_EQ(composeAnnouncements(settings), expected);
    }
}

TEST(TitleRules, GreetsByTheStoredNameWhenTheLoginGaveNone) {
    EXPECT_EQ(greetingName("ann", "bob"), "ann");
    // The login name "def" counts as no name, just like an empty one. Without a stored name the
    // result is empty, not "def".
    EXPECT_EQ(greetingName("def", "bob"), "bob");
    EXPECT_EQ(greetingName("", "bob"), "bob");
    EXPECT_EQ(greetingName("def", ""), "");
    // Of 300 letters 48 remain, followed by three dots, which makes 51 characters.
    EXPECT_EQ(greetingName(std::string(300, 'W'), ""), std::string(48, 'W') + "...");
}

} // namespace
