#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "screens/RunningGame.hpp"
#include "screens/snacks/cards/SnackCard.hpp"
#include "screens/snacks/reveal/RevealSnackPack.hpp"

#include <limits>

namespace {

/// Gives the player snacks with the ids 1 to `count`. A higher one is better.
void giveSnacks(int count) {
    std::vector<SnackData> snacks;
    for (int i = 1; i <= count; ++i) {
        const std::string number = std::to_string(i);
        snacks.push_back({"fire", number, "Biscuit", {.will = i}, 1});
    }
    AvailableSnackInformation::getInstance().populateSnacks(snacks);
}

/// The ids of the snacks on the four cards, with "?" for a covered one.
std::string cardsOf(RunningGame& game) {
    std::string cards;
    for (const std::string name : {"card1", "card2", "card3", "card4"}) {
        const auto& card = dynamic_cast<const SnackCard&>(*game.contents().named(name).at(0).object);
        cards += game.has(name + "/cover") ? "?" : card.snack().templateId;
    }
    return cards;
}

TEST(RevealSnackPack, TurnsPagesUntilEverySnackOfALongListIsFaceUp) {
    RunningGame game;
    giveSnacks(9);
    // Waits just for the first card and not for the screen to settle, so that the record below
    // begins while all cards are still covered.
    GameStateManager::getInstance().overlay(REVEAL_SNACK_PACK_STATE);
    game.runUntil([&] { return game.has("card1"); });

    std::string seen;
    game.runUntil([&] {
        const std::string cards = cardsOf(game) + " ";
        // The condition is asked again and again, so a text is added only when it differs from the
        // last one.
        if (!seen.ends_with(cards)) seen += cards;
        return game.has("next");
    });
    // The pages start at 9, 5 and 4. The last one overlaps the page before it, so that it is full:
    // 4, 3 and 2 are already face up and only 1 has to be turned.
    EXPECT_EQ(seen, "???? 9??? 98?? 987? 9876 ???? 5??? 54?? 543? 5432 432? 4321 ");

    // From the last page the list wraps to the first, whose cards now stay face up.
    game.tap("next");
    EXPECT_EQ(cardsOf(game), "9876");
    game.tap("revealSnackPack_continue");
    EXPECT_EQ(game.screen(), TITLE_STATE);
}

// The opener's name is static and would outlive this screen, so closing has to clear it. With no
// gains to show, closing leads to the title and not to the opener.
TEST(RevealSnackPack, WithoutGainsSaysSoAndForgetsItsOpener) {
    RunningGame game;
    RevealSnackPack::previousStateName = BUY_SNACKS_STATE;
    game.open(REVEAL_SNACK_PACK_STATE);
    EXPECT_TRUE(game.says("out of snacks"));
    EXPECT_FALSE(game.has("revealSnackPack_continue"));
    game.tap("close");
    EXPECT_EQ(game.screen(), TITLE_STATE);
    EXPECT_EQ(RevealSnackPack::previousStateName, "");
}

// Two words of 3000 letters overfill both rows of the name, and six gains of the largest int
// cannot be added up in an int. The card must still keep its size.
TEST(ChooseSnack, KeepsAbsurdSnacksInsideTheirCards) {
    RunningGame game;
    constexpr int MOST = std::numeric_limits<int>::max();
    const std::string longName = std::string(3000, 'W') + " " + std::string(3000, 'W');
    AvailableSnackInformation::getInstance().populateSnacks({
        {"cabbage", "1", longName, {MOST, MOST, MOST, MOST, MOST, MOST}, MOST},
    });
    game.open(CHOOSE_SNACK_STATE);
    EXPECT_FALSE(game.has("card1/school"));
    EXPECT_FALSE(game.has("next"));
    EXPECT_LT(game.contents().named("card1").at(0).object->width(), 160);
    EXPECT_LT(game.contents().named("card1").at(0).object->height(), 300);
    game.tap("close");
    EXPECT_EQ(game.screen(), TITLE_STATE);
}

// The five snacks appear best first, so the third card holds snack 3. Afterwards 1 moves up into
// the free place.
TEST(ChooseSnack, FeedingRemovesTheChosenSnackAndRemembersIt) {
    RunningGame game;
    giveSnacks(5);
    game.open(CHOOSE_SNACK_STATE);
    game.tap("card3");
    game.tap("chooseSnack_select");
    EXPECT_EQ(game.screen(), TITLE_STATE);
    EXPECT_EQ(SelectedPetInformation::getInstance().lastSnackUsed.value().templateId, "3");
    game.open(CHOOSE_SNACK_STATE);
    EXPECT_EQ(cardsOf(game), "5421");
}

// The same empty list has two outcomes: normally the screen offers to buy snacks, but once the pet
// has been fed it goes straight back to the title.
TEST(ChooseSnack, AfterTheLastSnackAFedPetNeedsNoOthers) {
    RunningGame game;
    giveSnacks(0);
    game.open(CHOOSE_SNACK_STATE);
    EXPECT_TRUE(game.has("chooseSnack_buySnacks"));
    game.tap("dialog_ok");
    AvailableSnackInformation::getInstance().fedPetSnack = true;
    GameStateManager::getInstance().overlay(CHOOSE_SNACK_STATE);
    game.settle();
    EXPECT_EQ(game.screen(), TITLE_STATE);
}

} // namespace
