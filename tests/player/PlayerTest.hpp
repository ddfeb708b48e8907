#pragma once

#include "base/TemporaryFolder.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/session/IPlayerService.hpp"
#include "player/session/LoginInformation.hpp"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

inline constexpr double MINUTE = 60'000;

/// Notes the calls, and lets the test decide when and how they end.
struct FakeService : IPlayerService {
    FakeService() { setCurrent(this); }
    ~FakeService() override { setCurrent(nullptr); }

    void logout() override { logouts.push_back(LoginInformation::getInstance().clientSessionId()); }
    void checkSession(Done done) override {
        ++checks;
        waiting = std::move(done);
    }
    void uploadUsedItems(const std::vector<ConsumeItemInformation>& uses, Done done) override {
        uploads.push_back(uses);
        waiting = std::move(done);
    }
    void refreshInventory(Done done) override {
        if (inventory) LoginInformation::getInstance().updateInventory(*inventory);
        done({});
    }
    void reload(int part, Done done) override {
        reloads.push_back(part);
        waiting = std::move(done);
    }
    bool isUploadingUsedItems() const override { return waiting != nullptr; }
    void loadPrices(Done done) override { waiting = std::move(done); }

    void answer(const Outcome& outcome = {}) { std::exchange(waiting, nullptr)(outcome); }
    void refuse(int code) { answer({Outcome::Kind::Refused, code, "No."}); }
    void loseConnection() { answer({Outcome::Kind::NoConnection, 2032, "Offline."}); }

    std::vector<std::string> logouts; // The client session id of each.
    int checks = 0;
    std::vector<std::vector<ConsumeItemInformation>> uploads;
    std::vector<int> reloads; // The AccountPart of each.
    /// What a refresh brings, at once.
    std::optional<std::vector<GameInventoryItemData>> inventory;
    Done waiting;
};

/// A device with a manual clock, and a service that does as it is told.
struct PlayerTest : testing::Test {
    PlayerTest() { startDevice(); }

    /// Plays an earlier run of the game in a process of its own, with the same home folder. Call it first.
    void inEarlierRun(const std::function<void()>& play) {
        device.reset();
        std::fflush(nullptr);
        const pid_t child = fork();
        if (child == 0) {
            startDevice();
            play();
            device.reset();
            std::fflush(nullptr);
            _exit(HasFailure() ? 1 : 0);
        }
        int status = -1;
        waitpid(child, &status, 0);
        EXPECT_EQ(status, 0);
        startDevice();
    }

    /// Lets time pass in steps of a second, with all timers that become due.
    void pass(double milliseconds) {
        for (; milliseconds > 0; milliseconds -= 1000) {
            clock->advance(std::min(milliseconds, 1000.0));
            Timer::fireAllDue();
        }
    }

    static std::shared_ptr<LocalRecord> record(std::string_view name) {
        return SharedObjectManager::getInstance().getSharedObject(name);
    }

    static LoginData loginOf(const std::string& user) {
        return {
            .sessionId = "session-secret",
            .clientSessionId = "client-secret",
            .sessionToken = user + "|token-secret",
            .crowns = 70,
            .mapsCompleted = {"map of " + user},
            .inventory = {{.sku = "BOMB", .quantity = 3}, {.sku = "SHIELD", .quantity = 1}},
        };
    }

    TemporaryFolder home;
    std::shared_ptr<ManualClock> clock = std::make_shared<ManualClock>();
    std::optional<Device> device;
    FakeService service;
    LoginInformation& login = LoginInformation::getInstance();

private:
    void startDevice() {
        Device::Options options = Device::quiet();
        options.clock = clock;
        options.home = home.path();
        device.emplace(options);
    }
};
