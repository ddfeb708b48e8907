/*
 * Drives the manager of game states with screens that write down what is done to them, and
 * compares the diary with what should have happened. A test adds screens to the stage and to the
 * manager, hands the manager the stage, and only then shows the first screen. After that, changes
 * come from calls to the manager or from the REMOVED event by which a screen names its successor.
 * Time passes only when the device is run or a FRAME event is sent by hand, so the counts of
 * updates can be foreseen.
 */
#include "framework/GameStateManager.hpp"

#include "base/ErrorTrap.hpp"
#include "framework/GameStateEvent.hpp"
#include "platform/device/Device.hpp"

#include <gtest/gtest.h>

#include <functional>
#include <utility>

namespace {

/// Writes down what happens to it.
class Screen : public AbstractGameState {
public:
    enum class Kind { Full, Overlay };
    Screen(std::string& diary, std::string_view name, Kind kind = Kind::Full) : _diary(diary) {
        _stateName = name;
        _isOverlay = kind == Kind::Overlay;
        _frameRate = 30;
    }

    void display(std::string_view init, bool quick) override {
        note("shown " + std::string(init) + (quick ? " quickly" : ""));
    }
    void pause(bool pause, std::string_view init) override {
        _paused = pause;
        note(pause ? "paused" : "resumed " + std::string(init));
    }
    void remove(bool quick) override {
        note(quick ? "left at once" : "left");
        // If the manager still listened while it removes a screen, this event would ask for the
        // same screen again.
        if (_paused) leaveFor(_stateName); // Which nobody should hear: somebody else comes next.
    }
    void clear() override { note("cleared"); }
    void resize(int, int) override {}
    void update(double offset) override {
        ++updates;
        lastOffset = offset;
        // The callback is taken out before it is called, so it runs once even if it throws, and it
        // may set a new one.
        if (onUpdate) std::exchange(onUpdate, nullptr)();
    }
    // The record stands for the screen's stored condition: a test fills it before storing and
    // reads it after restoring.
    XmlNode restoreXML() const override { return record; }
    void restore(const XmlNode& stored) override {
        record = stored;
        note("restored");
    }

    // Asks for the next screen as a real one would, by an event; what follows depends on whether
    // the manager is listening.
    void leaveFor(std::string_view next, std::string_view init = {}) {
        GameStateEvent event(GameStateEvent::REMOVED, next, init);
        send(event);
    }
    void setFrameRate(int rate) { _frameRate = rate; }

    int updates = 0;
    double lastOffset = 0;
    std::function<void()> onUpdate; // Once.
    XmlNode record;

private:
    void note(const std::string& what) { _diary += _stateName + " " + what + "; "; }
    std::string& _diary;
};

class GameStateManagerTest : public testing::Test {
protected:
    Screen& add(std::string_view name, Screen::Kind kind = Screen::Kind::Full) {
        auto screen = std::make_shared<Screen>(diary, name, kind);
        device.stage().addChild(screen);
        manager.addState(screen);
        return *screen;
    }
    // Reading empties the diary, so each check sees only what happened since the last one.
    std::string read() { return std::exchange(diary, {}); }
    std::string current() const { return manager.currentState()->stateName(); }

    // Screens keep a reference to the diary, so it is declared before the device and destroyed
    // after it, when the stage has let go of its children.
    std::string diary;
    Device device {Device::quiet()};
    GameStateManager& manager = GameStateManager::getInstance();
};

TEST(GameStateManager, CountsAHairMoreOrLessThanAFrameAsOne) {
    // A length less than a twentieth away from one frame becomes 1, while 0.95 and 1.05 themselves
    // stay as they are. Half frames and zero are not rounded.
    for (const auto& [frames, expected] : std::initializer_list<std::pair<double, double>> {
             {.95, .95}, {.96, 1}, {1.04, 1}, {1.05, 1.05}, {2.5, 2.5}, {0, 0}})
        EXPECT_EQ(GameStateManager::frameOffset(frames * 100, 100), expected);
}

TEST_F(GameStateManagerTest, PausesTheScreenBelowAnOverlayAndResumesIt) {
    add("map");
    Screen &shop = add("shop", Screen::Kind::Overlay), &login = add("login", Screen::Kind::Overlay);
    manager.setStage(device.stage());
    manager.initializeState("map", "first", true);
    manager.overlay("login", "map");
    EXPECT_EQ(read(), "map shown first quickly; map paused; login shown map; ");

    manager.overlay("shop", "login"); // Over an overlay, which is not paused; and it must lie above it.
    EXPECT_EQ(read(), "shop shown login; ");
    EXPECT_GT(device.stage().indexOf(shop), device.stage().indexOf(login));
    // An overlay does not count as the previous state, even when another overlay opened over it.
    EXPECT_EQ(manager.previousStateName(), "map");

    // A registered overlay comes back before the full screen does, with the text given here and
    // not that of goToPreviousState. This works once: the second call goes on to the map.
    manager.registerOverlayAsPreviousState(shop, "pets");
    manager.overlay("login", "shop");
    manager.goToPreviousState("ignored");
    EXPECT_EQ(read(), "login shown shop; shop shown pets; ");
    manager.goToPreviousState("bought");
    shop.leaveFor("login");
    EXPECT_EQ(read(), "map resumed bought; ") << "nobody listens to an overlay that has closed";

    manager.overlay("shop");
    manager.registerOverlayAsPreviousState(shop, "pets");
    manager.overlay("login");
    // Opening the shop by hand uses up its registration, or the next step back would show it a
    // second time.
    manager.overlay("shop", "maps");
    read();
    manager.goToPreviousState();
    EXPECT_EQ(read(), "map resumed ; ") << "the shop has come back already";
    manager.closeOverlay();
    EXPECT_EQ(read(), "") << "there is none";
}

TEST_F(GameStateManagerTest, LeavesForAFullScreenFromAnOverlay) {
    add("map");
    add("title");
    add("help", Screen::Kind::Overlay);
    Screen& shop = add("shop", Screen::Kind::Overlay);
    manager.setStage(device.stage());
    manager.initializeState("map");
    manager.overlay("shop");
    manager.registerOverlayAsPreviousState(shop);
    read();
    // The map is paused below the shop, so its removal sends an event of its own. That the title
    // comes next, and nothing after it, shows that the event went unheard.
    shop.leaveFor("title", "hello");
    EXPECT_EQ(read(), "map left at once; title shown hello; ");
    shop.leaveFor("map");
    EXPECT_EQ(read(), "") << "nobody listens any more";

    manager.overlay("help");
    // The registration was made over the map and must go with it, so the step back from help leads
    // to the title and not to the shop.
    manager.goToPreviousState();
    EXPECT_EQ(read(), "title paused; help shown ; title resumed ; ") << "the shop belonged to the map";
}

TEST_F(GameStateManagerTest, LetsAScreenUnregisterItselfWhileItIsUpdated) {
    Screen* logo = &add("logo");
    Screen& title = add("title");
    manager.setStage(device.stage());
    manager.initializeState("logo");
    // Both calls come from inside the screen's own update, so the manager has to finish that tick
    // although the screen has left its list. The pointer is not used again after removeState.
    logo->onUpdate = [&] {
        logo->leaveFor("title");
        manager.removeState(*logo);
    };
    device.run(1000);
    EXPECT_EQ(current(), "title");
    EXPECT_GT(title.updates, 25);
    EXPECT_EQ(device.stage().childCount(), 1);
    EXPECT_THROW(manager.initializeState("logo"), std::logic_error);
    EXPECT_EQ(current(), "title") << "an error changes nothing";
}

TEST_F(GameStateManagerTest, TicksAtTheScreensRateAndCountsNoTimeThatItStoodStill) {
    Screen &slow = add("slow"), &still = add("still"), &quick = add("quick");
    // The other screens keep the rate of 30 from their constructor; a rate of 0 means a screen
    // that is not updated at all.
    slow.setFrameRate(10);
    still.setFrameRate(0);
    manager.setStage(device.stage());
    EXPECT_EQ(device.stage().frameRate(), 24);
    manager.initializeState("slow");
    device.run(1050);
    EXPECT_NEAR(slow.updates, 10, 1);
    EXPECT_EQ(slow.lastOffset, 1);

    manager.stop();
    const int before = slow.updates;
    // A minute at ten frames a second would be 600 frames. After the restart the offset must still
    // be 1, or the screen would leap ahead by all the time it stood still.
    device.run(60'000);
    EXPECT_EQ(slow.updates, before);
    manager.restart();
    // A second restart must not start a second clock, which would give two updates in the next 100
    // milliseconds.
    manager.restart();
    device.run(100);
    EXPECT_EQ(slow.updates, before + 1);
    EXPECT_EQ(slow.lastOffset, 1);

    slow.leaveFor("still");
    device.run(1000);
    EXPECT_EQ(still.updates, 0);
    still.leaveFor("quick");
    device.run(1000);
    EXPECT_NEAR(quick.updates, 30, 1);
}

TEST_F(GameStateManagerTest, UpdatesTheLastUpdaterFirst) {
    struct Updater : IUpdater {
        Updater(std::string& text, char letter) : diary(text), name(letter) {}
        void update(double) override { diary += name; }
        std::string& diary;
        char name;
    };
    Screen& screen = add("map");
    manager.addUpdater(std::make_shared<Updater>(diary, 'a'));
    manager.addUpdater(std::make_shared<Updater>(diary, 'b'));
    manager.setStage(device.stage());
    manager.initializeState("map");
    read();
    screen.onUpdate = [&] { diary += "map "; };
    // One event is one tick: first the screen, then the updaters, the one added last before the
    // others.
    device.stage().send(EventType::FRAME);
    EXPECT_EQ(read(), "map ba");
}

TEST_F(GameStateManagerTest, BringsAStoredScreenBackEvenAfterACrash) {
    Screen& reward = add("reward");
    add("title");
    add("shop", Screen::Kind::Overlay);
    manager.setStage(device.stage());
    manager.initializeState("title");
    // The record is still empty, so there is nothing to bring back later.
    manager.storeState(reward);
    EXPECT_FALSE(manager.hasRestoreForState("reward")) << "it had nothing to store";
    reward.record = XmlNode("prize");
    // A screen may have an attribute of this name itself. It must not mislead the manager, which
    // has to find the record under "reward" all the same.
    reward.record.setAttribute("stateName", "somebody else");
    reward.record.setAttribute("crowns", "12");
    manager.storeState(reward);

    // Another run, which finds what is on the disk: the first one has not ended yet.
    Device::Options options = Device::quiet();
    options.home = device.home();
    Device next(options);
    // Emptied, so that the crowns checked below can come only from what was stored.
    reward.record = {};
    read();
    // Nothing is stored for the title, so neither call may do anything.
    manager.restoreState("title");
    manager.clearStoredState("title");
    EXPECT_EQ(read(), "");
    manager.overlay("shop");
    // Restoring closes the shop without resuming the title, which is cleared instead, and the
    // reward gets its record in place of a call to display.
    manager.restoreState("reward");
    EXPECT_EQ(read(), "title paused; shop shown ; title cleared; reward restored; ");
    EXPECT_EQ(reward.record.attribute("crowns"), "12");
    EXPECT_EQ(current(), "reward");

    manager.clearStoredState("reward");
    // A third device on the same folder shows that the clearing has reached the disk as well.
    Device last(options);
    EXPECT_FALSE(manager.hasRestoreForState("reward"));
}

TEST_F(GameStateManagerTest, AScreenThatThrowsDoesNotStarveTheUpdaters) {
    struct Counter : IUpdater {
        void update(double) override { ++updates; }
        int updates = 0;
    };
    const auto counter = std::make_shared<Counter>();
    manager.addUpdater(counter);
    Screen& broken = add("broken");
    manager.setStage(device.stage());
    manager.initializeState("broken");
    broken.onUpdate = [] { throw std::runtime_error("no such spoon"); };
    ErrorTrap::setOpen(false);
    device.run(200);
    EXPECT_GT(broken.updates, 1);
    // The screen counts an update before it throws. Equal numbers therefore mean that the updaters
    // had their turn in the failing tick too.
    EXPECT_EQ(counter->updates, broken.updates);
}

} // namespace
