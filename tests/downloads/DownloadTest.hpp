/*
 * Gives download tests a quiet device, a scripted server and a record of what is noted at the
 * service. The constructor points the project settings at the server and routes the notes into the
 * log; after that a test sets answers, starts a load and lets the device run until it is over.
 */
#pragma once

#include "base/Files.hpp"
#include "platform/device/Device.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ServiceLog.hpp"
#include "support/ScriptedServer.hpp"

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

/// A device, and a service that tests tell what to answer.
struct DownloadTest : testing::Test {
    DownloadTest() {
        ProjectSettings::setSwitches({.serviceAddress = server.address()});
        ServiceLog::setSender([this](std::string_view type, std::string_view text) {
            log.push_back(std::string(type) + ": " + std::string(text));
        });
    }

    // A sample package that cannot be read throws here instead of giving an empty answer.
    static std::string package(const std::string& name) { return Files::read(PACKAGES + name + ".svgz").value(); }

    // The paths since the last call.
    std::vector<std::string> requests() {
        std::vector<std::string> paths;
        const auto all = server.requests();
        // Moves the mark along as it reads, so each request is returned once and a second call in
        // a row gives an empty list.
        for (; _known < all.size(); ++_known) paths.push_back(all[_known].path);
        return paths;
    }

    void runUntil(const std::function<bool()>& isOver) {
        // The condition is tested before each turn, so nothing runs if it already holds. After
        // 5000 turns the wait gives up and the test fails rather than hangs.
        for (int turn = 0; turn < 5000 && !isOver(); ++turn) device.run(10);
        EXPECT_TRUE(isOver());
    }

    Device device {Device::quiet()};
    ScriptedServer server;
    std::vector<std::string> log; // What was noted at the service.

private:
    std::size_t _known = 0;
};
