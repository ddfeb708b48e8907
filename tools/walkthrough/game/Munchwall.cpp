#include "app/BrackleMain.hpp"
#include "framework/GameStateManager.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/SwitchNames.hpp"
#include "walkthrough/Player.hpp"
#include "walkthrough/game/GameGuide.hpp"
#include "walkthrough/game/MapCommands.hpp"
#include "walkthrough/game/ServiceCommands.hpp"
#include "walkthrough/game/TileCommands.hpp"
#include "walkthrough/game/TitleCommands.hpp"
#include "walkthrough/game/Winnings.hpp"

#include <algorithm>
#include <iterator>

namespace {

void openOverlay(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.passFrame();
    GameStateManager::getInstance().overlay(step.words[0], step.words.size() > 1 ? step.words[1] : "");
}

/// The game as a player gets it, unless the walkthrough turns switches on.
class Munchwall : public WalkthroughApplication {
public:
    WalkthroughCommands commands() override {
        const auto turnOn = [this](WalkthroughPlayer& player, const WalkthroughStep& step) {
            player.requireNotStarted();
            turnOnSwitch(_switches, step.words[0]);
        };
        WalkthroughCommands all {{"switch W", turnOn, WalkthroughCommand::Kind::Setup}};
        std::ranges::copy(mapCommands(), std::back_inserter(all));
        std::ranges::copy(titleCommands(), std::back_inserter(all));
        all.push_back({"overlay W", openOverlay});
        all.push_back({"overlay W W", openOverlay});
        std::ranges::copy(tileCommands(), std::back_inserter(all));
        std::ranges::copy(_service.commands(), std::back_inserter(all));
        std::ranges::copy(_winnings.commands(), std::back_inserter(all));
        std::ranges::copy(monkeyCommands(_monkeyGuide), std::back_inserter(all));
        return all;
    }

    void prepare(Device::Options& options) override { _service.connect(options, _switches); }

    void start(Device& device) override {
        // The traffic with the service would bury everything else.
        _switches.reportServerRequests = _switches.printWarnings;
        ProjectSettings::setSwitches(_switches);
        device.stage().add<BrackleMain>(device.stage());
        _winnings.begin(device.home());
    }

    std::string currentScreen() const override { return currentGameScreen(); }

    void check() override {
        _service.checkRefusals();
        _winnings.watch();
    }

private:
    BuildSwitches _switches;
    ServiceCommands _service;
    Winnings _winnings;
    GameGuide _monkeyGuide {_service, _winnings};
};

} // namespace

std::unique_ptr<WalkthroughApplication> makeWalkthroughApplication() {
    return std::make_unique<Munchwall>();
}
