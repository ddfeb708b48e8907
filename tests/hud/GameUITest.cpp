/*
 * Tests the display over a battle from the outside: taps and drags go in, and the tests look at
 * which callbacks were recorded, which named objects are shown and how many sounds were started. A
 * tap has two results, whether the display took it and what it set off, and many tests check both.
 * Time passes only through update(), which moves the display alone, and play(), which moves the
 * battle as well.
 */
#include "hud/HudFixture.hpp"

#include "drawing/IRedrawable.hpp"
#include "hud/SilverCounterDisplay.hpp"

namespace {

/// The paths of all pictures in the tree, hidden ones too, that were drawn for another window. A single pixel is a
/// plain colour, and does not count.
std::string blurredIn(const DisplayObject& object, const std::string& path = "") {
    const std::string ownPath = path + '/' + object.name();
    if (const auto* display = dynamic_cast<const BitmapDisplay*>(&object)) {
        const Picture& picture = display->bitmap();
        const bool isArt = picture && picture->width() > 1;
        // A missing picture or one at the present scale adds nothing. Each other path ends its own
        // line, so a failed comparison with "" lists them.
        return isArt && picture->density() != ProjectSettings::getInstance().projectScale() ? ownPath + '\n' : "";
    }
    std::string paths;
    const auto* container = dynamic_cast<const Container*>(&object);
    for (int i = 0; container && i < container->childCount(); ++i) paths += blurredIn(*container->childAt(i), ownPath);
    return paths;
}

struct GameUITest : HudFixture {
    // Sends the click straight to the button, past checkClick(). The frames before and after give
    // the dialog time to open and to close. The button must be shown, since the result of
    // findShown() is used without a test for null.
    void answer(std::string_view button) {
        update(15);
        findShown(stage, button)->send(PointerEvent(EventType::CLICK, Bubbles::Yes));
        update(15);
    }
    // The cast to a reference throws if something else bears the name.
    int silverShown() { return dynamic_cast<SilverCounterDisplay&>(*findShown(stage, "silver")).silver(); }
};

// These are places on the stage; tap() turns them into the layer's coordinates.
constexpr Point PAUSE {611, 24};
constexpr Point SPEED_UP {568, 24};
constexpr Point HELP {611, 67};
constexpr Point GO {593, 450};
constexpr Point EXIT {55, 459};

// Being taken and setting something off are separate: a tap after a pan, or one that closes a
// menu, is taken and yet calls nothing, while a tap that is not taken is left for the map.
TEST_F(GameUITest, RoutesATapToTheFirstThingThatWantsIt) {
    const auto nothing = [] {};
    const auto planning = [this] { ui.showGoButton(note("go")); };
    const auto suppressed = [this] { ui.suppressClicks(true); };
    const struct {
        const char* name;
        std::function<void()> prepare;
        Point tap;
        bool isTaken;
        Calls calls;
    } cases[] {
        {"the map", nothing, {320, 240}, false, {}},
        {"speed-up", nothing, SPEED_UP, true, {"fast"}},
        {"pause", nothing, PAUSE, true, {"pause"}},
        {"the edge of pause", nothing, {592, 24}, false, {}},
        {"the hover margin of pause", nothing, {611, 46}, false, {}},
        {"hidden help", nothing, HELP, false, {}},
        {"hidden go", nothing, GO, false, {}},
        {"hidden exit", nothing, EXIT, false, {}},
        {"hidden corner", [this] { ui.hideCornerButtons(); }, PAUSE, false, {}},
        {"the gauge before it is full", nothing, {26, 25}, false, {}},
        {"help", planning, HELP, true, {"help"}},
        {"go", planning, GO, true, {"go"}},
        {"suppressed", suppressed, PAUSE, false, {}},
        {"after a pan", [this] { ui.skipNextClick = true; }, PAUSE, true, {}},
        {"beside a menu", [this] { ui.showPurchaseMenu(corner(tile(8, 8))); }, PAUSE, true, {}},
        {"a zoomed map", [this] { layer.setScale(2); }, PAUSE, true, {"pause"}},
        {"under a dialog", [this] { ui.addExitMapDialog(); }, PAUSE, false, {}},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        ui.reset();
        ui.hideGoButton();
        ui.showCornerButtons();
        ui.suppressClicks(false);
        isPaused = false;
        one.prepare();
        // Resetting and preparing may record calls of their own, such as the return to normal
        // speed.
        calls.clear();
        EXPECT_EQ(tap(one.tap), one.isTaken);
        EXPECT_EQ(calls, one.calls);
        EXPECT_FALSE(ui.menuOpen());
    }
}

// The first tap is used up by closing the menu, although it hits the button; only the second
// presses it. The ASSERT makes sure that the two really overlap, without which the test would
// prove nothing.
TEST_F(GameUITest, ATapOnAButtonThatLiesOverAMenuOnlyClosesTheMenu) {
    ui.showPurchaseMenu(corner(tile(17, 2)));
    update(10, 0);
    ui.showHelpButton();
    ASSERT_FALSE(areaNamed("help").intersected(areaNamed("purchaseMenu")).isEmpty());
    EXPECT_TRUE(tap(HELP));
    EXPECT_FALSE(ui.menuOpen());
    EXPECT_EQ(calls, Calls {});
    tap(HELP);
    EXPECT_EQ(calls, Calls {"help"});
}

TEST_F(GameUITest, TheEndOfADragPressesNoButton) {
    ui.initPowerUps(true);
    // Pausing brings out help and exit, which areaNamed() could not find otherwise. The fixture's
    // isPaused stays false, so the last drag below is still recorded as "pause".
    ui.pause(true);
    for (const char* name : {"pause", "speedUp", "replay", "volume", "help", "exit", "grubShield"}) {
        SCOPED_TRACE(name);
        const Rect area = areaNamed(name);
        EXPECT_TRUE(drag({320, 240}, {area.x + area.width / 2, area.y + area.height / 2}));
        EXPECT_EQ(calls, Calls {});
        // Muting has no callback here, and replay first asks a question, so these two are judged
        // by what is shown.
        EXPECT_TRUE(shows("soundOn") && !ui.dialogOpen());
    }
    drag(PAUSE, {PAUSE.x + 5, PAUSE.y + 5});
    EXPECT_EQ(calls, Calls {"pause"}) << "a finger that trembles";
}

// The taps fall 3 pixels inside the outer edges of the map: y + 3 in the first row, and y + 29 of
// a 32-pixel tile in the last. Help comes along with the go button, and is hidden again before the
// taps.
TEST_F(GameUITest, TheButtonsAboveAndBelowTheMapDoNotReachIntoIt) {
    ui.initPowerUps(true);
    ui.showGoButton(note("go"));
    ui.hideHelpButton();
    for (int column = 0; column < ProjectSettings::columns(); ++column) {
        const Point top = corner(tile(column, 0));
        const Point bottom = corner(tile(column, ProjectSettings::rows() - 1));
        EXPECT_FALSE(tap(Point {top.x + 16, top.y + 3})) << "column " << column;
        EXPECT_FALSE(tap(Point {bottom.x + 16, bottom.y + 29})) << "column " << column;
    }
}

// A suppressed tap does not use up skipNextClick. So the first tap is suppressed, the second is
// swallowed as the end of the pan, and only the third and fourth switch the speed on and off.
TEST_F(GameUITest, TheEndOfAPanIsSwallowedOnceAndOutlastsSuppression) {
    ui.skipNextClick = true;
    ui.suppressClicks(true);
    tap(SPEED_UP);
    ui.suppressClicks(false);
    tap(SPEED_UP);
    EXPECT_EQ(calls, Calls {});
    tap(SPEED_UP);
    tap(SPEED_UP);
    EXPECT_EQ(calls, (Calls {"fast", "normal"}));
}

TEST_F(GameUITest, TheWholeReplayButtonAsksToRestartAndDoesNotMute) {
    // Two pixels inside the left edge, to show that the outermost part of the button asks the
    // question too.
    tap(Point {areaNamed("replay").x + 2, 24});
    EXPECT_TRUE(ui.dialogOpen());
    EXPECT_TRUE(shows("soundOn"));
}

// In a running game the question pauses first, and a refusal resumes. In a paused game a refusal
// calls nothing, so that the player's own pause stays. Restarting does not resume in either case.
TEST_F(GameUITest, TheRestartQuestionResumesOnlyAGameThatItPaused) {
    const struct {
        bool wasPaused;
        const char* button;
        Calls calls;
    } cases[] {
        {false, "notYet", {"pause", "resume"}},    {false, "cancel", {"pause", "resume"}},
        {false, "yesReset", {"pause", "restart"}}, {true, "notYet", {}},
        {true, "yesReset", {"restart"}},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.button);
        isPaused = one.wasPaused;
        ui.pause(isPaused);
        tap("replay");
        // While the question is open, a menu must not open beneath it.
        ui.showPurchaseMenu(corner(tile(8, 8)));
        EXPECT_FALSE(ui.menuOpen());
        answer(one.button);
        EXPECT_EQ(takeCalls(), one.calls);
        EXPECT_FALSE(ui.dialogOpen());
    }
}

// Refusing the first question leaves no call, so "exit" stands only once. The callback merely
// writes it down, which is why the game is still there to be resumed.
TEST_F(GameUITest, APausedGameShowsItsNameAndCanBeLeft) {
    tap(PAUSE);
    EXPECT_TRUE(shows("mapName") && shows("help"));
    tap(EXIT);
    answer("notYet");
    tap(EXIT);
    answer("yes");
    tap(PAUSE);
    EXPECT_EQ(calls, (Calls {"pause", "exit", "resume"}));
    EXPECT_FALSE(shows("mapName") || shows("help") || shows("exit"));
}

// The limit of 999 holds for the silver itself and not just for the number shown: had the 5000
// been kept in full, taking 9 away would still show 999.
TEST_F(GameUITest, FollowsTheSilverAndSoundsOnlyForPayments) {
    EXPECT_EQ(silverShown(), battle.map().startingSilver());
    battle.addSilver(5000);
    EXPECT_EQ(silverShown(), 999);
    EXPECT_EQ(soundsHeard(), 0);
    battle.addSilver(-9);
    EXPECT_EQ(silverShown(), 990);
    EXPECT_EQ(soundsHeard(), 1);
    battle.resetSilver();
    EXPECT_EQ(silverShown(), battle.map().startingSilver());
    EXPECT_EQ(soundsHeard(), 0);
}

TEST_F(GameUITest, TheFullGaugeFiresOnceAndNotDuringAnotherAttack) {
    battle.start();
    play(battle.map().superCooldown());
    EXPECT_EQ(soundsHeard(), 0);
    play(20);
    EXPECT_EQ(soundsHeard(), 1);

    battle.fireBomb();
    // The tap is taken while the other bomb runs, but the charge must not be spent on it.
    EXPECT_TRUE(tap("gauge"));
    EXPECT_TRUE(battle.superAttack().isCharged());
    // The 15 frames beyond the bomb's duration let its flames leave, so that those seen next
    // belong to the gauge.
    play(ProjectSettings::megabombDuration() + 15);
    EXPECT_FALSE(shows("flames"));

    EXPECT_TRUE(tap("gauge"));
    EXPECT_TRUE(shows("flames") && battle.superAttack().isRunning());
    play(1);
    EXPECT_FALSE(tap("gauge"));
    EXPECT_EQ(calls, Calls {"bomb 1"});
}

TEST_F(GameUITest, TheFlamesOfABombAlsoSlideInDuringAPause) {
    tap(PAUSE);
    battle.fireBomb();
    // Only the display is updated, as in a pause, when the battle stands still.
    update(10);
    EXPECT_EQ(areaNamed("flames"), (Rect {0, 0, 640, 480}));
}

// Speed, pause, a bomb, a menu and a hidden display are all left behind on purpose. Of the
// callbacks only the one for the speed is called, and the corner buttons stay away until they are
// asked for.
TEST_F(GameUITest, ResetGoesBackToTheStartOfAMap) {
    battle.start();
    battle.fireBomb();
    tap(SPEED_UP);
    tap(PAUSE);
    ui.showPurchaseMenu(corner(tile(8, 8)));
    ui.setVisible(false);
    calls.clear();

    ui.reset();
    EXPECT_EQ(calls, Calls {"normal"});
    EXPECT_TRUE(shows("silver"));
    for (const char* name : {"flames", "purchaseMenu", "pause", "volume", "help", "exit"})
        EXPECT_FALSE(shows(name)) << name;
}

// The wait is counted in updates, not in dt, which is 0 here: 89 are too few, and the 90th shows
// the cursor, which makes 3 seconds at 30 updates a second.
TEST_F(GameUITest, SuggestsATileAfterThreeSecondsUntilThePlayerPicksOne) {
    ui.activateHelperText(corner(tile(8, 8)));
    update(89, 0);
    EXPECT_FALSE(shows("cursor"));
    update(1, 0);
    EXPECT_EQ(areaNamed("cursor"), (Rect {288, 299, 32, 32}));
    EXPECT_EQ(areaNamed("hint_place").bottom(), 299);

    ui.placeCursor(corner(tile(1, 1)));
    EXPECT_FALSE(shows("hint_place"));
    ui.deactivateHelperText();
    EXPECT_FALSE(shows("cursor") || shows("hint_gauge"));
}

// Each menu is opened at one scale and redrawn at the next: 1 to 1.5, 1.5 to 2, 2 to 2.5. No
// update comes between, so redrawAll() alone has to renew the pictures, including hidden ones.
TEST_F(GameUITest, EverythingIsSharpAfterAResizeWithoutAnUpdate) {
    battle.placeTower(School::Fire, tile(8, 6));
    const Tower& tower = *battle.towerAt(tile(8, 6));
    ui.initPowerUps(true);
    ui.placeCursor(corner(tile(1, 1)));
    ui.activateHelperText(corner(tile(8, 8)));
    ui.showHideInstantUpgradeHelpText(true);

    const std::function<void()> openings[] {
        [&] { ui.showPurchaseMenu(corner(tile(1, 1))); },
        [&] { ui.showUpgradeMenu(corner(tile(8, 6)), tower); },
        [&] { ui.showMoveMenu(corner(tile(1, 1)), tower); },
    };
    double scale = 1;
    for (const auto& openMenu : openings) {
        openMenu();
        ProjectSettings::getInstance().setProjectScale(scale += 0.5);
        redrawAll(layer);
        redrawAll(ui);
        EXPECT_EQ(blurredIn(layer) + blurredIn(ui), "");
        ui.closeOpenMenu();
    }
}

// The layer and the dialog are not children of the display and live on after it, so it has to
// clear away what it put there.
TEST_F(GameUITest, TakesItsThingsOffTheMapWhenItGoes) {
    ui.placeCursor(corner(tile(1, 1)));
    ui.activateHelperText(corner(tile(8, 8)));
    ui.showHideInstantUpgradeHelpText(true);
    ui.showPurchaseMenu(corner(tile(1, 1)));
    ui.addExitMapDialog();
    EXPECT_EQ(layer.childCount(), 3);

    ui.removeFromParent();
    EXPECT_EQ(layer.childCount(), 0);
    EXPECT_FALSE(DialogPopup::getInstance().open());
}

} // namespace
