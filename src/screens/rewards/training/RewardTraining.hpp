#pragma once

#include "screens/rewards/RewardSubState.hpp"

/// Reports the map for the pet's training, shows what the pet has gained, celebrates a new level and offers a snack.
/// When the player leaves without feeding the pet, it is sent home first.
class RewardTraining : public RewardSubState {
public:
    explicit RewardTraining(Reward& host);

    void leaveByChoice(std::string_view name) override;
    XmlNode restoreXML() const override;
    void restore(const XmlNode& element) override;

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void resumed(std::string_view init) override;
    void released() override;

    void requestTraining();
    void takeAnswer(const ServerComEvent& answer);
    void takeRefusal(const ServerComErrorEvent& refusal);
    void offerPrizeInstead();
    void showPet();
    void openSnacks(std::string_view overlay);
    void logOutPet(std::string_view nextScreen);
};
