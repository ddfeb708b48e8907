/*
 * Runs the first splash on a quiet device from its first frame to the handover, and checks that
 * its picture is redrawn at the scale of a resized window. The manager has to know both screens
 * and the stage before the splash is started.
 */
#include "screens/title/LogoState.hpp"

#include "framework/GameStateManager.hpp"
#include "platform/device/Device.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"

#include <gtest/gtest.h>

namespace {

constexpr double FRAME_MILLISECONDS = 1000. / 30;

class NextScreen : public AbstractGameState {
public:
    NextScreen() { _stateName = LOGO_SECOND_STATE; }
    void display(std::string_view, bool) override {}
    void update(double) override {}
};

TEST(LogoState, HoldsForTwoSecondsFadesAndNeverComesBack) {
    Device device(Device::quiet());
    GameStateManager& manager = GameStateManager::getInstance();
    auto logo = std::make_shared<LogoState>();
    manager.addState(logo);
    manager.addState(std::make_shared<NextScreen>());
    device.stage().addChild(logo);
    manager.setStage(device.stage());
    manager.initializeState(LOGO_STATE);

    device.run(FRAME_MILLISECONDS);
    EXPECT_EQ(logo->alpha(), 1) << "whole from its first frame on";
    device.run(1900);
    EXPECT_EQ(logo->alpha(), 1);
    // By now a little over 2000 ms have passed and the fade is some five frames old, so the alpha
    // lies between .1 and .5.
    device.run(100 + 5 * FRAME_MILLISECONDS);
    EXPECT_NEAR(logo->alpha(), .3, .2);
    EXPECT_EQ(manager.currentState(), logo.get());
    device.run(6 * FRAME_MILLISECONDS);
    EXPECT_EQ(manager.currentState()->stateName(), LOGO_SECOND_STATE);
    EXPECT_EQ(logo->parent(), nullptr);
    // The manager has dropped the splash after its fade, so starting it again is a logic error.
    EXPECT_THROW(manager.initializeState(LOGO_STATE), std::logic_error);
}

TEST(LogoState, IsDrawnAnewForAnotherWindow) {
    LogoState logo;
    logo.display("", false);
    // The scale is set before the resize, because the bitmap is expected to take its density from
    // it.
    ProjectSettings::getInstance().setProjectScale(2);
    logo.resize(1280, 960);
    const auto& view = dynamic_cast<Container&>(*logo.childAt(0));
    EXPECT_EQ(dynamic_cast<BitmapDisplay&>(*view.childAt(0)).bitmap()->density(), 2);
}

} // namespace
