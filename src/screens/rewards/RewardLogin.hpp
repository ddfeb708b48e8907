#pragma once

#include "screens/rewards/RewardSubState.hpp"

/// Shows the score to a player who is not logged in, and asks for a login or a sign-up. The prizes always follow it.
class RewardLogin : public RewardSubState {
public:
    explicit RewardLogin(Reward& host);

private:
    struct View;

    void build(std::string_view init) override;
    void opened() override;
    void step(double offset) override;
    void leaving() override;

    void showWaiting(std::string_view caption);
    void showForm(std::string_view error);
};
