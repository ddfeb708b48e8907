#include "player/session/GameSessionTimer.hpp"

#include "player/PlayerTest.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"

namespace {

using Texts = std::vector<std::string>;

struct GameSessionTimerTest : PlayerTest, IBrackleGameState {
    GameSessionTimerTest() {
        login.setLogin(loginOf("ann"));
        login.setSessionTimeoutGameState(*this);
    }

    void handleGameSessionExpired(int code, const std::string& message) override {
        told.push_back(std::to_string(code) + " " + message);
    }

    Texts told;
};

TEST_F(GameSessionTimerTest, AValidSessionIsCheckedOnceInEachPeriodAndNeverExpires) {
    for (int check = 0; check < 5; ++check) {
        pass(5 * MINUTE);
        ASSERT_EQ(service.checks, check);
        pass(MINUTE);
        ASSERT_EQ(service.checks, check + 1);
        service.answer();
    }
    EXPECT_EQ(told, Texts {});
}

TEST_F(GameSessionTimerTest, PassingFailuresAreRetriedUntilTheSessionExpires) {
    pass(6 * MINUTE);
    service.refuse(7001);
    pass(MINUTE);
    service.loseConnection();
    pass(MINUTE);
    ErrorTracker::getInstance().setError(ErrorCodes::GENERIC, "Unreadable.");
    service.refuse(-1);
    pass(6 * MINUTE);
    EXPECT_EQ(service.checks, 9);
    EXPECT_EQ(told, Texts {});

    pass(2 * MINUTE);
    EXPECT_EQ(told, Texts(2, "5302 Your session has expired. You must login again."));
}

TEST_F(GameSessionTimerTest, ARefusalIsToldAtOnceWithItsRealReason) {
    pass(6 * MINUTE);
    service.refuse(6001);
    pass(MINUTE);
    ErrorTracker::getInstance().setError(5300, "Logged in elsewhere.");
    service.refuse(-1);
    EXPECT_EQ(told, (Texts {"6001 No.", "5300 Logged in elsewhere."}));
}

TEST_F(GameSessionTimerTest, NothingOfAnEndedLoginReachesAScreen) {
    pass(6 * MINUTE);
    login.clearLogin();
    login.setSessionTimeoutGameState(*this);
    service.refuse(6001);
    pass(20 * MINUTE);
    EXPECT_EQ(service.checks, 1);

    login.setLogin(loginOf("ann"));
    pass(6 * MINUTE);
    login.setLogin(loginOf("bob"));
    login.setSessionTimeoutGameState(*this);
    service.refuse(6001);
    EXPECT_EQ(told, Texts {});
}

} // namespace
