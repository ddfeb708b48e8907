#include "screens/title/Title.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "framework/GameStateManager.hpp"
#include "platform/device/Device.hpp"
#include "player/PlayerTest.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/AccountSync.hpp"
#include "screens/common/EnergyMeter.hpp"
#include "screens/title/LogoSecondState.hpp"
#include "screens/title/TitleRules.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "widgets/buttons/ButtonDescriptorLibrary.hpp"

#include <gtest/gtest.h>

namespace {

constexpr double FRAME = 1000. / 30;
// 24 frames at 30 a second are 800 ms, the time allowed for one screen to fade out and the next to
// fade in.
constexpr int TWO_FADES = 24; // Frames.

/// Takes the place of a screen that the title leads to.
class Neighbour : public FadingScreen {
public:
    Neighbour(std::string_view name, bool isOverlay) : FadingScreen(name, {.isOverlay = isOverlay}) {}
    // Gives the manager a record to store, so that an unfinished screen can be returned to.
    XmlNode restoreXML() const override { return XmlNode("record"); }
    void restore(const XmlNode&) override { display("restored"); }
    // What the screen was last built with: the title's own argument, or "restored" after a return
    // from a record.
    std::string init;

private:
    void build(std::string_view given) override {
        init = given;
        makeView<ScreenView>();
    }
};

// Searches depth first and skips the whole subtree of a hidden object, so a button inside a hidden
// variant is not found even if its own flag says visible. Returns null when nothing matches.
DisplayObject* findVisible(DisplayObject& root, std::string_view name) {
    if (!root.visible()) return nullptr;
    if (root.name() == name) return &root;
    const auto* container = dynamic_cast<Container*>(&root);
    // For a leaf the cast gives null, which ends the loop before the child count is read.
    for (int i = 0; container && i < container->childCount(); ++i) {
        if (DisplayObject* found = findVisible(*container->childAt(i), name)) return found;
    }
    return nullptr;
}

struct TitleTest : PlayerTest {
    TitleTest() {
        for (const std::string_view category : CACHE_CATEGORIES)
            BitmapCacheManager::getInstance().addCategory(category);
        artLibrary().registerSounds();
        ButtonDescriptorLibrary::getInstance().parseButtons(BrackleLibraryProxy::buttonDefinitions());
        manager.setStage(device->stage());
        settings.announcementsShown = true;
        addScreen<Neighbour>(MAP_SELECTION_STATE, false);
        for (const auto overlay :
             {ERROR_STATE, HELP_STATE, HELP_LOGIN_STATE, LOGIN_STATE, SELECT_PET_STATE, SELECT_PLAYER_STATE}) {
            addScreen<Neighbour>(overlay, true);
        }
    }

    // Puts the screen on the stage and registers it with the manager. The reference does not own
    // the screen.
    template <class Screen, class... Arguments> Screen& addScreen(Arguments... arguments) {
        const auto screen = std::make_shared<Screen>(arguments...);
        device->stage().addChild(screen);
        manager.addState(screen);
        return *screen;
    }
    // Starts from empty lists, so a choice from an earlier call is gone. A character and a pet are
    // available in any case; the flags decide just whether they are selected.
    void select(bool hasCharacter, bool hasPet, const std::string& school = "fire") {
        characters.clear();
        characters.populateCharacters({{.charId = "1", .energy = 3, .maxEnergy = 9, .school = school, .level = 2}});
        if (hasCharacter) characters.selectCharacterByCharId("1");
        pets.clear();
        pets.populatePets({{.petId = "2", .petClass = school, .level = 1}});
        AccountSync::getInstance().markFresh(AccountPart::PETS);
        if (hasPet) pets.selectPetByPetId("2");
    }
    void run(int frames) { device->run(frames * FRAME); }
    void showTitle() {
        manager.initializeState(TITLE_STATE);
        run(TWO_FADES);
    }
    void closeOverlay() { manager.closeOverlay(); }
    bool shows(std::string_view name) { return findVisible(title, name) != nullptr; }
    void tap(std::string_view name) {
        // A hidden button fails the assertion, which leaves this helper but not the calling test.
        const DisplayObject* object = findVisible(title, name);
        ASSERT_TRUE(object) << name;
        // The middle is in the coordinates of the button's parent, whereas pointers work in those
        // of the stage.
        const Point middle = object->parent()->toStage(middleOf(*object));
        device->pointers().press(1, middle);
        device->pointers().release(1, middle);
    }
    std::string current() const { return manager.currentState()->stateName(); }

    // Members are initialized in this order, and before the constructor's body runs. The manager
    // has to precede the title and the shop, since adding a screen uses it.
    GameStateManager& manager = GameStateManager::getInstance();
    ProjectSettings& settings = ProjectSettings::getInstance();
    SelectedCharacterInformation& characters = SelectedCharacterInformation::getInstance();
    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    Title& title = addScreen<Title>();
    Neighbour& shop = addScreen<Neighbour>(SHOP_STATE, true);
};

TEST_F(TitleTest, TheSecondSplashGoesBackToAnUnfinishedRewardOnlyWithALogin) {
    const Neighbour& reward = addScreen<Neighbour>(REWARD_STATE, false);
    // Stored once for both rounds: the round without a login goes to the title and must leave the
    // record for the next.
    manager.storeState(reward);
    for (const bool isLoggedIn : {false, true}) {
        if (isLoggedIn) login.setLogin(loginOf("ann"));
        // A new splash for each round, because the manager drops it once it has been left.
        addScreen<LogoSecondState>();
        manager.initializeState(LOGO_SECOND_STATE);
        // 60 frames are the two seconds that the splash stands; the rest is for the fades.
        run(60 + TWO_FADES);
        EXPECT_EQ(current(), isLoggedIn ? REWARD_STATE : TITLE_STATE);
        EXPECT_FALSE(manager.hasState(LOGO_SECOND_STATE));
    }
    EXPECT_EQ(reward.init, "restored");
}

TEST_F(TitleTest, OffersWhatCanBeChosenWheneverAnOverlayCloses) {
    struct Case {
        bool isGameServerUp;
        bool hasCharacter;
        bool hasPet;
        std::string_view buttons;
    };
    login.setLogin(loginOf("ann"));
    showTitle();
    for (const Case& one : {
             Case {true, true, true, "changePlayer changePet "},
             Case {true, true, false, "changePlayer selectPet "},
             Case {true, false, true, "selectPlayer "},
             Case {false, true, true, ""},
         }) {
        manager.overlay(HELP_STATE);
        // The situation changes while the overlay covers the title. The buttons are then checked
        // right after closing, without a frame in between, so closing itself has to refresh them.
        settings.gameServerAvailable = one.isGameServerUp;
        select(one.hasCharacter, one.hasPet);
        closeOverlay();
        std::string buttons;
        // The order of these names fixes the order in the expected strings. A pet is offered only
        // along with a selected character, and nothing is offered while the game server is down.
        for (const std::string name : {"changePlayer", "selectPlayer", "changePet", "selectPet"}) {
            if (shows("titleScreen_" + name)) buttons += name + " ";
        }
        EXPECT_EQ(buttons, one.buttons);
    }
}

TEST_F(TitleTest, EachButtonOpensItsOverlayAndPlayCannotCutIn) {
    const auto expectOpens = [this](std::string_view button, std::string_view overlay, std::string_view play) {
        tap(button);
        // Both taps fall into the same frame. The first must win, and the tap on play must not be
        // kept for later: after the overlay closes, the title is still current.
        tap(play);
        run(TWO_FADES);
        ASSERT_EQ(current(), overlay) << button;
        closeOverlay();
        run(TWO_FADES);
        EXPECT_EQ(current(), TITLE_STATE);
        EXPECT_TRUE(shows(play));
    };
    showTitle();
    expectOpens("titleScreen_login", LOGIN_STATE, "titleScreen_playFirstTime");
    expectOpens("titleScreen_loginHelp", HELP_LOGIN_STATE, "titleScreen_playFirstTime");

    login.setLogin(loginOf("ann"));
    select(true, true);
    showTitle();
    expectOpens("titleScreen_help", HELP_STATE, "titleScreen_play");
    expectOpens("titleScreen_changePlayer", SELECT_PLAYER_STATE, "titleScreen_play");
    expectOpens("titleScreen_changePet", SELECT_PET_STATE, "titleScreen_play");
    expectOpens("titleScreen_shop", SHOP_STATE, "titleScreen_play");
    // The shop is told which section to open with.
    EXPECT_EQ(shop.init, "FEATURED");
}

TEST_F(TitleTest, TwoOverlaysTappedInOneFrameOpenOneAfterTheOther) {
    login.setLogin(loginOf("ann"));
    select(true, true);
    showTitle();
    tap("titleScreen_changePlayer");
    // The second tap is not lost but waits: help opens after the player selection has been closed.
    tap("titleScreen_help");
    run(TWO_FADES);
    for (const std::string_view screen : {SELECT_PLAYER_STATE, HELP_STATE}) {
        ASSERT_EQ(current(), screen);
        closeOverlay();
        run(TWO_FADES);
    }
    EXPECT_EQ(current(), TITLE_STATE);
}

TEST_F(TitleTest, ARestoredLoginWithoutAPetAsksForWhatIsMissing) {
    for (const bool hasCharacter : {false, true}) {
        login.setLogin(loginOf("ann"));
        select(hasCharacter, false);
        showTitle();
        // The button's grandparent is the variant that holds it. The cast to a reference throws if
        // that nesting changes.
        auto& variant = dynamic_cast<FadingScreen&>(*findVisible(title, "titleScreen_play")->parent()->parent());
        // Leaves as a restored login would. A missing character is asked for first, and a missing
        // pet only when there is a character.
        variant.leaveNowFor(stateAfterRestoredLogin(hasCharacter, false), {}, true);
        EXPECT_EQ(current(), hasCharacter ? SELECT_PET_STATE : SELECT_PLAYER_STATE);
        closeOverlay();
        EXPECT_EQ(title.subStateName(), TITLE_STATE_LOGGED_IN);
        tap("titleScreen_help");
        run(2);
        EXPECT_EQ(current(), HELP_STATE) << "the variant behind the overlay takes taps again";
    }
}

TEST_F(TitleTest, ASchoolThatTheGameDoesNotKnowHasNoIcon) {
    login.setLogin(loginOf("ann"));
    select(true, true);
    showTitle();
    EXPECT_TRUE(shows("schoolIcon"));
    // The pet itself stays on offer; it is just the icon that an unknown school lacks.
    select(true, true, "shadow");
    showTitle();
    EXPECT_TRUE(shows("titleScreen_changePet"));
    EXPECT_FALSE(shows("schoolIcon"));
}

TEST_F(TitleTest, TheEndOfTheSessionReachesTheErrorScreenAlsoFromUnderAnOverlay) {
    login.setLogin(loginOf("ann"));
    showTitle();
    title.handleGameSessionExpired(5300, "Over.");
    run(2);
    EXPECT_EQ(current(), ERROR_STATE);

    showTitle();
    // Under an overlay the end of the session is held back: the overlay stays current and the
    // title keeps its variant until closing lets the error through, with the later code 5302.
    manager.overlay(HELP_STATE);
    title.handleGameSessionExpired(5302, "Elsewhere.");
    run(TWO_FADES);
    EXPECT_EQ(current(), HELP_STATE);
    EXPECT_EQ(title.subStateName(), TITLE_STATE_LOGGED_IN);
    closeOverlay();
    run(2);
    EXPECT_EQ(current(), ERROR_STATE);
    EXPECT_EQ(ErrorTracker::getInstance().errorCode(), 5302);

    // The error screen is current now, so this message must be dropped and not open the error
    // screen when the title next appears.
    title.handleGameSessionExpired(5300, "Told to a hidden title.");
    showTitle();
    EXPECT_EQ(current(), TITLE_STATE);
}

TEST_F(TitleTest, RegainsEnergyWhileItIsOpenAndPaintsNothingAtRest) {
    login.setLogin(loginOf("ann"));
    select(true, true);
    showTitle();
    // The counter covers changes to display objects, so an equal value after 30 frames means that
    // a resting title altered nothing.
    const auto changes = DisplayObject::changes();
    run(30);
    EXPECT_EQ(DisplayObject::changes(), changes);

    // One recovery period passes on the clock, which raises the energy from 3 to 4. The frames
    // that follow give the open title time to notice and show it.
    clock->advance(ProjectSettings::energyTimeFreePlay());
    run(150);
    EXPECT_EQ(dynamic_cast<EnergyMeter&>(*findVisible(title, "energyMeter")).energy(), 4);
}

} // namespace
