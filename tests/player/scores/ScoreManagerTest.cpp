#include "player/scores/ScoreManager.hpp"

#include "base/Strings.hpp"

#include <gtest/gtest.h>

TEST(ScoreManager, AnnouncesEachChangeAndKeepsItsDigestCurrent) {
    ScoreManager& keeper = ScoreManager::getInstance();
    std::string heard;
    Listenings listenings;
    listenings.on(keeper, ScoreEvent::SCORE, [&](ScoreEvent& event) {
        heard += std::to_string(event.score) + "/" + std::to_string(event.total) + " ";
    });
    listenings.on(keeper, ScoreManager::CHANGE, [&] { heard += "change "; });

    keeper.setMultiplier(0);
    keeper.add(250);
    keeper.setMultiplier(3);
    keeper.add(10);
    const std::string digits = keeper.cipher().substr(0, 32);
    EXPECT_EQ(keeper.hash(), md5(digits + "280"));
    EXPECT_EQ(keeper.cipher(), digits + keeper.hash());

    keeper.reset();
    EXPECT_EQ(keeper.score(), 0);
    EXPECT_FALSE(keeper.cipher().starts_with(digits));
    EXPECT_EQ(heard, "250/250 change 30/280 change change ");
}
