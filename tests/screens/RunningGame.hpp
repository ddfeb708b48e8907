#pragma once

#include "app/BrackleMain.hpp"
#include "framework/GameStateManager.hpp"
#include "platform/device/Device.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "walkthrough/StageContents.hpp"

#include <gtest/gtest.h>

#include <string>
#include <string_view>

/// The whole game at its title, for what a walkthrough cannot bring about: a test may set the player's data by hand.
class RunningGame {
public:
    explicit RunningGame(
        Device::Options options = Device::quiet(),
        const BuildSwitches& switches = {.serverTesting = true, .reportServerRequests = false})
        : device(std::move(options)) {
        ProjectSettings::setSwitches(switches);
        device.stage().add<BrackleMain>(device.stage());
        EXPECT_TRUE(runUntil([this] { return has("titleScreen_help"); }));
        settle();
    }

    /// Plays on until the condition holds, for a minute at most.
    template <class Condition> bool runUntil(Condition condition) {
        const double end = device.clock().runTime() + 60'000;
        while (!condition() && device.clock().runTime() < end) device.run(50);
        return condition();
    }
    /// Plays on for longer than one panel takes to close and the next to open.
    void settle() { device.run(800); }

    void open(std::string_view overlay, std::string_view init = {}) {
        GameStateManager::getInstance().overlay(overlay, init);
        settle();
    }

    void tap(const std::string& name) {
        const StageContents::Target target = contents().findTarget(name, device.pointers());
        ASSERT_EQ(target.obstacle, "") << name;
        device.pointers().press(Pointers::MOUSE, target.middle);
        device.pointers().release(Pointers::MOUSE, target.middle);
        settle();
    }

    bool has(std::string_view name) { return !contents().named(name).empty(); }
    bool says(std::string_view words, std::string_view within = {}) { return contents().hasText(words, within); }
    static std::string screen() { return GameStateManager::getInstance().currentState()->stateName(); }

    StageContents contents() {
        const Stage& stage = device.stage();
        return {stage, {stage.corner().x, stage.corner().y, 1. * stage.pixelWidth(), 1. * stage.pixelHeight()}};
    }

    Device device;
};
