#include "walkthrough/Walkthrough.hpp"

#include "app/BrackleMain.hpp"
#include "framework/GameStateManager.hpp"
#include "settings/ProjectSettings.hpp"

namespace {

/// The game as it is, but its server is a pretended one and every map is open.
class Munchwall : public WalkthroughApplication {
public:
    void start(Device& device) override {
        ProjectSettings::setSwitches({.serverTesting = true, .allMapsUnlocked = true});
        device.stage().add<BrackleMain>(device.stage());
    }

    std::string currentScreen() const override { return GameStateManager::getInstance().currentState()->stateName(); }
};

} // namespace

std::unique_ptr<WalkthroughApplication> makeWalkthroughApplication() {
    return std::make_unique<Munchwall>();
}
