/*
 * Checks the hatch timer and the overlays for choosing a player and a pet, mostly with data at the
 * extremes: no entries, two hundred of them, or names far too long for a card. The characters and
 * pets are put in their singletons before an overlay is opened, and the tests then page, select
 * and read the cards.
 */
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "screens/RunningGame.hpp"
#include "screens/selection/overlays/HatchTimerDisplay.hpp"

namespace {

// Wide letters test the width, and the umlaut and the Japanese characters test text beyond plain
// ASCII.
const std::string LONG_NAME = "Großherzogin " + std::string(300, 'W') + " 長い名前";

PetData petNamed(const std::string& name) {
    return {.petId = name, .petName = name, .displayName = name, .petClass = "fire", .level = 1, .canEquip = true};
}

/// All texts of the page lie on the card of that size.
void expectCardHoldsItsPage(RunningGame& game, double width, double height) {
    // The bounds are in the card's own coordinates, so they are compared with 0 and the card's
    // size, wherever the card lies on the stage.
    const Rect page = game.contents().named("card").at(0).object->ownBounds();
    EXPECT_TRUE(page.x >= 0 && page.y >= 0 && page.right() <= width && page.bottom() <= height);
}

TEST(HatchTimerDisplay, CountsWholeSecondsDownToZero) {
    RunningGame game;
    using Reading = HatchTimerDisplay::Reading;
    HatchTimerDisplay timer;
    EXPECT_EQ(timer.timeLeft(), Reading {});
    // 3,723,500 ms are 1 hour, 2 minutes and 3.5 seconds, and the half second is cut off. Hours do
    // not roll over into days, so 25 stay 25; a time in the past reads zero, and an enormous one
    // stops at 999:59:59.
    const std::pair<double, Reading> cases[] {
        {3'723'500, {1, 2, 3}}, {-5000, {}}, {90'000'500, {25, 0, 0}}, {1e300, {999, 59, 59}}, {59'500, {0, 0, 59}}};
    for (const auto& [left, reading] : cases) {
        timer.setHatchTime(game.device.clock().wallTime() + left);
        EXPECT_EQ(timer.timeLeft(), reading) << left;
    }
    // A hatch time of 0 is ignored, so the 59 seconds of the last case remain.
    timer.setHatchTime(0);
    EXPECT_EQ(timer.timeLeft().seconds, 59) << "the previous time stays";
}

TEST(SelectPlayer, WithoutCharactersItOffersTheDownloadOrPlayForPrizes) {
    std::string opened;
    Device::Options options = Device::quiet();
    options.openLink = [&](const std::string& address) {
        opened = address;
        return true;
    };
    RunningGame game(options);
    game.open(SELECT_PLAYER_STATE);
    EXPECT_FALSE(game.has("selectPlayer_select"));
    game.tap("selectPlayer_download");
    EXPECT_EQ(opened, ProjectSettings::getInstance().downloadGameURL);
    EXPECT_EQ(game.screen(), TITLE_STATE);

    game.open(SELECT_PLAYER_STATE);
    game.tap("selectPlayer_play");
    EXPECT_EQ(game.screen(), MAP_SELECTION_STATE);
    game.tap("mapSelection_play");
    // With no character to train for, play starts without asking about energy.
    EXPECT_TRUE(ProjectSettings::getInstance().sessionPrizesOnly);
}

TEST(SelectPlayer, AnyNameAndSchoolStayOnTheCard) {
    RunningGame game;
    // The level is close to the largest 32-bit int, which gives the longest number to fit in. The
    // school has no icon, and the card must do without one.
    SelectedCharacterInformation::getInstance().populateCharacters(
        {{.charId = "1", .name = LONG_NAME, .school = "Shadow", .level = 2'000'000'000}});
    game.open(SELECT_PLAYER_STATE);
    expectCardHoldsItsPage(game, 240, 285);
    EXPECT_FALSE(game.has("card/schoolIcon"));
    EXPECT_FALSE(game.has("next")) << "one character needs no arrows";
}

TEST(SelectPet, WithoutPetsItSaysSoAndIgnoresAHatch) {
    RunningGame game;
    // Even a request to load the pets anew must end in the dialog when there are none.
    ProjectSettings::getInstance().reloadPetData = true;
    game.open(SELECT_PET_STATE);
    EXPECT_TRUE(game.says("any pets yet"));
    EXPECT_TRUE(game.has("selectPet_addPet"));
    game.tap("dialog_ok");
    EXPECT_EQ(game.screen(), TITLE_STATE);
}

TEST(SelectPet, EveryKindOfCardWorksAmongTwoHundredPets) {
    RunningGame game;
    // The first three are replaced by special kinds: a pet with too much text, an egg that can be
    // equipped, and a locked egg.
    std::vector<PetData> pets(200, petNamed("Last"));
    pets[0] = petNamed(LONG_NAME);
    pets[0].petClass = "shadow";
    pets[0].talentNames = {LONG_NAME, "Two", "Three", "Four", "Five", "Six", "Seven"};
    pets[1] = {.petName = "Odd egg", .eggColor = 999, .canEquip = true};
    pets[2] = {.petName = "Locked egg", .canEquip = false};
    SelectedPetInformation::getInstance().populatePets(pets);

    game.open(SELECT_PET_STATE);
    expectCardHoldsItsPage(game, 288, 342);
    // Seven talents are given, and the card stops after the fifth.
    EXPECT_TRUE(game.says("Five") && !game.says("Six"));
    EXPECT_TRUE(game.has("selectPet_select"));
    game.tap("next");
    // An egg shows its timer but cannot be selected; the locked one below has a label in place of
    // the timer.
    EXPECT_TRUE(game.has("egg") && game.has("hatchTimer") && !game.has("selectPet_select"));
    game.tap("next");
    EXPECT_TRUE(game.has("disabledLabel") && !game.has("hatchTimer") && !game.has("selectPet_select"));

    // From the third card, three steps back pass the first and wrap round to the last, number 199,
    // which has no talents.
    for (int i = 0; i < 3; ++i) game.tap("previous");
    EXPECT_TRUE(game.says("none", "card"));
    game.tap("selectPet_select");
    EXPECT_EQ(SelectedPetInformation::getInstance().selectedPetIndex(), 199);
}

} // namespace
