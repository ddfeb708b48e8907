#include "screens/rewards/RewardCheckConnection.hpp"

#include "screens/rewards/Reward.hpp"
#include "screens/title/ConnectionCheck.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double GAP_ABOVE_MESSAGE = 15;
constexpr double GAP_ABOVE_CHECK = 16;
constexpr double CHECK_WIDTH = 180;
constexpr double CHECK_HEIGHT = 74;

} // namespace

RewardCheckConnection::RewardCheckConnection(Reward& host) : RewardSubState(REWARD_STATE_CHECK_CONNECTION, host) {}

void RewardCheckConnection::build(std::string_view) {
    auto& view = makeView<RewardView>(*this);
    const double scoreBottom = view.addCongratulations(RewardView::currentScoreLine());
    const GameTexts& texts = ProjectSettings::getInstance().texts;
    const TextField& message = view.addMessage(texts.message_noConnectionNoReward, scoreBottom + GAP_ABOVE_MESSAGE);

    IButton& check = view.buttons.add(
        view, "reward_checkConnection", CHECK_WIDTH, CHECK_HEIGHT, [this] { lookForConnection(); },
        {.clickSound = NO_SOUND});
    centerX(check);
    check.setY(bottomOf(message) + GAP_ABOVE_CHECK);
}

void RewardCheckConnection::lookForConnection() {
    host().showLoading("Checking Connection...");
    RewardView& view = viewAs<RewardView>();
    checkConnection(
        view, view.call, [this] { goOnline(); }, [this] { host().hideLoading(); });
}

void RewardCheckConnection::goOnline() {
    host().hideLoading();
    leaveFor(REWARD_STATE);
}
