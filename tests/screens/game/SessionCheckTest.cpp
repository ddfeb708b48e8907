#include "screens/game/SessionCheck.hpp"

#include "service/ServiceTest.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/ErrorCodes.hpp"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace {

using enum SessionStrikes::Outcome;

TEST(SessionStrikes, GiveUpAfterThreeInARowOrAFatalOne) {
    const struct {
        const char* name;
        std::vector<SessionStrikes::Outcome> outcomes;
        bool isGivenUp;
    } cases[] {
        {"two strikes", {Strike, Strike}, false},
        {"three strikes", {Strike, Strike, Strike}, true},
        {"a success in between", {Strike, Strike, Success, Strike, Strike}, false},
        {"a fatal failure", {Success, Fatal}, true},
    };
    for (const auto& one : cases) {
        SessionStrikes strikes;
        bool isGivenUp = false;
        for (const SessionStrikes::Outcome outcome : one.outcomes) {
            EXPECT_FALSE(isGivenUp) << one.name << ": given up too early";
            isGivenUp = strikes.count(outcome);
        }
        EXPECT_EQ(isGivenUp, one.isGivenUp) << one.name;
    }
}

using SessionCheckTest = ServiceTestBase;

TEST_F(SessionCheckTest, CancelsItsOwnRequestAndNoOther) {
    const auto held = std::make_shared<HeldNetwork>();
    options.network = held;
    start();
    logIn();
    SessionCheck check([](const ServiceError&) { ADD_FAILURE() << "the check was judged"; });

    // The session timer makes the same call: one is ahead of the check, and one behind it.
    ServiceCall earlier;
    ServiceCall later;
    int answers = 0;
    const CallOutcomes counting {.complete = [&] { ++answers; }};
    BrackleRequester::makeIsValidCall("", "", earlier.receiver<ValidLoginReceiver>(counting));
    check.start();
    BrackleRequester::makeIsValidCall("", "", later.receiver<ValidLoginReceiver>(counting));
    check.cancel();

    held->answer(answerWith(0));
    held->answer(answerWith(0));
    EXPECT_EQ(answers, 2);
    EXPECT_FALSE(held->hasOpenCall());
}

TEST_F(SessionCheckTest, ADamagedAnswerIsForgivenAndADeadSessionIsNot) {
    const auto held = std::make_shared<HeldNetwork>();
    options.network = held;
    start();
    logIn();
    std::vector<int> errors;
    SessionCheck check([&](const ServiceError& error) { errors.push_back(error.code); });

    check.start();
    const std::string whole = answerWith(0);
    held->answer(whole.substr(0, whole.size() / 2));
    EXPECT_TRUE(errors.empty());

    check.start();
    held->answer("FAIL=Session");
    EXPECT_EQ(errors, std::vector<int> {ErrorCodes::INVALID_CSID});
}

} // namespace
