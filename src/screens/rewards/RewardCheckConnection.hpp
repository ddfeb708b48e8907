#pragma once

#include "screens/rewards/RewardSubState.hpp"

/// Shows the score of a map that was played offline, and offers to look for the service again. When it answers, the
/// reward screen chooses anew what to show.
class RewardCheckConnection : public RewardSubState {
public:
    explicit RewardCheckConnection(Reward& host);

private:
    void build(std::string_view init) override;

    void lookForConnection();
    void goOnline();
};
