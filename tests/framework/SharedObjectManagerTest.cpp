/*
 * Checks how stored records behave when the disk refuses them, and that a session's token cannot
 * be read from its file. Both tests work in a device's own home folder.
 */
#include "framework/SharedObjectManager.hpp"

#include "base/Files.hpp"
#include "platform/device/Device.hpp"
#include "settings/RecordNames.hpp"

#include <gtest/gtest.h>

namespace {

TEST(SharedObjectManager, SwitchesAllRecordsOffAfterTheFirstFailure) {
    Device::Options options = Device::quiet();
    // A plain file in place of the home folder makes it impossible to create anything inside.
    ASSERT_TRUE(Files::write(options.home, "a file where the folder should be"));
    Device device(options);
    SharedObjectManager& manager = SharedObjectManager::getInstance();
    testing::internal::CaptureStderr();
    EXPECT_EQ(manager.getSharedObject(SHARED_OBJECT_SYSTEM_INFO), nullptr);
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_NE(told.find(options.home.string()), std::string::npos) << told;
    Files::remove(options.home);
    // The obstacle is gone by now, but the failure is remembered and records stay off.
    EXPECT_EQ(manager.getSharedObject(SHARED_OBJECT_SYSTEM_INFO), nullptr) << "not before the next run";
    manager.clearObject(SHARED_OBJECT_SYSTEM_INFO);
}

TEST(SharedObjectManager, WritesNoLoginInTheClear) {
    Device device(Device::quiet());
    for (const std::string_view name : {SHARED_OBJECT_SESSION_DATA, SHARED_OBJECT_SYSTEM_INFO}) {
        const auto record = SharedObjectManager::getInstance().getSharedObject(name);
        record->set("sessionToken", {"open sesame"});
        ASSERT_TRUE(record->flush());
    }
    const auto holds = [&](std::string_view name) {
        return Files::read(device.home() / "records" / (std::string(name) + ".xml"))->find("open sesame")
            != std::string::npos;
    };
    // This record is written in plain text and proves that the search would find the token if it
    // were there.
    EXPECT_TRUE(holds(SHARED_OBJECT_SYSTEM_INFO));
    EXPECT_FALSE(holds(SHARED_OBJECT_SESSION_DATA));
}

} // namespace
