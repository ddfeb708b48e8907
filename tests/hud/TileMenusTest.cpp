/*
 * Drives the menus for buying, upgrading, selling and moving guardians by tapping their entries on
 * the stage. A first tap selects an entry and a second one on the same entry confirms it, which
 * runs a callback that changes the battle. The tests then compare silver, towers and recorded
 * calls, or measure where entries, hints and ranges stand. A menu has to finish popping in before
 * its entries take taps, so the helpers that open one also run those updates.
 */
#include "hud/HudFixture.hpp"

#include "hud/menus/MenuArt.hpp"
#include "hud/menus/UpgradeStatRow.hpp"
#include "settings/Look.hpp"

namespace {

// The updates a menu needs before its entries take taps. After six they still ignore them.
constexpr int POP_IN = 7;

// The callbacks act on the tile "here", wherever the menu was opened. A test that confirms an
// entry should therefore open its menu for that tile. Only purchases and moves are written to
// calls, while upgrades and sales are seen in the battle.
struct TileMenus : HudFixture {
    TileMenus() {
        ui.towerPurchaseCallback = [this](School school, int price) {
            calls.push_back(std::string(schoolName(school)) + ' ' + toText(price));
            battle.buyTower(school, here);
        };
        ui.towerUpgradeCallback = [this] { battle.upgradeTower(here); };
        ui.towerSaleCallback = [this] { battle.sellTower(here); };
        ui.towerMoveCallback = [this](int price) {
            calls.push_back("move " + toText(price));
            battle.moveTower(here, there);
        };
    }

    // Closes first, because an open menu keeps another from opening. The step is zero, so the menu
    // pops in without play going on.
    void openPurchase(const AbstractMapTile& at) {
        ui.closeOpenMenu();
        ui.showPurchaseMenu(corner(at));
        update(POP_IN, 0);
    }
    // A guardian must stand on the tile, since the menu takes a reference to it.
    void openUpgrade(const AbstractMapTile& at) {
        ui.closeOpenMenu();
        ui.showUpgradeMenu(corner(at), *battle.towerAt(at));
        update(POP_IN, 0);
    }
    void finishBuild() {
        while (battle.towerAt(here)->building()) battle.updateGuardians(1);
    }
    // The entry must be on show, because the search goes on inside it.
    bool isCrossedOut(std::string_view entry) { return findShown(*findShown(stage, entry), "unavailable"); }

    const AbstractMapTile& here = tile(8, 6);
    const AbstractMapTile& there = tile(10, 7);
    const TowerDefinition& fire = *TowerLibrary::getInstance().getTowerDefinition(School::Fire);
};

TEST_F(TileMenus, TheSecondTapOnOneEntryBuysOnceTheSilverCoversIt) {
    // One silver short, so that the single coin added later decides.
    setSilver(fire.getCost(0) - 1);
    openPurchase(here);
    // Fire needs two taps of its own, because the first only moves the selection away from ice.
    // The second would buy it, but the silver does not suffice.
    for (const char* entry : {"buy_ice", "buy_fire", "buy_fire"}) tap(entry);
    EXPECT_TRUE(isCrossedOut("buy_fire"));
    EXPECT_EQ(findShown(stage, "buy_ice")->alpha(), 0.5);
    EXPECT_DOUBLE_EQ(areaNamed("range").width, 2 * fire.getAttackRadius(0));
    EXPECT_EQ(calls, Calls {});

    // The open menu notices the new silver. Fire is still selected, so one more tap is enough to
    // buy it.
    battle.addSilver(1);
    EXPECT_FALSE(isCrossedOut("buy_fire"));
    tap("buy_fire");
    EXPECT_EQ(calls, Calls {"fire " + toText(fire.getCost(0))});
    EXPECT_EQ(battle.silver(), 0);
    EXPECT_FALSE(ui.menuOpen());
}

TEST_F(TileMenus, WhileAMenuPopsInOnlyATapBesideItCounts) {
    // This is 20 above the tile's upper edge, where an entry of the open menu stands.
    const Point middle {here.x() + 16., here.y() - 20.};
    ui.showPurchaseMenu(corner(here));
    // One update short of ready: the tap is swallowed, neither selecting the entry nor closing the
    // menu.
    update(POP_IN - 1, 0);
    tap(middle);
    EXPECT_TRUE(ui.menuOpen());
    EXPECT_FALSE(shows("range"));
    update(1, 0);
    tap(middle);
    EXPECT_TRUE(shows("range"));

    ui.closeOpenMenu();
    ui.showPurchaseMenu(corner(here));
    // A tap far from the menu closes it even before its first update.
    EXPECT_TRUE(tap(Point {10, 400}));
    EXPECT_FALSE(ui.menuOpen());
}

TEST_F(TileMenus, ThePurchaseMenuWrapsAndStaysOnTheScreenBelowTheTopBar) {
    // Entries are 53 by 62. Seven fit in one row, as 118 + 6 * 53 = 436. With eight the last one
    // stands 62 lower, at the same x of 330 as the last of three, so the second row is centred. At
    // the sides the menu is pushed inwards, and 587 + 53 ends exactly at 640.
    const struct {
        std::size_t schools;
        int column;
        int row;
        Point first;
        Point last;
    } cases[] {
        {7, 8, 6, {118, 182}, {436, 182}}, {8, 8, 6, {171, 129}, {330, 191}}, {11, 8, 6, {92, 129}, {330, 191}},
        {3, 0, 6, {0, 182}, {106, 182}},   {3, 17, 0, {481, 75}, {587, 75}},  {8, 8, 3, {171, 171}, {330, 233}},
        {3, 8, 1, {224, 107}, {330, 107}}, {3, 8, 2, {224, 54}, {330, 54}},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(std::to_string(one.schools) + " at " + toText(one.column) + ", " + toText(one.row));
        const auto schools = std::span(GUARDIAN_SCHOOLS).first(one.schools);
        ui.populatePurchaseMenu(schools);
        openPurchase(tile(one.column, one.row));
        const Rect first = areaNamed("buy_" + std::string(schoolName(schools.front())));
        const Rect last = areaNamed("buy_" + std::string(schoolName(schools.back())));
        EXPECT_EQ(first, (Rect {one.first.x, one.first.y, 53, 62}));
        EXPECT_EQ(last, (Rect {one.last.x, one.last.y, 53, 62}));
        EXPECT_GT(areaNamed("hint_choose").y, last.bottom());
        EXPECT_GE(areaNamed("hint_choose").x, 0);
    }
}

TEST_F(TileMenus, PurchaseEntriesTakeTapsALittleAboveAndBelowButNotBeside) {
    ui.populatePurchaseMenu(GUARDIAN_SCHOOLS);
    // The points count from the upper left corner of the first entry. The reach above it ends
    // between 14 and 16, and a large screen has no such margin. The last point is level with the
    // second row, but to the left of its centred entries.
    const struct {
        const char* name;
        std::string_view screen;
        Point fromFirstEntry;
        bool staysOpen;
    } cases[] {
        {"above", PROJECT_NORMAL, {20, -14}, true},
        {"too far above", PROJECT_NORMAL, {20, -16}, false},
        {"above on a large screen", PROJECT_LARGE, {20, -2}, false},
        {"left", PROJECT_NORMAL, {-2, 20}, false},
        {"on the price tag", PROJECT_NORMAL, {20, 60}, true},
        {"beside the second row", PROJECT_NORMAL, {20, 100}, false},
    };
    for (const auto& one : cases) {
        ProjectSettings::getInstance().projectSize = one.screen;
        openPurchase(here);
        const Rect entry = areaNamed("buy_dazidi");
        tap(Point {entry.x + one.fromFirstEntry.x, entry.y + one.fromFirstEntry.y});
        // A first tap on an entry only selects it, so a menu that is still open means the entry
        // was hit.
        EXPECT_EQ(ui.menuOpen(), one.staysOpen) << one.name;
    }
}

TEST_F(TileMenus, HintsExplainThePurchaseUntilTheFirstOne) {
    openPurchase(here);
    EXPECT_TRUE(shows("hint_choose"));
    tap("buy_fire");
    EXPECT_TRUE(shows("hint_confirm") && !shows("hint_choose"));
    tap("buy_fire");

    // Neither a restart nor a reset brings the hints back once a purchase was made.
    battle.restart();
    ui.reset();
    openPurchase(here);
    tap("buy_fire");
    EXPECT_FALSE(shows("hint_confirm") || shows("hint_choose"));
}

TEST_F(TileMenus, OnlyOneOpensAndALockedOneDoesNot) {
    battle.placeTower(School::Fire, here);
    ui.purchaseMenuLockedClosed = ui.upgradeMenuLockedClosed = true;
    openPurchase(there);
    EXPECT_FALSE(ui.menuOpen());
    openUpgrade(here);
    EXPECT_FALSE(ui.menuOpen());

    // The move menu opens although both locks are set, since they are for the other two.
    ui.showMoveMenu(corner(there), *battle.towerAt(here));
    ui.purchaseMenuLockedClosed = false;
    // Called directly, because openPurchase would close the move menu first. With the lock off,
    // only the open menu can be what prevents this one.
    ui.showPurchaseMenu(corner(there));
    EXPECT_TRUE(shows("moveMenu") && !shows("purchaseMenu"));
}

TEST_F(TileMenus, UpgradingWaitsForTheBuildAndSwitchingEntriesDoesNothing) {
    setSilver(500);
    battle.placeTower(School::Fire, here);
    battle.upgradeTower(here);
    openUpgrade(here);
    // Selecting works during the build, but confirming does not.
    tap("upgrade");
    tap("upgrade");
    EXPECT_TRUE(isCrossedOut("upgrade"));
    // The visual radius is compared with the whole width, without the factor of 2 that the attack
    // radius needs. Level 2 is the one after the level being built.
    EXPECT_DOUBLE_EQ(areaNamed("nextRange").width, fire.getVisualAttackRadius(2, false));

    finishBuild();
    // Choosing the sale drops the selected upgrade. The next tap on the upgrade thus only selects
    // it again, and the level stays at 1 until the one after.
    tap("sell");
    EXPECT_FALSE(shows("nextRange"));
    tap("upgrade");
    EXPECT_EQ(battle.towerAt(here)->level(), 1);
    tap("upgrade");
    EXPECT_EQ(battle.towerAt(here)->level(), 2);
    // Placing the guardian was free, so only the two upgrades were paid.
    EXPECT_EQ(battle.silver(), 500 - fire.getCost(1) - fire.getCost(2));
    EXPECT_FALSE(ui.menuOpen());
}

TEST_F(TileMenus, AGuardianAtItsTopLevelCanOnlyBeSold) {
    battle.placeTower(School::Fire, here);
    // Instant upgrades go on until one is refused, which leaves the guardian at its top level
    // without spending silver.
    while (battle.instantUpgrade(here) == Battle::InstantUpgrade::Applied) {
    }
    setSilver(500);
    openUpgrade(here);
    tap("upgrade");
    tap("upgrade");
    // Two taps would have closed the menu if the upgrade had gone through.
    ASSERT_TRUE(ui.menuOpen());
    tap("sell");
    tap("sell");
    EXPECT_EQ(battle.towerAt(here), nullptr);
    // Half of the first level comes back. The instant upgrades add nothing to it.
    EXPECT_EQ(battle.silver(), 500 + fire.getCost(0) / 2);
}

TEST_F(TileMenus, TheSaleStandsUnderTheTileOrUnderTheUpgradeButNeverOnTheTile) {
    // A distance of 96 means that the tile lies between the two entries, and 64 that both are on
    // the same side. In rows 0 and 1 both stand below the tile, and in rows 10 and 11 both stand
    // above it.
    const struct {
        int row;
        double upgradeY;
        double saleY;
    } cases[] {{0, 75, 139}, {1, 107, 171}, {2, 45, 141}, {6, 173, 269}, {9, 269, 365}, {10, 237, 301}, {11, 269, 333}};
    for (const auto& [row, upgradeY, saleY] : cases) {
        battle.placeTower(School::Fire, tile(3, row));
        openUpgrade(tile(3, row));
        EXPECT_EQ(areaNamed("upgrade").y, upgradeY) << "row " << row;
        EXPECT_EQ(areaNamed("sell").y, saleY) << "row " << row;
    }
}

TEST_F(TileMenus, TapsOnTheGuardianItselfNeitherUpgradeNorSellIt) {
    // These rows cover the three layouts: both entries below, one on each side, and both above.
    // The heights are close to the upper edge, in the middle and close to the lower edge of the
    // tile.
    for (const int row : {0, 6, 11}) {
        battle.placeTower(School::Fire, tile(8, row));
        for (const double y : {1., 16., 31.}) {
            SCOPED_TRACE(toText(row) + ", " + toText(y));
            openUpgrade(tile(8, row));
            tap(Point {tile(8, row).x() + 16., tile(8, row).y() + y});
            // A tap on an entry would have selected it and kept the menu open.
            EXPECT_FALSE(ui.menuOpen());
        }
    }
}

TEST_F(TileMenus, ADragThatEndsOnAnEntryDoesNotConfirmIt) {
    battle.placeTower(School::Fire, here);
    openUpgrade(here);
    tap("sell");
    const Rect sale = areaNamed("sell");
    // The sale is already selected, so a plain tap at the end point would sell. The drag leaves
    // that selection alone, and a single tap completes it afterwards.
    drag({320, 240}, {sale.x + 20, sale.y + 20});
    EXPECT_NE(battle.towerAt(here), nullptr);
    tap("sell");
    EXPECT_EQ(battle.towerAt(here), nullptr);
}

TEST_F(TileMenus, TheHelpButtonAndTheGaugesCalloutCoverNoMenu) {
    ui.showHelpButton();
    ui.activateHelperText(corner(tile(8, 8)));
    battle.start();
    // The callout appears only with a full gauge, so the whole cooldown has to pass first.
    play(battle.map().superCooldown() + 60);
    for (const auto& [cover, column] : {std::pair {"help", 17}, {"hint_gauge", 0}}) {
        const double bottom = areaNamed(cover).bottom();
        for (const int row : {0, 1, 2, 3, 4}) {
            openPurchase(tile(column, row));
            EXPECT_GE(areaNamed("buy_fire").y, bottom) << cover << " in row " << row;
        }
        // Only menus that would meet the cover move down. In the middle of the map one may start
        // higher than the cover's lower edge.
        openPurchase(tile(8, 2));
        EXPECT_LT(areaNamed("buy_fire").y, bottom) << "there is room beside " << cover;
    }
}

TEST_F(TileMenus, AHintStaysOnTheMapAndOffItsMenu) {
    for (int row = 0; row < ProjectSettings::rows(); ++row) {
        SCOPED_TRACE(row);
        openPurchase(tile(17, row));
        const Rect hint = areaNamed("hint_choose");
        EXPECT_GE(hint.y, ProjectSettings::tilesTopY());
        EXPECT_LE(hint.bottom(), ProjectSettings::tilesBottomY());
        EXPECT_TRUE(hint.intersected(areaNamed("buy_fire")).isEmpty());
    }
}

TEST_F(TileMenus, OnAZoomedMapAMenuHasItsUsualSizeAndStaysOnTheScreen) {
    ui.populatePurchaseMenu(std::span(GUARDIAN_SCHOOLS).first(7));
    // The position brings the enlarged tile back into view.
    layer.setScale(3);
    layer.setPosition(-600, -500);
    openPurchase(here);
    const std::string lastEntry = "buy_" + std::string(schoolName(GUARDIAN_SCHOOLS[6]));
    EXPECT_GE(areaNamed("buy_" + std::string(schoolName(GUARDIAN_SCHOOLS[0]))).x, 0);
    EXPECT_LE(areaNamed(lastEntry).right(), 640);
    EXPECT_NEAR(areaNamed(lastEntry).width, 53, 0.01);
    tap("buy_fire");
    // The range belongs to the map and grows with its scale of 3, while the entries keep their 53.
    EXPECT_NEAR(areaNamed("range").width, 3 * 2 * fire.getAttackRadius(0), 0.01);
    tap("buy_fire");
    EXPECT_NE(battle.towerAt(here), nullptr);

    // Zooming would make the entries too large or too small. The range of the pet only gets clearer.
    openUpgrade(here);
    layer.setScale(1);
    update(1);
    EXPECT_FALSE(ui.menuOpen());
    battle.placePet({.school = School::Ice}, tile(14, 9));
    ui.showPetTowerArea(*battle.petTower());
    layer.setScale(2);
    update(1);
    EXPECT_TRUE(ui.menuOpen());
}

TEST_F(TileMenus, AMoveShowsTheRangeAtItsGoalAndCostsHalfOfTheLevels) {
    setSilver(500);
    battle.placeTower(School::Fire, here);
    battle.upgradeTower(here);
    ui.showMoveMenu(corner(there), *battle.towerAt(here));
    update(POP_IN, 0);
    // The second tap has no effect, because the guardian is still being built. The move stays
    // selected, so one tap is enough later.
    tap("move");
    tap("move");
    const Rect range = areaNamed("range");
    // The centre is half a tile, 16, to the right of the goal's corner.
    EXPECT_NEAR(range.x + range.width / 2, there.x() + 16, 1);
    EXPECT_EQ(calls, Calls {});

    finishBuild();
    tap("move");
    // Both levels that the guardian has count here, and the price is half their sum.
    EXPECT_EQ(calls, Calls {"move " + toText((fire.getCost(0) + fire.getCost(1)) / 2)});
    EXPECT_NE(battle.towerAt(there), nullptr);
}

TEST_F(TileMenus, ThePetsRangeSurroundsItsBlockAndClosesOnAnyTap) {
    battle.placePet({.school = School::Ice}, tile(14, 9));
    ui.showPetTowerArea(*battle.petTower());
    const Rect range = areaNamed("range");
    EXPECT_NEAR(range.width, battle.petTower()->visualAttackRadius(), 1);
    // The block covers rows 9 and 10, so its centre is at the upper edge of row 10.
    EXPECT_NEAR(range.y + range.height / 2, tile(14, 10).y(), 1);
    EXPECT_TRUE(tap("range"));
    EXPECT_FALSE(ui.menuOpen());
}

TEST_F(TileMenus, TheGainsOfEveryUpgradeFitOnTheirBarWithoutOverlap) {
    for (const School school : GUARDIAN_SCHOOLS) {
        // The top level is left out, as nothing follows it.
        for (int level = 0; level + 1 < ProjectSettings::maxGuardianLevel(); ++level) {
            SCOPED_TRACE(std::string(schoolName(school)) + ' ' + toText(level));
            const UpgradeStatRow row(*TowerLibrary::getInstance().getTowerDefinition(school), level);
            EXPECT_EQ(row.width(), row.childCount() > 3 ? LARGE_STAT_BAR : SMALL_STAT_BAR);
            // Starts at the second pair, so child 0 is not compared. Neighbours may overlap by up
            // to one unit.
            for (int i = 2; i < row.childCount(); ++i)
                EXPECT_GE(row.childAt(i)->x() + 1, row.childAt(i - 1)->x() + row.childAt(i - 1)->width());
        }
    }
    EXPECT_EQ(UpgradeStatRow::fireRateText(0.5), "+50%");
    EXPECT_EQ(UpgradeStatRow::fireRateText(-0.25), "-25%");
}

} // namespace
