/*
 * Steps battlefield effects through numbered updates and checks when they move, change or end. An
 * effect in a layer has to leave it by itself, while silver, the shield and the halo are asked for
 * their state after each step. The fixture supplies the art sheets and the listener whose calls
 * are counted. Expected values are tied to exact update numbers, so a change of pace or of an
 * art's length shows up here.
 */
#include "battlefield/FieldFixture.hpp"
#include "battlefield/effects/Effect.hpp"
#include "battlefield/effects/FoodShield.hpp"
#include "battlefield/effects/MoneyIncreaseIcon.hpp"
#include "battlefield/effects/PetHalo.hpp"

using EffectsTest = FieldFixture;

TEST_F(EffectsTest, AnEffectLastsAsLongAsItsArtOrLoopsForEver) {
    constexpr int FOR_EVER = 500;
    const struct {
        EffectKind kind;
        double step;
        int updates;
    } cases[] {
        {EffectKind::MonsterDeath, 1, 12}, {EffectKind::MonsterDeath, 1.5, 8},     {EffectKind::IceSplash, 1, 20},
        {EffectKind::IceSplash, 2, 10},    {EffectKind::LifeSparkle, 2, FOR_EVER}, {EffectKind::MoonMark, 1, FOR_EVER},
    };
    for (const auto& one : cases) {
        EffectLayer layer;
        layer.start<Effect>({}, sheets, one.kind);
        int updates = 0;
        // The layer loses an effect once its art has run out, so the count is length over step:
        // MonsterDeath takes 12 updates of 1 or 8 of 1.5. A looping effect never empties the
        // layer, and the cap of 500 ends the loop.
        for (; layer.childCount() > 0 && updates < FOR_EVER; ++updates) layer.update(one.step);
        EXPECT_EQ(updates, one.updates) << static_cast<int>(one.kind);
    }
}

TEST_F(EffectsTest, ASplashFillsItsSizeWhateverDetailItIsDrawnIn) {
    for (const double size : {60, 100, 200, 400}) {
        Container holder;
        holder.add<Effect>(sheets, EffectKind::BalanceSplash, size).update(12);
        const Rect covered = holder.ownBounds();
        // At size 200 the centre may be 6 off from 100, and the width must lie between 150 and
        // 290.
        EXPECT_NEAR(covered.x + covered.width / 2, size / 2, size * 0.03);
        EXPECT_GT(covered.width, size * 0.75);
        EXPECT_LT(covered.width, size * 1.45); // The box round a ring that has turned.
    }
}

TEST_F(EffectsTest, SilverRisesFasterAtDoubleSpeedButStaysAsLong) {
    for (const int step : {1, 2}) {
        MoneyIncreaseIcon silver(sheets, 15);
        silver.setY(200);
        for (int update = 1; update <= 60; ++update) {
            ASSERT_FALSE(silver.isOver());
            silver.update(step);
            // Step 1 reaches the floor of 150 at update 10 and step 2 at update 5, yet both icons
            // end after 60 calls: the step drives the rise, not the lifetime.
            ASSERT_EQ(silver.y(), std::max(150, 200 - 5 * step * update));
        }
        EXPECT_TRUE(silver.isOver());
    }
}

TEST_F(EffectsTest, TheShieldBlinksFasterAndFasterAndCountsDown) {
    FoodShield shield(sheets, listener());
    std::vector<int> hiddenFrom, digitFrom;
    for (int frame = 1; frame < 300; ++frame) {
        // Both states are read before the update, so that a change is booked to the frame that
        // caused it.
        const bool wasShown = shield.isCoverShown();
        const int digit = shield.countdown();
        shield.update(300 - frame, 1);
        if (wasShown && !shield.isCoverShown()) hiddenFrom.push_back(frame);
        if (shield.countdown() != digit) digitFrom.push_back(frame);
    }
    // The gaps between hidings shrink from 28 frames to 6. The first hiding, at frame 180, comes
    // with 120 frames left.
    EXPECT_EQ(hiddenFrom, (std::vector {180, 208, 231, 249, 262, 270, 276, 282, 288, 294}));
    // A digit drops when fewer than 90, 60 and 30 frames are left: frame 211 passes 89.
    EXPECT_EQ(digitFrom, (std::vector {211, 241, 271}));
    EXPECT_EQ(shield.countdown(), 1);

    // The second call with nothing left must not announce the end again.
    shield.update(0, 1);
    shield.update(0, 1);
    EXPECT_FALSE(shield.visible());
    EXPECT_EQ(timesHeard("shieldActivates"), 1);
    // One countdown sound for each of the ten hidings above.
    EXPECT_EQ(timesHeard("shieldCountdown"), 10);
    EXPECT_EQ(timesHeard("shieldDeactivates"), 1);
}

TEST_F(EffectsTest, AHaloPulsesAtItsOwnPaceAndOnlyAMegaOneHasSparks) {
    PetHalo epic(sheets, PetHalo::Sparks::No);
    for (int update = 1; update <= 72; ++update) {
        epic.update(2);
        // Comparing two truth values checks both ways: the glow is out at updates 35 and 36 and at
        // no other.
        EXPECT_EQ(epic.glowAlpha() <= 0, update == 35 || update == 36) << update;
        EXPECT_EQ(epic.glowAlpha() >= 1, update >= 71) << update;
    }
    EXPECT_EQ(epic.sparkCount(), 0);

    PetHalo mega(sheets, PetHalo::Sparks::Yes);
    for (int update = 0; update < 25; ++update) mega.update(1);
    EXPECT_EQ(mega.sparkCount(), 5);
    for (int update = 0; update < 500; ++update) mega.update(1);
    // Sparks must also go out, or 525 updates would pile up far more than the 5 seen after 25.
    EXPECT_LE(mega.sparkCount(), 12);
}
