#include "app/BrackleMain.hpp"

#include "framework/sound/SoundManager.hpp"
#include "platform/device/Device.hpp"
#include "platform/display/Shape.hpp"
#include "settings/Look.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"
#include "widgets/dialog/DialogPopup.hpp"
#include "world/Definitions.hpp"

#include <gtest/gtest.h>

namespace {

constexpr std::uint32_t WHITE = 0xFFFFFFFF, BLACK = 0xFF000000;

TEST(BrackleMain, ShowsThePlayAreaAndNothingBesideIt) {
    struct Case {
        int width, height;
        Rect play; // In window pixels.
        double scale;
        std::string_view size;
    };
    Device device(Device::quiet());
    auto& root = device.stage().add<BrackleMain>(device.stage());
    const auto map = std::make_shared<Shape>(); // As it lies when somebody has zoomed into it.
    map->addRectangle({-2000, -2000, 4000, 4000}, Paint::flat(0x00FF00));
    dynamic_cast<Container&>(*root.childAt(1)).addChildAt(map, 0);
    device.run(500);
    for (const Case& one : {
             Case {640, 480, {0, 0, 640, 480}, 1, PROJECT_NORMAL},
             Case {900, 600, {50, 0, 800, 600}, 1.25, PROJECT_LARGE},
             Case {320, 240, {0, 0, 320, 240}, .5, PROJECT_SMALL},
             Case {1000, 480, {180, 0, 640, 480}, 1, PROJECT_NORMAL},
             Case {800, 801, {0, 100, 800, 600}, 1.25, PROJECT_LARGE},
             Case {641, 480, {0, 0, 640, 480}, 1, PROJECT_NORMAL},
         }) {
        device.resizeWindow(0, 0); // As some systems do with a minimised window.
        device.resizeWindow(one.width, one.height);
        const ProjectSettings& settings = ProjectSettings::getInstance();
        EXPECT_EQ(settings.projectScale(), one.scale);
        EXPECT_EQ(settings.projectSize, one.size);

        const Picture picture = device.screenshot();
        const int left = static_cast<int>(one.play.x), top = static_cast<int>(one.play.y),
                  right = static_cast<int>(one.play.right()), bottom = static_cast<int>(one.play.bottom());
        const auto isWhite = [&](int x, int y) { return picture->pixel(x, y) == WHITE; };
        EXPECT_TRUE(isWhite(left + 1, top + 1) && isWhite(right - 1, bottom - 1)) << one.width << " by " << one.height;
        for (const auto& [x, y] : {std::pair {left - 1, top}, {left, top - 1}, {right, top}, {left, bottom}}) {
            if (x < 0 || y < 0 || x >= one.width || y >= one.height) continue;
            EXPECT_EQ(picture->pixel(x, y), BLACK) << one.width << " by " << one.height << " at " << x << ' ' << y;
        }
    }
}

TEST(BrackleMain, KnowsItsFirstRun) {
    Device device(Device::quiet());
    device.stage().add<BrackleMain>(device.stage());
    EXPECT_TRUE(ProjectSettings::getInstance().mobileFirstTimeInstall);
    EXPECT_FALSE(ProjectSettings::getInstance().powerUpTutorialCompleted);
    EXPECT_TRUE(ProjectSettings::getInstance().platform.ends_with("_app"));
    EXPECT_EQ(SoundManager::getInstance().fxVolume(), 1);
}

TEST(BrackleMain, DoesNotStartWithoutItsDefinitions) {
    ProjectSettings::setSwitches({.testing = true, .testMapFile = "no-such-maps.xml"});
    Device device(Device::quiet());
    EXPECT_THROW(device.stage().add<BrackleMain>(device.stage()), DefinitionError);
}

TEST(BrackleMain, RemembersWhatThePlayerHasLearnt) {
    Device device(Device::quiet());
    const auto record = device.records().open(SHARED_OBJECT_SYSTEM_INFO);
    record->set("hasRunBefore", {true});
    record->set("powerUpTutorialCompleted", {true});
    device.stage().add<BrackleMain>(device.stage());
    EXPECT_FALSE(ProjectSettings::getInstance().mobileFirstTimeInstall);
    EXPECT_TRUE(ProjectSettings::getInstance().powerUpTutorialCompleted);
}

TEST(BrackleMain, KeepsTheDevicesOwnKeysFromTheScreens) {
    Device device(Device::quiet());
    device.stage().add<BrackleMain>(device.stage());
    std::vector<int> heard;
    const Listening screen =
        device.stage().on(EventType::KEY_DOWN, [&](KeyEvent& event) { heard.push_back(event.code); });
    for (const int code : {Key::BACK, Key::ESCAPE, Key::SEARCH, Key::MENU}) {
        KeyEvent key(EventType::KEY_DOWN);
        key.code = code;
        device.keyboard().pressKey(key);
        EXPECT_EQ(key.defaultPrevented, code != Key::ESCAPE);
    }
    EXPECT_EQ(heard, std::vector {Key::ESCAPE});
}

TEST(BrackleMain, OpensTheDialogInTheMiddleOfEveryWindow) {
    Device device(Device::quiet());
    device.stage().add<BrackleMain>(device.stage());
    DialogPopup& dialog = DialogPopup::getInstance();
    const DialogPopup::Question question = dialog.display();
    for (const auto& [width, height] : {std::pair {640, 480}, {1600, 600}, {900, 1200}}) {
        device.resizeWindow(width, height);
        device.run(500);
        const double scale = ProjectSettings::getInstance().projectScale();
        const int left = static_cast<int>((width - dialog.width() * scale) / 2);
        const Picture picture = device.screenshot();
        EXPECT_NE(picture->pixel(left - 2, height / 2), picture->pixel(left + 2, height / 2));
        EXPECT_EQ(picture->pixel(left + 2, height / 2), picture->pixel(width - left - 3, height / 2));
        EXPECT_EQ(picture->pixel(left + 2, height / 2), 0xFF65989C); // Its border.
    }
}

} // namespace
