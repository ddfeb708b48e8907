#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/GameStateManager.hpp"
#include "platform/device/Device.hpp"
#include "screens/common/HostScreen.hpp"
#include "screens/common/OverlayScreen.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"

#include <gtest/gtest.h>

namespace {

constexpr double FRAME = 1000. / 30;

/// Opens the hooks of a screen class to the tests.
template <class Base> class Sample : public Base {
public:
    template <class Traits> Sample(std::string_view name, Traits traits) : Base(name, traits) {}
    ScreenView& view() { return this->viewAs(); }
    std::string init;

protected:
    void build(std::string_view given) override {
        init = given;
        this->template makeView<ScreenView>();
    }
};
using Plain = Sample<FadingScreen>;
using Overlay = Sample<OverlayScreen>;

class Host : public Sample<HostScreen> {
public:
    Host() : Sample("host", ScreenTraits {.in = Fade::Black, .out = Fade::Black}) {}
    using HostScreen::activeSubScreen;

private:
    void build(std::string_view given) override {
        Sample::build(given);
        addSubScreen<Plain>(view(), "one", ScreenTraits {});
        addSubScreen<Plain>(view(), "two", ScreenTraits {});
        activate("one");
    }
};

struct Screens : testing::Test {
    Screens() {
        BitmapCacheManager::getInstance().addCategory(CACHE_UI);
        BitmapCacheManager::getInstance().registerStage(device.stage());
        artLibrary().registerSounds();
        ButtonDescriptorLibrary::getInstance().parseButtons(BrackleLibraryProxy::buttonDefinitions());
        dialog.initialize(400, 200);
        dialog.setAutosize(true);
        dialog.registerDisplayContainer(device.stage());
        manager.addUpdater({dialog.shared_from_this(), &dialog});
        manager.setStage(device.stage());
    }

    template <class Screen, class... Arguments> Screen& addScreen(Arguments... arguments) {
        const auto screen = std::make_shared<Screen>(arguments...);
        device.stage().addChild(screen);
        manager.addState(screen);
        return *screen;
    }
    void run(int frames) { device.run(frames * FRAME); }
    std::string current() const { return manager.currentState()->stateName(); }

    static DisplayObject* find(DisplayObject& root, std::string_view name) {
        if (root.name() == name) return &root;
        const auto* container = dynamic_cast<Container*>(&root);
        for (int i = 0; container && i < container->childCount(); ++i) {
            if (DisplayObject* found = find(*container->childAt(i), name)) return found;
        }
        return nullptr;
    }
    void tap(std::string_view name) {
        const DisplayObject* object = find(device.stage(), name);
        ASSERT_TRUE(object) << name;
        const Point middle = object->parent()->toStage(middleOf(*object));
        device.pointers().press(1, middle);
        device.pointers().release(1, middle);
    }

    Device device {Device::quiet()};
    GameStateManager& manager = GameStateManager::getInstance();
    DialogPopup& dialog = DialogPopup::getInstance();
    Plain& menu = addScreen<Plain>("menu", ScreenTraits {});
    Host& host = addScreen<Host>();
    Overlay& shop = addScreen<Overlay>("shop", OverlayTraits {.reopensAfterError = true});
    Overlay& error = addScreen<Overlay>(ERROR_STATE, OverlayTraits {});
};

TEST_F(Screens, NothingOfAViewOutlivesItsScreen) {
    manager.initializeState("menu");
    int calls = 0;
    const auto count = [&] { ++calls; };
    menu.view().question = showNotice("Hello", count);
    menu.view().after(1000, count);
    menu.view().listenings.on(device.stage(), EventType::RESIZE, count);
    const auto lateAnswer = menu.view().whileActive(count);
    run(12);

    menu.leaveFor("host", "init");
    menu.leaveFor("shop");
    EXPECT_FALSE(dialog.open());
    run(40);
    device.resizeWindow(800, 600);
    lateAnswer();

    EXPECT_EQ(calls, 0);
    EXPECT_EQ(current(), "host") << "the first destination wins";
    EXPECT_EQ(host.init, "init");
    EXPECT_EQ(menu.childCount(), 0);
}

TEST_F(Screens, ButtonsActOnceAndOnlyWhileTheScreenTakesInput) {
    manager.initializeState("menu");
    int taps = 0;
    menu.view().buttons.add(menu.view(), "dialog_ok", 149, 57, [&] { ++taps; }, {.timing = TapTiming::Delayed});
    run(3);
    tap("dialog_ok");
    run(10);
    EXPECT_EQ(taps, 0) << "during the fade";

    tap("dialog_ok");
    tap("dialog_ok");
    menu.update(1);
    EXPECT_EQ(taps, 0) << "the button is seen lit first";
    run(5);
    EXPECT_EQ(taps, 1);

    tap("dialog_ok");
    manager.overlay("shop");
    run(12);
    tap("close");
    run(15);
    EXPECT_EQ(current(), "menu");
    EXPECT_EQ(taps, 1) << "a waiting tap is forgotten under an overlay";
}

TEST_F(Screens, AnOverlayWhoseSessionEndsLeadsToTheErrorScreenAboveThePausedOne) {
    manager.initializeState("host");
    run(12);
    manager.overlay("shop");
    run(12);
    shop.view().question = confirm(
        "Buy?", [] { FAIL(); }, [] { FAIL(); });
    shop.handleGameSessionExpired(5302, "Expired");
    run(12);
    EXPECT_EQ(current(), ERROR_STATE);
    EXPECT_EQ(error.init, "shop");
    EXPECT_EQ(ErrorTracker::getInstance().errorCode(), 5302);
    EXPECT_FALSE(dialog.open());
    EXPECT_TRUE(host.activeSubScreen()->paused());

    error.leaveFor("menu");
    run(24);
    EXPECT_EQ(current(), "menu");
    EXPECT_FALSE(host.isShown());
    EXPECT_EQ(host.subStateName(), "");
}

TEST_F(Screens, AHostPassesFromSubScreenToSubScreenAndThenLeaves) {
    manager.initializeState("host");
    run(12);
    host.activeSubScreen()->leaveNowFor("two");
    EXPECT_EQ(host.subStateName(), "two");
    host.activeSubScreen()->leaveFor("menu");
    run(15);
    EXPECT_EQ(current(), "menu");
}

TEST_F(Screens, AConfirmationGivesExactlyOneAnswer) {
    manager.initializeState("menu");
    for (const auto& [button, expected] : {std::pair {"yes", "y"}, {"no", "n"}, {"cancel", "n"}}) {
        std::string answers;
        menu.view().question = confirm(
            "Sure?", [&] { answers += "y"; }, [&] { answers += "n"; });
        run(12);
        tap(button);
        tap(button);
        run(15);
        EXPECT_EQ(answers, expected) << button;
        EXPECT_FALSE(dialog.open());
    }
}

} // namespace
