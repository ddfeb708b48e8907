#include "screens/account/ErrorRules.hpp"

#include "settings/ErrorTracker.hpp"

#include <gtest/gtest.h>

namespace {

constexpr ErrorVerdict RETRY {.offersRetry = true, .logsOut = false};
constexpr ErrorVerdict TITLE_ONLY {.offersRetry = false, .logsOut = false};
constexpr ErrorVerdict LOG_OUT {.offersRetry = false, .logsOut = true};

TEST(ErrorRules, TheCodeDecidesUnlessTheFlagsOverrideIt) {
    const struct {
        const char* name;
        int code;
        bool overrides, forcesTitle, logsOut;
        ErrorVerdict expected;
    } cases[] {
        {"nobody recorded an error", 0, false, false, false, RETRY},
        {"an unlisted code", 4201, false, false, false, RETRY},
        {"a lost connection", 5000, false, false, false, LOG_OUT},
        {"a rejected item", 6207, false, false, false, LOG_OUT},
        {"a gap in the list", 7010, false, false, false, RETRY},
        {"an old version", 2002, false, false, false, TITLE_ONLY},
        {"prizes are off", 4203, false, false, false, TITLE_ONLY},
        {"flags without the override", 4201, false, true, true, RETRY},
        {"the login's lost connection", 5000, true, false, false, RETRY},
        {"a log-out without the title", 2002, true, false, true, RETRY},
        {"all three flags", 4201, true, true, true, LOG_OUT},
        {"the title is forced", 4201, true, true, false, TITLE_ONLY},
        {"the title is forced for a dead session", 5302, true, true, false, LOG_OUT},
    };
    ErrorTracker& error = ErrorTracker::getInstance();
    for (const auto& each : cases) {
        error.setError(each.code, "");
        error.overrideErrorHandling = each.overrides;
        error.forceToTitleScreen = each.forcesTitle;
        error.logUserOut = each.logsOut;
        EXPECT_EQ(judgeError(error), each.expected) << each.name;
    }
}

} // namespace
