/*
 * Plays through the map selection as a logged-in trainer and checks where it leads and what it
 * shows. Energy, the offer of prizes and the player's answers decide between training and playing
 * for fun, and the result is read from the settings, the map library and the next state. Other
 * tests end the session under an open dialog, or change the player's belongings while an overlay
 * covers the screen. Data about the player has to be in the singletons before the title's play
 * button is tapped.
 */
#include "screens/selection/maps/MapSelection.hpp"

#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/RunningGame.hpp"
#include "widgets/dialog/DialogPopup.hpp"
#include "world/MapLibrary.hpp"

namespace {

// The fixture is itself the running game, so the tests call tap(), has() and says() directly.
struct MapSelectionTest : testing::Test, RunningGame {
    /// Opens the map selection for a player whose pet costs 4 energy.
    void openAsTrainer(int energy) {
        login.setLogin({.sessionToken = "merle|token", .mapsCompleted = maps.mapDebugNames()});
        SelectedCharacterInformation& characters = SelectedCharacterInformation::getInstance();
        // The energy is the part that varies: with a cost of 4, a test that passes 4 can just
        // train, and one that passes 3 cannot.
        characters.populateCharacters({{.charId = "1", .energy = energy, .maxEnergy = 40}});
        characters.selectCharacterByCharId("1");
        SelectedPetInformation::getInstance().populatePets({{.petId = "7", .petName = "Crumb", .level = 1}});
        SelectedPetInformation::getInstance().selectPetByPetId("7");
        tap("titleScreen_playFirstTime");
        settle();
    }

    /// Taps, and stops before the fade has ended.
    void tapAndHold(const std::string& name) {
        // The press and release go straight to the pointers, and the game then runs for a mere 100
        // ms. The map selection is therefore still the current state, and its choice can be read
        // from it.
        const Point middle = contents().findTarget(name, device.pointers()).middle;
        device.pointers().press(Pointers::MOUSE, middle);
        device.pointers().release(Pointers::MOUSE, middle);
        device.run(100);
    }

    void turnWorld(const std::string& arrow) {
        tap(arrow);
        settle();
    }

    // Tells where the current state is heading, so it has to be read before the change is
    // complete; hence tapAndHold() ahead of it.
    static std::string nextScreen() { return GameStateManager::getInstance().currentState()->nextState(); }

    LoginInformation& login = LoginInformation::getInstance();
    MapLibrary& maps = MapLibrary::getInstance();
    ProjectSettings& settings = ProjectSettings::getInstance();
};

TEST_F(MapSelectionTest, HandsTheChosenMapToTheGameForTraining) {
    openAsTrainer(4);
    // The world is still sliding when the next tap comes.
    tapAndHold("nextWorld");
    tapAndHold("mapSelection_play");
    EXPECT_EQ(nextScreen(), "") << "play does nothing during a slide";
    settle();
    tap("map3");
    tapAndHold("mapSelection_play");
    EXPECT_EQ(nextScreen(), GAME_STATE);
    // The index runs on through the worlds, so map3 of the second world is 6 and not counted anew
    // within its world.
    EXPECT_EQ(maps.currentMapSelection, 6);
    EXPECT_FALSE(settings.sessionPrizesOnly);
}

TEST_F(MapSelectionTest, WithoutEnergyOrPrizesAMapIsPlayedForFun) {
    // With the prizes off there is no chooser, so the lack of energy has to be answered by a
    // dialog.
    settings.prizeRedemptionAvailable = false;
    openAsTrainer(3);
    EXPECT_FALSE(has("optionPrizes"));
    tap("mapSelection_play");
    EXPECT_TRUE(says("just play this map for fun.") && says("PLAY FOR FUN"));
    tapAndHold("playForCodes");
    EXPECT_EQ(nextScreen(), GAME_STATE);
    // Playing for fun runs as a session for prizes only, although there are none to win.
    EXPECT_TRUE(settings.sessionPrizesOnly && settings.optionCodesSelected);
}

TEST_F(MapSelectionTest, TheEndOfTheSessionClosesTheOpenDialog) {
    openAsTrainer(0);
    tap("mapSelection_play");
    ASSERT_TRUE(DialogPopup::getInstance().open());
    const auto screen = GameStateManager::getInstance().currentState();
    // The state comes as const, so the cast is needed to call the handler the way the end of a
    // session would.
    const_cast<MapSelection&>(dynamic_cast<const MapSelection&>(*screen)).handleGameSessionExpired(5300, "Gone.");
    device.run(70);
    // The name is qualified because the local variable "screen" hides the method.
    EXPECT_EQ(RunningGame::screen(), ERROR_STATE);
    EXPECT_FALSE(DialogPopup::getInstance().open());
}

TEST_F(MapSelectionTest, AfterAnOverlayItShowsWhatHasChangedAndSelectsTheFirstMap) {
    openAsTrainer(5);
    // Four turns from the first world lead to the one whose maps still have to be bought.
    for (int world = 0; world < 4; ++world) turnWorld("nextWorld");
    ASSERT_TRUE(says("Lemon Coast") && has("buyMaps") && has("heading"));

    open(HELP_STATE);
    EXPECT_FALSE(has("heading")) << "the overlay's own heading would lie on it";
    // All this changes while the overlay covers the map selection, so closing it has to refresh
    // the maps, towers, upgrades, medals and energy together.
    login.updateInventory({
        {.sku = "MW-WORLD-ZE", .quantity = 1},
        {.sku = "MW-TOWER-STAR", .quantity = 1},
        {.sku = "MW-POWERUP-PET-5-MAP-ZE-001", .quantity = 1},
        {.sku = "MW-POWERUP-PET-5-MAP-ZE-002", .quantity = 1},
        {.sku = "MW-POWERUP-PET-6-MAP-ZE-002", .quantity = 1},
    });
    // One point earns no medal, 99,999 earn gold; both maps have a score, but just the second may
    // show one.
    MapScoreInformation::getInstance().setMapScore("MAP-ZE-001", 1);
    MapScoreInformation::getInstance().setMapScore("MAP-ZE-004", 99'999);
    SelectedCharacterInformation::getInstance().setEnergy(40);
    tap("close");

    EXPECT_TRUE(has("heading") && !has("buyMaps"));
    EXPECT_TRUE(says("40", "energyMeter"));
    EXPECT_TRUE(has("moon/lock") && !has("star/lock"));
    // The first map has one upgrade and shows it as epic. The second has two, and there the mega
    // mark takes the place of the epic one.
    EXPECT_TRUE(has("map1/epicUpgrade") && has("map2/megaUpgrade") && !has("map2/epicUpgrade"));
    EXPECT_TRUE(has("map4/gold") && !has("map1/bronze"));
    EXPECT_TRUE(says("High Tide", "map1"));
    EXPECT_FALSE(says("Score:")) << "a score without a medal is not shown";

    tap("map4");
    EXPECT_TRUE(says("99999", "map4"));
    // A second overlay puts the selection back from map4 to the first map, whose score stays
    // hidden.
    open(HELP_STATE);
    tap("close");
    EXPECT_TRUE(says("High Tide") && !says("99999"));
}

} // namespace
