#include "player/scores/MapScoreInformation.hpp"

#include "player/PlayerTest.hpp"
#include "settings/RecordNames.hpp"

namespace {

struct MapScoreInformationTest : PlayerTest {
    MapScoreInformation& scores = MapScoreInformation::getInstance();
};

TEST_F(MapScoreInformationTest, EachOwnersScoresAreBackAfterARestart) {
    inEarlierRun([&] {
        scores.restoreLoggedOutMapScores();
        scores.setMapScore("m1", 100);
        scores.setMapScore("m2", 300);
        scores.setMapScore("m1", 500);
        scores.addPetMapScoreData("noPets", {{"m1", 1}});
        login.setLogin(loginOf("ann"));
        EXPECT_EQ(scores.getMapScore("m1"), 1);
        scores.addPetMapScoreData("rex", {{"m1", 2}});
        scores.setSelectedPet("rex");
        scores.setMapScore("m2", 3);
    });

    EXPECT_EQ(record(SHARED_OBJECT_LOGGED_OUT_DATA)->get("loggedOutMapScores").as<RecordValue::List>()->size(), 2u);
    login.setLogin(loginOf("ann"));
    scores.restorePetMapScores(*record(SHARED_OBJECT_PLAYER_INFO));
    scores.setSelectedPet("rex");
    scores.setSelectedPet("unknown");
    EXPECT_EQ(scores.getMapScore("m1"), 2);
    EXPECT_EQ(scores.getMapScore("m2"), 3);
    scores.setSelectedPet("noPets");
    EXPECT_EQ(scores.getMapScore("m2"), 0);

    login.clearLogin();
    scores.setSelectedPet("rex");
    EXPECT_EQ(scores.getMapScore("m1"), 500);
    EXPECT_EQ(scores.getMapScore("m2"), 300);
}

TEST_F(MapScoreInformationTest, ABestThatTheServiceLacksWaitsForItsUserUntilItIsConfirmed) {
    const auto bestAfterLogin = [&](const std::string& user, int bestAtService) {
        login.setLogin(loginOf(user));
        scores.addPetMapScoreData("noPets", {{"m1", bestAtService}});
        scores.setSelectedPet("noPets");
        return scores.getMapScore("m1");
    };
    inEarlierRun([&] {
        bestAfterLogin("ann", 100);
        scores.setMapScore("m1", 500);
        login.clearLogin();
    });

    login.restoreLoggedOutData();
    scores.restoreLoggedOutMapScores();
    EXPECT_EQ(scores.getMapScore("m1"), 0) << "a guest does not get it";
    EXPECT_EQ(bestAfterLogin("ann", 100), 500);
    EXPECT_EQ(bestAfterLogin("ann", 500), 500);
    EXPECT_EQ(bestAfterLogin("ann", 0), 0) << "once it is confirmed, the service has the last word";

    scores.setMapScore("m1", 700);
    EXPECT_EQ(bestAfterLogin("bob", 100), 100);
    EXPECT_EQ(bestAfterLogin("ann", 0), 700);
}

TEST_F(MapScoreInformationTest, AnUpdateOfTheGameKeepsUnconfirmedScoresForTheLastUser) {
    const auto bestAfterStartAndLogin = [&](const std::string& user) {
        login.restoreLoggedOutData();
        scores.restoreLoggedOutMapScores();
        login.setLogin(loginOf(user));
        scores.addPetMapScoreData("noPets", {{"m1", 100}});
        scores.setSelectedPet("noPets");
        return scores.getMapScore("m1");
    };
    inEarlierRun([&] {
        const RecordValue bests {RecordValue::Fields {{"m1", {500}}}};
        record(SHARED_OBJECT_LOGGED_OUT_DATA)->set("loggedOutUserName", {std::string("ann")});
        record(SHARED_OBJECT_LOGGED_OUT_DATA)->set("unsavedMapScores", {RecordValue::Fields {{"noPets", bests}}});
        EXPECT_EQ(bestAfterStartAndLogin("bob"), 100);
    });
    inEarlierRun([&] { EXPECT_EQ(bestAfterStartAndLogin("bob"), 100); });
    EXPECT_EQ(bestAfterStartAndLogin("ann"), 500);
}

TEST_F(MapScoreInformationTest, AReplacedListCountsOnlyOnceItIsSelected) {
    scores.addPetMapScoreData("rex", {{"m1", 1}});
    scores.setSelectedPet("rex");
    scores.addPetMapScoreData("rex", {{"m1", 2}, {"m1", 3}});
    EXPECT_EQ(scores.getMapScore("m1"), 1);
    scores.setSelectedPet("rex");
    EXPECT_EQ(scores.getMapScore("m1"), 3);
}

TEST_F(MapScoreInformationTest, StoredListsOfUnequalLengthAreReadAsFarAsTheyAgree) {
    using List = RecordValue::List;
    const auto stored = record(SHARED_OBJECT_PLAYER_INFO);
    const RecordValue maps {List {{std::string("m1")}, {std::string("m2")}}};
    const RecordValue points {List(1, RecordValue {40})};
    stored->set("mapScorePetNames", {List {{std::string("rex")}, {std::string("fay")}}});
    stored->set("mapScoreNames", {List(2, maps)});
    stored->set("mapScores", {List(1, points)});

    scores.restorePetMapScores(*stored);
    scores.setSelectedPet("rex");
    scores.setSelectedPet("fay");
    EXPECT_EQ(scores.getMapScore("m1"), 40);
    EXPECT_EQ(scores.getMapScore("m2"), 0);
}

} // namespace
