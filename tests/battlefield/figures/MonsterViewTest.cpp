/*
 * Checks what a monster shows on top of its figure: the health bar with its flashes, and the
 * overlays for ice and chain hits. Hits go in through the monster view, and the bar is then looked
 * up among its children, while the other tests drive a bar or an overlay directly. Time passes
 * only through update calls, so fades and glints are measured in updates.
 */
#include "battlefield/figures/MonsterView.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battlefield/FieldFixture.hpp"

#include <cstdlib>

using MonsterViewTest = FieldFixture;
using Flash = EnemyHealthBar::Flash;

TEST_F(MonsterViewTest, TheBarFlashesForSchoolsThatTheMonsterLists) {
    EnemyDefinition kind {.tileset = "skeleton", .health = 40};
    kind.resistance[indexOf(School::Fire)] = 0.5;
    kind.vulnerability[indexOf(School::Ice)] = 2;
    const struct {
        School school;
        double green, red;
    } cases[] {{School::Fire, 1, 0}, {School::Ice, 0, 1}, {School::Myth, 0, 0}};
    for (const auto& one : cases) {
        MonsterView monster(sheets, kind);
        monster.showHit(one.school);
        const EnemyHealthBar& bar = *shown<EnemyHealthBar>(monster).at(0);
        EXPECT_EQ(bar.flashAlpha(Flash::Resistant), one.green);
        EXPECT_EQ(bar.flashAlpha(Flash::Vulnerable), one.red);
        // The two alphas are 0 or 1, so their sum is also the number of effects expected on the
        // bar: one for a listed school, none for Myth.
        EXPECT_EQ(shown<Effect>(bar).size(), one.green + one.red);
    }
}

TEST_F(MonsterViewTest, TheBarShrinksWithTheHealthAndItsFlashFades) {
    EnemyHealthBar bar(sheets);
    bar.setHealth(1. / 40);
    // A fortieth of the health gives 0.65, which is a fortieth of 26. Health below zero is drawn
    // as an empty bar, not as a negative width.
    EXPECT_NEAR(bar.barWidth(), 0.65, 1e-9);
    bar.setHealth(-2);
    EXPECT_EQ(bar.barWidth(), 0);

    bar.flash(Flash::Resistant);
    for (int i = 0; i < 20; ++i) bar.update();
    EXPECT_NEAR(bar.flashAlpha(Flash::Resistant), 0.5, 1e-9);
    // The effect has ended although the coloured flash is only half faded after 20 updates.
    EXPECT_TRUE(shown<Effect>(bar).empty());
}

TEST_F(MonsterViewTest, AFlashIsNotTakenForHealth) {
    const Picture health = draw(*artLibrary().healthBar(), {});
    const auto channel = [](unsigned rgb, int shift) { return static_cast<int>(rgb >> shift & 0xFF); };
    for (const unsigned flash : {ProjectSettings::enemyResistanceColor(), ProjectSettings::enemyVulnerableColor()}) {
        int difference = 0;
        // Blue, green and red are compared and alpha is left out. The sum can reach 765, and more
        // than 200 is asked for.
        for (const int shift : {0, 8, 16})
            difference += std::abs(channel(health->pixel(0, 3), shift) - channel(flash, shift));
        EXPECT_GT(difference, 200);
    }
}

TEST_F(MonsterViewTest, IceGrowsOnceAndThenGlintsEveryThreeSeconds) {
    MonsterOverlay ice(sheets, MonsterOverlay::Kind::Freeze);
    const int shine = ice.sheet()->indexOf("shine");
    std::vector<int> glints;
    for (int update = 1; update <= 200; ++update) {
        // Activating the ice again at each update must not restart its growth, or it would never
        // get as far as the shine.
        ice.setActive(true);
        ice.update(1);
        if (ice.index() == shine) glints.push_back(update);
    }
    // The growing ice reaches the shine frame at the update of the same number. After that it
    // returns every 90 updates, and stays for one update each time.
    EXPECT_EQ(glints, (std::vector {shine, shine + 90, shine + 180}));
}

TEST_F(MonsterViewTest, TheSparksOfAChainHitGoOutByThemselves) {
    MonsterOverlay sparks(sheets, MonsterOverlay::Kind::ChainHit);
    sparks.restart();
    sparks.update(14);
    EXPECT_TRUE(sparks.visible());
    // The fifteenth unit of time ends the sparks, with no call to switch them off.
    sparks.update(1);
    EXPECT_FALSE(sparks.visible());
}
