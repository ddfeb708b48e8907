#include "screens/game/Game.hpp"

#include "battle/Battle.hpp"
#include "framework/sound/SoundManager.hpp"
#include "platform/sound/Mixer.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/scores/ScoreManager.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/game/OpenMap.hpp"
#include "screens/phase/SelectedPet.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ServiceCodes.hpp"
#include "walkthrough/MemoryNetwork.hpp"
#include "widgets/UiSounds.hpp"
#include "widgets/dialog/DialogPopup.hpp"
#include "world/MapLibrary.hpp"

namespace {

TEST(Game, AnExpiredSessionClosesTheDialogAndStoresAWinOnce) {
    OpenMap game;
    ScoreManager::getInstance().add(777);
    game.win();
    const int score = game.battle().score().total();
    game.tap("gameEnd_replay");
    ASSERT_TRUE(DialogPopup::getInstance().open());

    Game& screen = current<Game>();
    screen.handleGameSessionExpired(5302, "Expired.");
    screen.handleGameSessionExpired(5302, "Expired.");
    EXPECT_FALSE(DialogPopup::getInstance().open());
    EXPECT_EQ(ScoreManager::getInstance().score(), score);
    EXPECT_EQ(MapScoreInformation::getInstance().getMapScore(MAP_ID), score);
    EXPECT_EQ(std::ranges::count(LoginInformation::getInstance().mapsCompleted(), MAP_ID), 1);
    game.settle();
    EXPECT_TRUE(game.says("Expired.", "errorMessage"));
    EXPECT_FALSE(game.has("map"));
}

TEST(Game, AWinIsStoredWhenItIsAnnouncedAndTakenBackByAReplay) {
    using MapIds = std::vector<std::string>;
    OpenMap game;
    const std::string mapId(MAP_ID);
    LoginInformation& login = LoginInformation::getInstance();
    MapScoreInformation& scores = MapScoreInformation::getInstance();
    login.addMapCompleted("A");
    scores.setMapScore(MAP_ID, 77);
    game.win();
    EXPECT_EQ(login.mapsCompleted(), (MapIds {"A", mapId}));
    EXPECT_EQ(scores.getMapScore(MAP_ID), game.battle().score().total());

    game.tap("gameEnd_replay");
    game.tap("yesReset");
    EXPECT_EQ(login.mapsCompleted(), MapIds {"A"});
    EXPECT_EQ(scores.getMapScore(MAP_ID), 77);
}

TEST(Game, TheServiceIsToldHowLongAMapHasTaken) {
    OpenMap game;
    // The reports count from this time.
    const double start = ProjectSettings::getInstance().startingGameTime;
    EXPECT_LT(game.device.clock().wallTime() - start, 60'000);
}

TEST(Game, ASessionThatExpiresUnderAnOverlayEndsWhenThatCloses) {
    OpenMap game;
    game.startWaves();
    Game& screen = current<Game>();
    game.open(HELP_STATE);
    screen.handleGameSessionExpired(5302, "Expired.");
    game.settle();
    EXPECT_EQ(game.screen(), HELP_STATE);
    game.tap("close");
    EXPECT_EQ(game.screen(), ERROR_STATE);
}

TEST(Game, ThePromotionsLinkOpensItsPage) {
    std::vector<std::string> opened;
    Device::Options options = smallWindow();
    options.openLink = [&](const std::string& address) {
        opened.push_back(address);
        return true;
    };
    OpenMap game(options);
    ProjectSettings::getInstance().texts.promoText_unlockMapsRegistrationPrompt =
        R"(Stuck?<br /><a href="https://example.org/mw-signup">Tap here to sign up.</a>)";
    game.startWaves();
    game.playToTheEnd();
    ASSERT_TRUE(game.runUntil([&] { return game.has("promotion"); }));
    game.tapAt({320, 350});
    EXPECT_TRUE(opened.empty());
    game.tapAt({320, 369});
    ASSERT_EQ(opened.size(), 1u);
    EXPECT_TRUE(opened.front().ends_with("/mw-signup"));
}

TEST(Game, APetWithoutArtIsExplainedOnce) {
    RunningGame game(smallWindow());
    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    pets.populatePets({{.petId = "1", .petClass = "ice", .graphicsLoadPath = "no path", .level = 0}});
    pets.selectPetByPetId("1");
    pets.loadSelectedPetGraphics([] {});
    openMap();
    ASSERT_TRUE(game.runUntil([&] { return game.says("will be played by Evil Snowman."); }));
    EXPECT_FALSE(game.has("petCursor"));
    game.tap("ok");
    EXPECT_TRUE(game.has("petCursor"));

    current<Game>().leaveNowFor(GAME_STATE);
    ASSERT_TRUE(game.runUntil([&] { return game.has("petCursor"); }));
    EXPECT_FALSE(DialogPopup::getInstance().open());
}

TEST(Game, AScoreIsStoredBeforeAWaitingPetReplacesTheSubstitute) {
    OpenMap game;
    MapScoreInformation& scores = MapScoreInformation::getInstance();
    scores.addPetMapScoreData(NO_PETS_SCORE_ID, {});
    scores.addPetMapScoreData("1", {});
    scores.setSelectedPet(NO_PETS_SCORE_ID);
    game.win();
    const int score = game.battle().score().total();
    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
    pets.populatePets({{.petId = "1", .petClass = "ice", .level = 0}});
    pets.selectPetByPetId("1");

    current<Game>().handleGameSessionExpired(5302, "Expired.");
    ASSERT_EQ(pets.petId(), "1");
    EXPECT_EQ(scores.getMapScore(MAP_ID), 0);
    scores.setSelectedPet(NO_PETS_SCORE_ID);
    EXPECT_EQ(scores.getMapScore(MAP_ID), score);
}

/// A player on a map with a pet whose art has not been asked for yet, and takes eight seconds.
struct SlowPetArt : RunningGame {
    SlowPetArt() : RunningGame(withSlowNetwork()) {
        pets.populatePets({{.petId = "1", .petClass = "ice", .graphicsLoadPath = "/slow.svgz", .level = 0}});
        pets.selectPetByPetId("1");
        openMap();
        EXPECT_TRUE(runUntil([this] { return has("petCursor"); }));
    }

    static Device::Options withSlowNetwork() {
        Device::Options options = smallWindow();
        options.network = std::make_shared<MemoryNetwork>(
            options.clock, [](const HttpRequest&) { return MemoryNetwork::Answer {.status = 404, .delay = 8000}; });
        return options;
    }

    SelectedPetInformation& pets = SelectedPetInformation::getInstance();
};

TEST(Game, LeavingWaitsForThePetsArt) {
    SlowPetArt game;
    current<Game>().leaveFor(TITLE_STATE);
    game.settle();
    EXPECT_EQ(game.screen(), GAME_STATE);
    EXPECT_TRUE(game.runUntil([&] { return game.screen() == TITLE_STATE; }));
    EXPECT_TRUE(game.pets.selectedPetGraphicLoaded());
}

TEST(Game, ArtThatArrivesAfterADiscardLeavesTheNextMapAlone) {
    SlowPetArt game;
    current<Game>().leaveFor(MAP_SELECTION_STATE);
    game.settle();
    game.open(ERROR_STATE);
    game.tap("error_menu");
    ASSERT_EQ(game.screen(), TITLE_STATE);

    openMap();
    ASSERT_TRUE(game.runUntil([&] { return game.has("petCursor"); }));
    ASSERT_FALSE(game.pets.selectedPetGraphicLoaded());
    ASSERT_TRUE(game.runUntil([&] { return game.pets.selectedPetGraphicLoaded(); }));
    game.settle();
    EXPECT_EQ(game.screen(), GAME_STATE);
    EXPECT_TRUE(game.has("petCursor"));
}

TEST(Game, ThePreviewOfAMegaUpgradeShowsTheRangeOfTheSixthLevel) {
    OpenMap game;
    const std::string mega = std::string(PURCHASED_CONTENT_MEGA_UPGRADE) + std::string(MAP_ID);
    LoginInformation::getInstance().forceInventory({{.sku = mega, .quantity = 1}});
    for (const char* pet :
         {"greenDragon", "snortlet", "batLightning", "evilSnowman", "leprechaun", "undeadCaster", "wolverine"}) {
        SCOPED_TRACE(pet);
        SelectedPetInformation::getInstance().setNonPlayerPet(pet);
        const TowerDefinition& school = *TowerLibrary::getInstance().getTowerDefinition(selectedPetChoice().school);
        ASSERT_EQ(school.numberOfBuildLevels(), 6);

        openMap();
        SelectedPetInformation::getInstance().setNonPlayerPet(pet);
        ASSERT_TRUE(game.runUntil([&] { return game.has("petCursor"); }));
        game.tapAt({40, 50});
        const double diameter = game.contents().named("range").at(0).object->width();
        EXPECT_NEAR(diameter, 2 * (school.getAttackRadius(5) + ProjectSettings::tileSize()), 0.01);
    }
}

TEST(Game, ABoughtUpgradeRaisesThePetOnItsOwnMapOnly) {
    OpenMap game;
    const std::string epic = std::string(PURCHASED_CONTENT_EPIC_UPGRADE) + std::string(MAP_ID);
    const std::string mega = std::string(PURCHASED_CONTENT_MEGA_UPGRADE) + std::string(MAP_ID);
    LoginInformation& login = LoginInformation::getInstance();
    login.forceInventory({{.sku = epic, .quantity = 1}, {.sku = mega, .quantity = 1}});
    EXPECT_EQ(boughtPetUpgrade(game.battle().map()), PetUpgrade::Mega);
    EXPECT_EQ(boughtPetUpgrade(*MapLibrary::getInstance().mapAt(0)), PetUpgrade::None);

    login.forceInventory({{.sku = epic, .quantity = 1}});
    game.startWaves();
    EXPECT_EQ(game.battle().petTower()->level(), 4);
}

TEST(Game, AWinWithALowerScoreLeavesTheBestScore) {
    OpenMap game;
    MapScoreInformation::getInstance().setMapScore(MAP_ID, 99'999);
    game.win();
    EXPECT_EQ(MapScoreInformation::getInstance().getMapScore(MAP_ID), 99'999);
}

/// Remembers each sound that is started, until the test asks.
struct RememberingMixer : Mixer {
    RememberingMixer() { setHasDevice(true); }

    std::shared_ptr<SoundChannel> play(
        std::shared_ptr<const SoundData> sound, double from, double volume, bool loops) override {
        started.push_back(sound);
        isLastLooped = loops;
        return Mixer::play(std::move(sound), from, volume, loops);
    }

    bool hasStarted(std::string_view name) const {
        SoundManager& sounds = SoundManager::getInstance();
        const int id = sounds.getSoundIDByName(name);
        // A sound that is registered already keeps its id.
        return std::ranges::any_of(started, [&](const auto& sound) { return sounds.addSound(sound) == id; });
    }

    std::vector<std::shared_ptr<const SoundData>> started;
    bool isLastLooped = false;
};

Device::Options playingOn(std::shared_ptr<Mixer> mixer) {
    Device::Options options = smallWindow();
    options.soundOutput = std::move(mixer);
    return options;
}

TEST(Game, TheMusicOfAFightComesBackAfterAPause) {
    const auto mixer = std::make_shared<RememberingMixer>();
    OpenMap game(playingOn(mixer));
    game.startWaves();
    game.tap("pause");
    mixer->started.clear();
    game.tap("pause");
    EXPECT_TRUE(mixer->hasStarted("backgroundMusic"));
    EXPECT_TRUE(mixer->isLastLooped);
}

TEST(Game, ButtonsClick) {
    const auto mixer = std::make_shared<RememberingMixer>();
    OpenMap game(playingOn(mixer));
    game.win();
    mixer->started.clear();
    game.tap("gameEnd_next");
    EXPECT_TRUE(mixer->hasStarted(SOUND_CLICK));
}

TEST(Game, AFightHasMusicAndItsEndTellsWhoHasWon) {
    const auto mixer = std::make_shared<RememberingMixer>();
    OpenMap game(playingOn(mixer));
    EXPECT_FALSE(mixer->hasStarted("backgroundMusic"));
    game.startWaves();
    EXPECT_TRUE(mixer->hasStarted("backgroundMusic"));
    game.playToTheEnd();
    EXPECT_TRUE(mixer->hasStarted("game_over"));
    EXPECT_FALSE(mixer->hasStarted("level_complete"));

    mixer->started.clear();
    openMap();
    ASSERT_TRUE(game.runUntil([&] { return game.has("greenDragon"); }));
    game.settle();
    game.win();
    EXPECT_TRUE(mixer->hasStarted("level_complete"));
    EXPECT_FALSE(mixer->hasStarted("game_over"));
}

} // namespace
