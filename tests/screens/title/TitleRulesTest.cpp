#include "screens/title/TitleRules.hpp"

#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"

#include <gtest/gtest.h>

namespace {

TEST(TitleRules, TheFirstReasonThatHoldsChoosesTheVariant) {
    struct Case {
        const char* name;
        TitleSituation situation;
        std::string_view variant;
    };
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
    struct Case {
        bool shop = true;
        bool purchasing = true;
        bool training = true;
        bool gameServer = true;
        bool prizes = true;
        bool isOutdated = false;
        std::string_view text;
    };
    const Case cases[] {
        {.purchasing = false, .text = "Announcements!\n\nshop\n\n"},
        {.shop = false, .purchasing = false, .text = "Announcements!\n\nshop\n\n"},
        {.training = false, .text = "Announcements!\n\ntraining\n\n"},
        {.training = false, .gameServer = false, .text = "Announcements!\n\nserver\n\n"},
        {.prizes = false, .text = "Announcements!\n\nprizes\n\n"},
        {.training = false, .prizes = false, .text = "Announcements!\n\nneither\n\n"},
        {.training = false, .gameServer = false, .prizes = false, .text = "Announcements!\n\nserver\n\nneither\n\n"},
        {.shop = false,
         .training = false,
         .prizes = false,
         .isOutdated = true,
         .text = "Announcements!\n\nshop\n\nneither\n\nversion\n\n"},
        {.text = ""},
    };
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.texts.announcementText_CrownShopDown = "shop";
    settings.texts.announcementText_TrainingDisabled = "training";
    settings.texts.announcementText_GamerServerDisabled = "server";
    settings.texts.announcementText_PrizesDisabled = "prizes";
    settings.texts.announcementText_RedemptionDisabled = "neither";
    settings.texts.announcementText_MobileClientOutOfDate = "version";
    for (const Case& one : cases) {
        settings.webCrownStoreAvailable = one.shop;
        settings.gamePurchasingAvailable = one.purchasing;
        settings.trainingAvailable = one.training;
        settings.gameServerAvailable = one.gameServer;
        settings.prizeRedemptionAvailable = one.prizes;
        settings.versionNumberInvalid = one.isOutdated;
        EXPECT_EQ(composeAnnouncements(settings), one.text);
    }
}

TEST(TitleRules, GreetsByTheStoredNameWhenTheLoginGaveNone) {
    EXPECT_EQ(greetingName("ann", "bob"), "ann");
    EXPECT_EQ(greetingName("def", "bob"), "bob");
    EXPECT_EQ(greetingName("", "bob"), "bob");
    EXPECT_EQ(greetingName("def", ""), "");
    EXPECT_EQ(greetingName(std::string(300, 'W'), ""), std::string(48, 'W') + "...");
}

} // namespace
