#pragma once

#include "screens/rewards/RewardSubState.hpp"

/// Reports the score, and shows the prizes that it has won in the companion game or asks the player to try again.
class RewardPrize : public RewardSubState {
public:
    explicit RewardPrize(Reward& host);

    XmlNode restoreXML() const override;
    void restore(const XmlNode& element) override;

private:
    struct View;

    void build(std::string_view init) override;

    void claimPrizes();
    void keepScore();
    void takeAnswer(const ServerComEvent& answer);
    void takeRefusal(const ServerComErrorEvent& refusal);
    void refreshAccount();
};
