/*
 * Plays the reveal of new snacks frame by frame and compares cues, glow and gains with fixed
 * values. The timeline test flattens a run into a string, so one comparison covers both the order
 * and the frame of the cues. The last test works on the shared snack list, and expects no gains
 * before that list is first filled.
 */
#include "screens/snacks/reveal/RevealSequence.hpp"

#include "player/items/AvailableSnackInformation.hpp"

#include <gtest/gtest.h>

#include <map>
#include <string>

namespace {

/// The frames of all cues, such as "card 17, all 31". Pages turn in no time here.
std::string timeline(int snackCount, double offset) {
    using enum RevealSequence::Cue;
    const std::map<RevealSequence::Cue, std::string> words {
        {CardStarts, "card"}, {TurnPage, "page"}, {AllRevealed, "all"}};
    RevealSequence sequence(snackCount);
    std::string cues;
    for (int frame = 1; frame < 400; ++frame) {
        const RevealSequence::Cue cue = sequence.update(offset);
        if (cue != None) cues += (cues.empty() ? "" : ", ") + words.at(cue) + " " + std::to_string(frame);
    }
    return cues;
}

TEST(RevealSequence, TurnsACardEveryHalfSecondAndThePageAfterEachFourth) {
    // Cards start 15 frames apart, 17 + 15 = 32. The page turns 45 frames after the fourth card,
    // 62 + 45 = 107, and the end comes 14 frames after the last card, 62 + 14 = 76.
    const std::string firstPage = "card 17, card 32, card 47, card 62, ";
    const std::string twoPages = firstPage + "page 107, card 108, card 123, card 138, card 153, ";
    EXPECT_EQ(timeline(0, 1), "");
    EXPECT_EQ(timeline(1, 1), "card 17, all 31");
    EXPECT_EQ(timeline(4, 1), firstPage + "all 76");
    EXPECT_EQ(timeline(5, 1), firstPage + "page 107, card 108, all 122");
    EXPECT_EQ(timeline(8, 1), twoPages + "all 167");
    EXPECT_EQ(timeline(9, 1), twoPages + "page 198, card 199, all 213");
    EXPECT_EQ(timeline(2, 2), "card 9, card 18, all 26") << "late frames count double";
}

TEST(CardReveal, LiftsTheCoverUnderTheBrightestGlow) {
    CardReveal card;
    card.update(1);
    EXPECT_EQ(card.glowAlpha(), 0);
    card.startAnimateCardReveal();
    // The first update after the start is not counted; the glow of 0.17 belongs to the one after
    // it.
    card.update(1);
    int frame = 0;
    for (const double glow : {0.17, 0.335, 0.5, 0.665, 0.83, 0.995, 1., 0.835, 0.67, 0.505, 0.34, 0.175, 0.}) {
        EXPECT_FALSE(card.isAnimationComplete());
        card.update(1);
        ++frame;
        EXPECT_NEAR(card.glowAlpha(), glow, 1e-9) << frame;
        EXPECT_EQ(card.isCovered(), frame < 7) << frame;
    }
    EXPECT_TRUE(card.isAnimationComplete());
}

TEST(GainedSnacks, LeaveOutWhatWasUsedUpElsewhere) {
    EXPECT_TRUE(gainedSnacks().empty());
    AvailableSnackInformation& snacks = AvailableSnackInformation::getInstance();
    // The second filling is measured against the first: "more" rises from 1 to 4 and gains 3,
    // while "fewer" drops from 3 to 1 and is left out.
    snacks.populateSnacks({{.templateId = "fewer", .quantity = 3}, {.templateId = "more", .quantity = 1}});
    snacks.populateSnacks(
        {{.templateId = "fewer", .quantity = 1}, {.templateId = "more", .quantity = 4}, {.templateId = "uncounted"}});

    std::map<std::string, int> gains;
    for (const SnackData& snack : gainedSnacks()) gains[snack.templateId] = snack.quantity;
    EXPECT_EQ(gains, (std::map<std::string, int> {{"more", 3}, {"uncounted", -1}}));
}

} // namespace
