/*
 * Runs the reward screen inside a whole game and checks what it pays out, shows, stores and gives
 * up. The fixture logs in, waits for a pet and sets a score and a last played map; a test then
 * either displays the screen afresh or restores it from a record that it has written itself. Both
 * ways go through the game's state manager. The tests talk to the screen by way of shared
 * singletons, so inventory, settings and map flags have to be set before the screen is displayed.
 */
#include "screens/rewards/Reward.hpp"

#include "base/Files.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/scores/ScoreManager.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/RunningGame.hpp"
#include "screens/rewards/RewardRecord.hpp"
#include "service/samples/MockData.hpp"
#include "service/sequences/LoginHandler.hpp"
#include "settings/GameTexts.hpp"
#include "world/MapLibrary.hpp"

#include <filesystem>

namespace {

/// The game in test mode, logged in, with a reward screen that the test displays or restores by hand.
struct RewardTest : testing::Test {
    // The login call returns before the pets have arrived, so the game runs until there is one. A
    // dialog that is still open after that is removed, so that each test starts on a clear screen.
    RewardTest() {
        handler.login("demo", "biscuits");
        EXPECT_TRUE(game.runUntil([this] { return pets.hasPet(); }));
        game.settle();
        DialogPopup::getInstance().remove(true);
        ScoreManager::getInstance().add(1200);
        maps.lastPlayedMap = "MAP";
    }

    // The manager hands out its current state as const, but the tests have to clear it and call
    // its handlers.
    static AbstractGameState& current() {
        return const_cast<AbstractGameState&>(*GameStateManager::getInstance().currentState());
    }

    // Returns without letting the game run on, so a test can look at the first moment of the
    // screen; whoever needs what follows calls game.settle().
    void display() {
        current().clear();
        manager.initializeState(REWARD_STATE);
    }

    // Puts a payout in the manager's store under the name of the reward screen and has it restored
    // from there, then waits until the game has come to rest.
    void restore(const XmlNode& payout, bool prizesOnly = false) {
        // The manager gets a record by asking a state for it, so this small state carries the
        // reward screen's name and hands out the prepared XML.
        struct Stored : AbstractGameState {
            Stored() { _stateName = REWARD_STATE; }
            XmlNode restoreXML() const override { return record; }
            XmlNode record;
        } stored;
        stored.record = RewardRecord {prizesOnly, payout}.toXml();
        current().clear(); // This drops the record of a reward screen.
        // Storing has to come after the clearing above, which would otherwise drop the new record
        // along with the old one.
        manager.storeState(stored);
        manager.restoreState(REWARD_STATE);
        game.settle();
    }

    // Wraps the given reward elements into the service's prize answer and restores it as a session
    // for prizes only.
    void restorePrizes(const std::string& rewards) {
        const XmlNode answer = readXml("<HighScorePrizeResponse><Status/>" + rewards + "</HighScorePrizeResponse>");
        restore(PrizeRecord {"Score: 77", answer}.toXml(), true);
    }

    static std::string reward(const std::string& name) { return "<Reward><Name>" + name + "</Name></Reward>"; }

    RunningGame game;
    LoginHandler handler;
    GameStateManager& manager = GameStateManager::getInstance();
    LoginInformation& login = LoginInformation::getInstance();
    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    ProjectSettings& settings = ProjectSettings::getInstance();
    MapLibrary& maps = MapLibrary::getInstance();
};

TEST_F(RewardTest, ADamagedOrForeignRecordIsDroppedForTheTitle) {
    // This answer is well formed but made out to a different login, so it must be refused just
    // like nonsense.
    const XmlNode foreign = readXml(MockData::getPetTrainingRewards("another login"));
    const XmlNode payouts[] {
        {},
        readXml(R"(<stateRestore stateName="rewardStateLogin"/>)"),
        PrizeRecord {"Score: 1", {}}.toXml(),
        PrizeRecord {"Score: 1", XmlNode("nonsense")}.toXml(),
        PrizeRecord {"Score: 1", foreign}.toXml(),
        TrainingRecord {.answer = {}}.toXml(),
        TrainingRecord {.answer = XmlNode("nonsense")}.toXml(),
        TrainingRecord {.answer = foreign}.toXml(),
        TrainingRecord {.point = TrainingRecord::Point::Snack, .answer = foreign}.toXml(),
    };
    for (const XmlNode& payout : payouts) {
        restore(payout);
        EXPECT_EQ(game.screen(), TITLE_STATE) << payout.toText();
        EXPECT_FALSE(manager.hasRestoreForState(REWARD_STATE));
        // The payout is given up, but the player stays logged in.
        EXPECT_TRUE(login.loggedIn());
    }
}

TEST_F(RewardTest, AnyEnjoymentHasAReaction) {
    // Values outside 0 to 2 take the nearest reaction: -1 counts as 0, and 9 counts as 2.
    const std::pair<int, std::string_view> cases[] {
        {-1, "HeaderAte"}, {0, "HeaderAte"}, {1, "HeaderLiked"}, {2, "HeaderLoved"}, {9, "HeaderLoved"}};
    for (const auto& [enjoyment, header] : cases) {
        restore(TrainingRecord {TrainingRecord::Point::Snack, true, enjoyment, {}}.toXml());
        EXPECT_TRUE(game.has(header)) << enjoyment;
        EXPECT_FALSE(game.has("reward_buySnacks"));
    }
}

TEST_F(RewardTest, RestoredPrizesShowTheStoredScoreAndStayInTheirPlace) {
    restorePrizes(reward("Spoon"));
    EXPECT_TRUE(game.says("Score: 77"));
    EXPECT_TRUE(game.says(settings.texts.hasPrizeText));
    // The flag comes back from the record; the test has not set it itself.
    EXPECT_TRUE(settings.sessionPrizesOnly);

    const std::string longName = reward("The Everlasting Gingerbread Doormat");
    // Three prizes go in pairs, which makes two lines. A third line would mean that a long name
    // had been wrapped.
    restorePrizes(longName + longName + longName);
    EXPECT_EQ(dynamic_cast<const TextField&>(*game.contents().named("prizes").at(0).object).lineCount(), 2);

    std::string many;
    // Sixty names make thirty lines, far more than there is room for, and the text must still end
    // above the instructions.
    for (int i = 0; i < 60; ++i) many += longName;
    restorePrizes(many);
    const Rect instructions = game.contents().named("RedeemInstructions").at(0).box;
    EXPECT_LE(game.contents().named("prizes").at(0).box.bottom(), instructions.y);

    restorePrizes("");
    EXPECT_TRUE(game.has("HeaderTryAgain"));
}

TEST_F(RewardTest, OnlyAWonMapUsesUpThePetUpgradeAndOnlyOnce) {
    // The code ends in MAP, the name that the constructor gives to the last played map, so the
    // upgrade applies to that map.
    const std::string upgrade = "MW-POWERUP-PET-6-MAP";
    GameInventoryItemData item;
    item.sku = upgrade;
    item.quantity = 3;
    login.updateInventory({item});
    display();
    EXPECT_EQ(login.getInventoryItemCount(upgrade), 3);
    // The 1200 points of the constructor are taken as soon as the screen is displayed, even though
    // the map was not won.
    EXPECT_EQ(ScoreManager::getInstance().score(), 0);
    game.tap("reward_menu");

    maps.lastPlayedMapComplete = true;
    display();
    EXPECT_EQ(login.getInventoryItemCount(upgrade), 2);
    game.tap("reward_menu");
    // The flag is gone after the payout, so displaying the screen again cannot take a second
    // upgrade for the same win.
    EXPECT_FALSE(maps.lastPlayedMapComplete);
}

TEST_F(RewardTest, PrizesUseUpThePetUpgradeToo) {
    settings.sessionPrizesOnly = true;
    login.updateInventory({{.sku = "MW-POWERUP-PET-6-MAP", .quantity = 3}});
    maps.lastPlayedMapComplete = true;
    // Something consumed earlier would let the last check pass without any payout.
    ASSERT_FALSE(login.hasConsumedInventoryItems());
    display();
    game.settle();
    EXPECT_TRUE(game.has("prizes"));
    EXPECT_TRUE(login.hasConsumedInventoryItems());
}

TEST_F(RewardTest, WithNothingToShowTheTitleFollows) {
    settings.trainingAvailable = false;
    display();
    EXPECT_FALSE(game.has("petBox"));
    // The change to the title needs some frames, so the game has to run on before the screen is
    // checked.
    game.settle();
    EXPECT_EQ(game.screen(), TITLE_STATE);

    // The same end is reached from the other side: a session for prizes only, with no prizes to be
    // had.
    settings.sessionPrizesOnly = true;
    settings.prizeRedemptionAvailable = false;
    display();
    game.settle();
    EXPECT_EQ(game.screen(), TITLE_STATE);
}

TEST_F(RewardTest, TheOffersFollowTheSnacksThatTheShopLeaves) {
    AvailableSnackInformation& snacks = AvailableSnackInformation::getInstance();
    display();
    const double feedTop = game.contents().named("reward_feedPet").at(0).object->y();
    game.tap("reward_buySnacks");
    // The snacks change while the shop lies over the reward screen, so the offers have to be laid
    // out again when it closes. Without snacks the shop button moves up to where feeding was
    // offered.
    snacks.populateSnacks({});
    game.tap("close");
    EXPECT_FALSE(game.has("reward_feedPet"));
    EXPECT_EQ(game.contents().named("reward_buySnacks").at(0).object->y(), feedTop);

    game.tap("reward_buySnacks");
    snacks.populateSnacks({SnackData {}});
    game.tap("close");
    EXPECT_TRUE(game.has("reward_feedPet"));
}

TEST_F(RewardTest, AnExpiredSessionEndsThePayoutWithoutASecondTry) {
    display();
    dynamic_cast<Reward&>(current()).handleGameSessionExpired(4000, "Gone");
    // This is checked before another frame runs: the handler itself has to drop the gains, not the
    // later change of screen.
    EXPECT_FALSE(pets.rewardAttributeGains());
    // One and a half seconds give the game time to reach the error screen.
    game.device.run(1500);
    EXPECT_TRUE(game.says("Gone"));
    EXPECT_FALSE(game.has("error_checkAgain"));
    EXPECT_FALSE(manager.hasRestoreForState(REWARD_STATE));
}

TEST_F(RewardTest, TheGameIdIsKeptOnlyForTheErrorScreen) {
    login.playForCodesGameId = "42";
    settings.hasWebServerConnection = false;
    display();
    // Unlike the expired session, this error offers another try, and the game id has to survive
    // the way there and back.
    dynamic_cast<Reward&>(current()).leaveWithError(4000, "Busy");
    game.device.run(1500);
    game.tap("error_checkAgain");
    EXPECT_EQ(login.playForCodesGameId, "42");
    // Playing again ends this payout, and with it the use of the id.
    game.tap("reward_playAgain");
    EXPECT_EQ(login.playForCodesGameId, "");
}

TEST_F(RewardTest, TheStoredAnswerCannotBeReadOnTheDisk) {
    display();
    // Without a stored record the search below would find nothing and prove nothing.
    ASSERT_TRUE(manager.hasRestoreForState(REWARD_STATE));
    for (const auto& entry : std::filesystem::recursive_directory_iterator(game.device.home())) {
        if (!entry.is_regular_file()) continue;
        // CSID is the element that carries the session in the service's answers. Finding it in a
        // file would mean that the answer lies there as plain text.
        EXPECT_EQ(Files::read(entry.path()).value().find("CSID"), std::string::npos) << entry.path();
    }
}

TEST_F(RewardTest, TheLoginIsLockedToWhoeverOwesItems) {
    login.setUserName("demo");
    login.consumeInventoryItem("MW-ITEM-GRUB-SHIELD");
    // The consumed items outlast the login. As they are still owed by "demo", the login form comes
    // with that name filled in and without a way to register somebody else.
    login.clearLogin();
    ASSERT_TRUE(login.hasConsumedInventoryItems());
    display();
    EXPECT_TRUE(game.says("demo", "username"));
    EXPECT_FALSE(game.has("reward_registration"));
}

} // namespace
