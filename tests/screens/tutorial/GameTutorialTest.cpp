/*
 * Plays the tutorial over a real battle and HUD by tapping tiles and named buttons. The fixture is
 * itself the host that the tutorial talks to, and records what it is told: panning, skipping,
 * completion and the next state. A test displays the tutorial, advances to a step by name and then
 * compares the map, menus or layout. Frames reach the tutorial through direct updates, so time
 * passes for it only when a test asks for it.
 */
#include "screens/tutorial/GameTutorial.hpp"

#include "battlefield/Battlefield.hpp"
#include "battlefield/map/TileArt.hpp"
#include "framework/GameStateEvent.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "screens/phase/FadingTitle.hpp"
#include "screens/phase/IGameHost.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Veil.hpp"

#include "battlefield/FieldFixture.hpp"
#include "hud/HudFixture.hpp"

#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <optional>
#include <ranges>
#include <stdexcept>
#include <string>

namespace {

/// A tile of the first map. Both tiles that the tests build on have scenery.
struct Place {
    int column, row;
};
// These tiles play fixed parts: the pet goes on the first, the bought guardian on the second, the
// third stays without a tower, and the last is part of the road and refuses building.
constexpr Place PET {9, 3};
constexpr Place GUARDIAN {6, 8};
constexpr Place FREE {8, 8};
constexpr Place ROAD {4, 7};

/// The tutorial over the first map, played by taps.
struct GameTutorialTest : HudFixture, IGameHost {
    GameTutorialTest() {
        // In the game the map's layer takes the taps that hit nothing else.
        layer.addChildAt(std::make_shared<Veil>(0), 0);
        // Assigns just the callback part of the HUD, which empties the callbacks. Whatever is set
        // later comes from the tutorial, and can be checked to be gone at its end.
        static_cast<HudCallbacks&>(ui) = {};
        ui.hideCornerButtons();
        handOver =
            tutorial.on(GameStateEvent::REMOVED, [this](const GameStateEvent& event) { next = event.nextState; });
    }
    // The body runs before any member is destroyed, so the tutorial can still reach its host while
    // it clears up.
    ~GameTutorialTest() override { tutorial.clear(); }

    Battle& battle() const override { return *sharedBattle; }
    Battlefield& battlefield() const override { return field; }
    GameUI& gameUI() const override { return ui; }
    Container& zoomLayer() const override { return layer; }
    /// Like the game's, it hears of a release before the stage does.
    Container& tapSurface() const override { return layer; }
    void setPanControlsActive(bool active) override { canPan = active; }
    void zoomOut() override {}
    // Not having been told yet counts as not skipped. The optional itself keeps the two apart for
    // the tests.
    bool tutorialSkipped() const override { return skipped.value_or(false); }
    void setTutorialSkipped(bool isSkipped) override { skipped = isSkipped; }
    void setPowerUpTutorialCompleted(bool completed) override { powerUpsDone = completed; }

    void run(int frames) {
        for (int i = 0; i < frames; ++i) tutorial.update(1);
    }
    /// Returns the number of frames that it took.
    int runUntil(std::string_view name) {
        // Looks before it runs, so the result is 0 when the name is already shown. The limit turns
        // a step that never comes into an error instead of an endless loop.
        int frames = 0;
        for (; !shows(name); ++frames) {
            if (frames > 1000) throw std::runtime_error(std::string(name) + " has not come");
            run(1);
        }
        return frames;
    }

    void click(Point point) {
        device.pointers().press(Pointers::MOUSE, point);
        device.pointers().release(Pointers::MOUSE, point);
    }
    void click(Place place) {
        const Point at = corner(tile(place.column, place.row));
        // 16 in from the corner, so that the tap falls inside the tile and not on its edge.
        click(Point {at.x + 16, at.y + 16});
    }
    void click(std::string_view name) {
        const Rect area = areaNamed(name);
        click(Point {area.x + area.width / 2, area.y + area.height / 2});
    }
    // Opens the tile's menu, gives it ten frames to appear and then taps the same entry twice,
    // which closes the deal.
    void confirm(Place place, std::string_view entry) {
        click(place);
        run(10);
        click(entry);
        click(entry);
    }

    /// Does what the current step asks for. A guardian's menu is used for the given entry.
    void advance(std::string_view guardianEntry = "upgrade") {
        if (shows("TutorialPetTowerSubstitute")) {
            click("snortlet");
        } else if (shows("TutorialPlaceYourPet")) {
            click(PET);
            click(PET);
            run(1);
        } else if (shows("TutorialSelectTower")) {
            confirm(GUARDIAN, "buy_fire");
            runUntil("TutorialMakingMoney");
        } else if (shows("TutorialUpgradeTower")) {
            confirm(GUARDIAN, guardianEntry);
            runUntil("TutorialEnd");
        } else {
            click(Point {580, 460}); // The forward button, whatever its caption.
        }
    }
    // Goes forward only and does nothing if the step is already shown. Asking for a step that lies
    // behind ends in the error after some twenty steps.
    void advanceTo(std::string_view name) {
        for (int steps = 0; !shows(name); ++steps) {
            if (steps > 20) throw std::runtime_error(std::string(name) + " has not come");
            advance();
        }
    }

    /// Everything that going back has to restore.
    std::string state() const {
        std::string text = "silver " + toText(battle().silver());
        text += ", pet " + SelectedPetInformation::getInstance().petClass();
        for (const AbstractMapTile* each : allTiles(battle().map())) {
            const std::string place = " at " + toText(each->column()) + "/" + toText(each->row());
            if (battle().showsScenery(*each)) text += ", scenery" + place;
            if (const Tower* tower = battle().towerAt(*each)) {
                text += ", " + std::string(tower->name()) + " of level " + toText(tower->level());
                text += " worth " + toText(tower->saleValue()) + (tower->building() ? " building" : "") + place;
            }
        }
        return text;
    }

    // The field is added before the tutorial, so it lies below it and already exists when the
    // tutorial receives this host.
    Battlefield& field = layer.add<Battlefield>(sharedBattle);
    GameTutorial& tutorial = layer.add<GameTutorial>(*this);
    Listening handOver;
    std::string next;
    bool canPan = false;
    std::optional<bool> skipped;
    bool powerUpsDone = false;
};

TEST_F(GameTutorialTest, GoingBackRestoresEachStepAsItWasFirstEntered) {
    const std::string_view steps[] {
        "TutorialPrizes",        "TutorialGoons",           "TutorialFoodDish",
        "TutorialDefenseTowers", "TutorialPetTowers",       "TutorialPetTowerSubstitute",
        "TutorialPlaceYourPet",  "TutorialBuildingTowers",  "TutorialSelectTower",
        "TutorialMakingMoney",   "TutorialUpgradingTowers", "TutorialUpgradeTower",
    };
    tutorial.display(TUTORIAL_INTRODUCTION);
    advance();
    // Taken at the first step, before silver, pet or towers have changed.
    const std::string untouched = state();
    std::map<std::string_view, std::string> firstSeen;
    const auto check = [&](std::string_view step) {
        ASSERT_TRUE(shows(step)) << step;
        // The first visit stores the state and compares it with itself; on later visits the stored
        // one is kept and the new state has to equal it.
        EXPECT_EQ(state(), firstSeen.try_emplace(step, state()).first->second) << step;
        EXPECT_EQ(canPan, step != "TutorialPlaceYourPet") << step;
    };

    // The second round begins at the first step, where going back has ended the round before, and
    // takes the other deal on the guardian.
    for (const std::string_view entry : {"upgrade", "sell"}) {
        for (const std::string_view step : steps) {
            check(step);
            advance(entry);
        }
        // Makes sure that the deal changed something, as otherwise going back would have nothing
        // to undo.
        EXPECT_NE(state(), firstSeen["TutorialUpgradeTower"]) << entry;
        for (const std::string_view step : steps | std::views::reverse) {
            click("tutorial_back");
            check(step);
        }
        EXPECT_FALSE(shows("tutorial_back"));
        EXPECT_EQ(state(), untouched);
    }
}

TEST_F(GameTutorialTest, HoweverItEndsTheMapIsAsItWas) {
    enum class Ending { Finished, Skipped, Dismissed };
    const struct {
        std::string_view step;
        Ending ending;
        std::string_view next;
    } cases[] {
        {"TutorialPetTowerSubstitute", Ending::Skipped, GAME_STATE_CHOOSE_PET},
        {"TutorialBuildingTowers", Ending::Skipped, GAME_STATE_PET_PLACEMENT},
        {"TutorialUpgradeTower", Ending::Skipped, GAME_STATE_PET_PLACEMENT},
        {"TutorialUpgradeTower", Ending::Dismissed, ""},
        {"TutorialEnd", Ending::Finished, GAME_STATE_PET_PLACEMENT},
    };
    const std::string untouched = state();
    for (const auto& each : cases) {
        SCOPED_TRACE(each.step);
        // The cases share one fixture, so what the last one recorded is wiped first.
        next.clear();
        skipped.reset();
        tutorial.display(TUTORIAL_INTRODUCTION);
        advanceTo(each.step);
        if (each.ending == Ending::Skipped) {
            click("gameTutorial_skip");
            click("dialog_yes");
        } else if (each.ending == Ending::Finished) {
            advance();
        } else {
            tutorial.clear();
        }
        run(1);

        EXPECT_EQ(next, each.next);
        // An empty optional equals neither true nor false, so the host must have been told even
        // when nothing was skipped.
        EXPECT_EQ(skipped, each.ending == Ending::Skipped);
        EXPECT_FALSE(powerUpsDone);
        EXPECT_TRUE(ui.visible());
        EXPECT_FALSE(ui.purchaseMenuLockedClosed || ui.upgradeMenuLockedClosed);
        EXPECT_FALSE(ui.helpCallback || ui.towerPurchaseCallback || ui.towerUpgradeCallback || ui.towerSaleCallback);
        // The map's state names the chosen pet too, so the choice is cleared before comparing with
        // the state from before any was made.
        SelectedPetInformation::getInstance().clearSelectedPet(SelectedPetInformation::ClearArt::Yes);
        EXPECT_EQ(state(), untouched);
    }
}

TEST_F(GameTutorialTest, APlayerWithAPetIsOfferedNoSubstitute) {
    SelectedPetInformation::getInstance().setNonPlayerPet("greenDragon");
    tutorial.display();
    advanceTo("TutorialPetTowers");
    // From here a player without a pet would come to the substitute; the chosen pet makes the
    // tutorial pass over that step.
    advance();
    EXPECT_TRUE(shows("TutorialPlaceYourPet"));
}

TEST_F(GameTutorialTest, ADoubleTapOnTryItDoesNotLeadBack) {
    tutorial.display(TUTORIAL_INTRODUCTION);
    advanceTo("TutorialBuildingTowers");
    const Rect tryIt = areaNamed("tutorial_tryIt");
    advance();
    // The next step's back button ends to the left of where the tapped button began, so a second
    // tap at the same place cannot hit it.
    EXPECT_LT(areaNamed("tutorial_back").right(), tryIt.x);
}

TEST_F(GameTutorialTest, TheCalloutOfThePetStaysAboveTheButtons) {
    tutorial.display(TUTORIAL_INTRODUCTION);
    advanceTo("TutorialPlaceYourPet");
    // Tries all rows, as the callout has to find room near the top and the bottom edge alike:
    // clear of the skip button, and either wholly below or wholly above the marked block.
    for (int row = 0; row < ProjectSettings::rows(); ++row) {
        click(Place {ROAD.column, row});
        const Rect callout = areaNamed("petCallout");
        const Rect block = areaNamed("petCursor");
        EXPECT_LE(callout.bottom(), areaNamed("gameTutorial_skip").y) << row;
        EXPECT_TRUE(callout.y >= block.bottom() || callout.bottom() <= block.y) << row;
        click(Point {5, 240}); // Beside the map, which ends a selection.
    }
}

TEST_F(GameTutorialTest, NoMenuCoversItsTitle) {
    constexpr int COLUMN = 7;
    tutorial.display(TUTORIAL_INTRODUCTION);
    const auto openEach = [&](std::initializer_list<std::string_view> entries) {
        for (int row = 0; row < ProjectSettings::rows(); ++row) {
            if (tile(COLUMN, row).isPath()) continue;
            SCOPED_TRACE(row);
            click(Place {COLUMN, row});
            run(20);
            const auto titles = shown<FadingTitle>(tutorial);
            // Several titles can be present at once; those faded out have an alpha of 0 and cover
            // nothing.
            const auto title = std::ranges::find_if(titles, [](const FadingTitle* each) { return each->alpha() > 0; });
            ASSERT_NE(title, titles.end());
            for (const std::string_view entry : entries) {
                const Rect area = areaNamed(entry);
                // An entry has to end above the title or begin below it.
                EXPECT_TRUE(area.bottom() <= (*title)->y() || area.y >= (*title)->y() + (*title)->height()) << entry;
            }
            click(Point {5, 240}); // Beside the map, which closes the menu.
        }
    };
    advanceTo("TutorialSelectTower");
    openEach({"buy_myth", "buy_ice"});
    advanceTo("TutorialUpgradeTower");
    // The menu with these entries needs a tower, so the column is filled directly in the battle
    // instead of through the tutorial.
    for (int row = 0; row < ProjectSettings::rows(); ++row) battle().placeTower(School::Fire, tile(COLUMN, row));
    openEach({"upgrade", "sell"});
}

TEST_F(GameTutorialTest, OnlyTheRightTilesOpenAMenu) {
    tutorial.display(TUTORIAL_INTRODUCTION);
    const auto expectRefused = [&](std::initializer_list<Place> places) {
        for (const Place place : places) {
            // Fetches the count of sounds so far, so that the check after the tap sees just the
            // one for the refusal.
            soundsHeard();
            click(place);
            EXPECT_FALSE(ui.menuOpen() || shows("cursor")) << place.column << "/" << place.row;
            EXPECT_EQ(soundsHeard(), 1);
            device.run(1000); // The sound ends.
        }
    };
    advanceTo("TutorialSelectTower");
    expectRefused({ROAD, PET});
    advanceTo("TutorialUpgradeTower");
    // The free tile could be built on in the earlier step, but without a tower there is nothing to
    // upgrade. The pet's tile is refused in both steps.
    expectRefused({ROAD, PET, FREE});
}

TEST_F(GameTutorialTest, ADealIsFinalAndEndsItsStepASecondAfterTheBuild) {
    tutorial.display(TUTORIAL_INTRODUCTION);
    advanceTo("TutorialSelectTower");
    confirm(GUARDIAN, "buy_fire");
    // Neither going back nor another tile may interrupt once the deal is made: the next step still
    // comes 30 frames later, one second.
    click("tutorial_back");
    click(FREE);
    EXPECT_FALSE(ui.menuOpen());
    EXPECT_EQ(runUntil("TutorialMakingMoney"), 30);

    advanceTo("TutorialUpgradeTower");
    confirm(GUARDIAN, "upgrade");
    const Tower& guardian = *battle().towerAt(tile(GUARDIAN.column, GUARDIAN.row));
    ASSERT_TRUE(guardian.building());
    // An upgrade takes time to build, and the second of waiting starts when that has ended.
    for (int frames = 0; frames < 1000 && guardian.building(); ++frames) run(1);
    EXPECT_EQ(runUntil("TutorialEnd"), 30);
}

TEST_F(GameTutorialTest, TapsOnTheQuestionAboutSkippingDoNotReachTheMap) {
    tutorial.display(TUTORIAL_INTRODUCTION);
    advanceTo("TutorialSelectTower");
    click(FREE);
    click("gameTutorial_skip");
    // This tap lands on the open question. It must not open a menu, neither now nor after the
    // question has been answered with no.
    click(FREE);
    EXPECT_FALSE(ui.menuOpen() || ui.visible());

    click("dialog_no");
    EXPECT_FALSE(ui.menuOpen() || shows("cursor"));
    EXPECT_TRUE(ui.visible());
    advance();
    // The pet and the guardian: the step can still be completed after the question.
    EXPECT_EQ(battle().towers().size(), 2u);
}

TEST_F(GameTutorialTest, AStepThatComesUnderTheQuestionStartsPaused) {
    tutorial.display(TUTORIAL_INTRODUCTION);
    advanceTo("TutorialUpgradeTower");
    confirm(GUARDIAN, "sell");
    click("gameTutorial_skip");
    // The second after the sale runs on under the question, so the last step arrives while the HUD
    // is hidden and must not bring it back.
    runUntil("TutorialEnd");
    EXPECT_FALSE(ui.visible());

    click("dialog_no");
    // Answering no lets the step that came meanwhile show what it had to hold back.
    EXPECT_TRUE(shows("help"));
}

TEST_F(GameTutorialTest, PowerUpArrowsPointAtTheirButtons) {
    tutorial.display(TUTORIAL_POWER_UPS);
    // The bomb and the shield appear twice because two steps in a row point at each of them.
    for (const std::string_view name : {"instantBomb", "instantBomb", "grubShield", "grubShield", "instantUpgrade"}) {
        advance();
        const Rect button = areaNamed(name);
        const Rect arrow = areaNamed("arrow");
        // The arrow may be off by a quarter of the button's width, which still keeps it over the
        // right button.
        EXPECT_NEAR(arrow.x + arrow.width / 2, button.x + button.width / 2, button.width / 4) << name;
    }
    advance();
    advance();
    run(1);
    EXPECT_TRUE(powerUpsDone);
    // This tutorial reports its own completion and leaves the skipping of the main one untouched.
    EXPECT_FALSE(skipped.has_value());
}

} // namespace
