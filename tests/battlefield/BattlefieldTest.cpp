/*
 * Plays battles on a straight road and checks what the field shows and which sounds it asks for.
 * begin() builds a fresh battle and a field on top of it, and play() steps the battle first and
 * the field after it, so that the picture follows the fight. Tests then search the visible objects
 * and read the sounds that the fixture gathers. The waves point at the monster member, so a test
 * can change it before the monsters appear.
 */
#include "battlefield/Battlefield.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "battle/Battle.hpp"
#include "battlefield/FieldFixture.hpp"
#include "battlefield/effects/Effect.hpp"
#include "battlefield/effects/FoodShield.hpp"
#include "battlefield/effects/InstantDeath.hpp"
#include "battlefield/effects/MoneyIncreaseIcon.hpp"
#include "battlefield/figures/MonsterView.hpp"
#include "battlefield/figures/PetView.hpp"
#include "battlefield/shots/ShotView.hpp"
#include "world/Definitions.hpp"

#include <functional>

namespace {

/// A straight road along row 5, with scenery above it in column 6.
MapDefinition straightRoad(const EnemyDefinition& monster) {
    std::string layout;
    for (int row = 0; row < 12; ++row) {
        if (row == 4)
            layout += "x,x,x,x,x,x,1,x,x,x,x,x,x,x,x,x,x,x\n";
        else if (row == 5)
            layout += "s,r,r,r,r,r,r,r,r,r,r,r,r,r,r,r,r,e\n";
        else
            layout += "x,x,x,x,x,x,x,x,x,x,x,x,x,x,x,x,x,x\n";
    }
    const EnemyWave wave {.pool = {{.enemy = &monster}}};
    return {
        .tileset = "qa",
        .startEnemyChallenge = 8,
        .endEnemyChallenge = 8,
        .startingSilver = 900,
        .towerList = {School::Fire},
        .waveList = {wave, wave, wave},
        .layout = layout};
}

struct BattlefieldTest : FieldFixture {
    BattlefieldTest() {
        loadDefinitions();
        begin();
    }

    // Also called in the middle of a test to start over. The field goes first because it was built
    // on the old battle. Seeding with 1 again makes fights repeatable, and clearing the sounds
    // keeps those of the last fight out of the counts.
    void begin() {
        field.reset();
        sounds.clear();
        random = Random(1);
        battle = std::make_shared<Battle>(map, random);
        field = std::make_shared<Battlefield>(battle, listener());
    }

    const AbstractMapTile& tile(int column, int row) const { return *map.getGridSpot(column, row); }

    void play(int frames) {
        for (int i = 0; i < frames; ++i) {
            battle->update(1);
            field->update(1);
        }
    }

    // Asks before the first frame, so nothing is played if the condition holds already. The limit
    // of 3000 frames keeps a condition that never comes true from hanging the test.
    bool playUntil(const std::function<bool()>& isSo) {
        for (int i = 0; i < 3000 && !isSo(); ++i) play(1);
        return isSo();
    }

    int count(std::string_view name) const { return static_cast<int>(shown(*field, name).size()); }
    // Finds the rearmost visible effect of the kind, or null. A hidden effect counts as absent,
    // which the test of the pause relies on.
    const Effect* effect(EffectKind kind) const {
        const auto effects = shown<Effect>(*field);
        const auto found = std::ranges::find(effects, kind, &Effect::kind);
        return found == effects.end() ? nullptr : *found;
    }
    Picture picture(double density = 1) const {
        return draw(*field, {.density = density, .canvasWidth = 640, .canvasHeight = 480});
    }

    // Stands before the map, because members are built in this order and the waves of the map take
    // its address.
    EnemyDefinition monster {.tileset = "skeleton", .speed = 20, .health = 200, .reward = 7, .challenge = 1};
    Map map {straightRoad(monster)};
    Random random {1};
    std::shared_ptr<Battle> battle;
    std::shared_ptr<Battlefield> field;
};

} // namespace

TEST_F(BattlefieldTest, EachSchoolIsSeenAndHeardInItsOwnWay) {
    // An empty text or nullopt means that the school is not tested for it, not that it must be
    // absent.
    const struct {
        School school;
        std::string_view sound;
        std::optional<EffectKind> effect;
        std::string_view mark;
    } cases[] {
        {School::Fire, "fireBlast", EffectKind::FireSplash, "flame"},
        {School::Ice, "iceBlast", EffectKind::IceSplash, "ice"},
        {School::Balance, "balanceBlast", EffectKind::BalanceSplash, ""},
        {School::Death, "fireBlast", EffectKind::DeathSplash, ""},
        {School::Sun, "sunTower", EffectKind::SunSplash, "crater"},
        {School::Myth, "enemyHit", EffectKind::ShotGlow, ""},
        {School::Storm, "streamShoot", std::nullopt, ""},
        {School::Star, "starTower_2", std::nullopt, ""},
        {School::Dazidi, "dazidiTower", std::nullopt, "sparks"},
        {School::Moon, "", EffectKind::MoonMark, ""},
        {School::Life, "", EffectKind::LifeSparkle, ""},
    };
    monster.speed = 10;
    for (const auto& one : cases) {
        SCOPED_TRACE(schoolName(one.school));
        begin();
        battle->placeTower(one.school, tile(2, 4));
        battle->start();
        const bool attacks = battle->towers()[0]->definition().attacks();
        // The waits follow one another in the same fight. A sound heard during an earlier wait
        // passes at once, while an effect or a mark has to be visible when its turn comes.
        EXPECT_TRUE(!attacks || playUntil([&] { return !shown<ShotView>(*field).empty(); }));
        EXPECT_TRUE(!one.effect || playUntil([&] { return effect(*one.effect) != nullptr; }));
        EXPECT_TRUE(one.sound.empty() || playUntil([&] { return timesHeard(one.sound) > 0; }));
        EXPECT_TRUE(one.mark.empty() || playUntil([&] { return count(one.mark) > 0; }));
    }
}

TEST_F(BattlefieldTest, ASunShotBurstsOnItsTargetAndShakesTheScreen) {
    double strength = 0;
    const Listening shakes = field->on(ShakeEvent::SHAKE, [&](ShakeEvent& event) { strength = event.strength; });
    battle->placeTower(School::Sun, tile(3, 4));
    battle->start();
    ASSERT_TRUE(playUntil([&] { return strength > 0; }));

    EXPECT_EQ(strength, 1);
    // The wait ends in the frame of the shake, so the splash is there to be found and the monster
    // has barely moved from where it was hit.
    const Effect& splash = *effect(EffectKind::SunSplash);
    const double diameter = splash.baseWidth() * splash.scaleX();
    EXPECT_NEAR(diameter, 2 * battle->towers()[0]->definition().getSplashRadius(0), 1);
    // 16 leads to the middle of a 32-pixel tile. The tolerance is wider along the road because the
    // monster walks that way.
    EXPECT_NEAR(splash.x() + diameter / 2, battle->enemies()[0]->x() + 16, 3);
    EXPECT_NEAR(splash.y() + diameter / 2, tile(0, 5).y() + 16, 1);
}

TEST_F(BattlefieldTest, AStarBeamAtItsTopLevelShakesEveryNinthFrame) {
    monster.speed = 1;
    monster.health = 1'000'000;
    int shakes = 0;
    const Listening listening = field->on(ShakeEvent::SHAKE, [&] { ++shakes; });
    battle->placeTower(School::Star, tile(1, 4));
    battle->start();
    ASSERT_TRUE(playUntil([&] { return timesHeard("starTower_4") > 0; }));
    EXPECT_EQ(shakes, 1);
    EXPECT_EQ(sounds, (std::vector<std::string> {"starTower_1", "starTower_2", "starTower_3", "starTower_4"}));

    // The first shake came with the top level, and 18 frames bring two more, after 9 and after 18.
    play(18);
    EXPECT_EQ(shakes, 3);
    // 20 paused steps would be enough for two more shakes if the count went on.
    for (int i = 0; i < 20; ++i) field->updatePaused(1);
    EXPECT_EQ(shakes, 3);
}

TEST_F(BattlefieldTest, ManyStormGuardiansAreHeardAtMostOnceInSixFrames) {
    monster.health = 1'000'000;
    for (int column = 0; column < 18; ++column) {
        battle->placeTower(School::Storm, tile(column, 4));
        battle->placeTower(School::Storm, tile(column, 6));
    }
    battle->start();
    int closest = 1000;
    // The far-off start of last makes the first gap at least 1000, so it never becomes the
    // closest.
    for (int frame = 0, last = -1000; frame < 400; ++frame) {
        sounds.clear();
        play(1);
        const int heard = timesHeard("streamShoot");
        ASSERT_LE(heard, 1);
        if (heard == 0) continue;
        closest = std::min(closest, frame - last);
        last = frame;
    }
    // Exactly 6 shows both that the limit holds and that there are enough guardians to reach it.
    EXPECT_EQ(closest, 6);
}

TEST_F(BattlefieldTest, TheSameSoundStartsAtMostOnceInAStep) {
    monster.health = 500;
    for (const School school : {School::Myth, School::Star, School::Moon}) {
        SCOPED_TRACE(schoolName(school));
        begin();
        for (int column = 0; column < 18; ++column) battle->placeTower(school, tile(column, 4));
        battle->start();
        for (int frame = 0; frame < 600; ++frame) {
            // The bomb kills several monsters in one step, and a moon guardian chimes for each.
            if (battle->enemies().size() > 5) battle->fireBomb(100);
            // Cleared after the bomb, so the check covers what play(1) brings.
            sounds.clear();
            play(1);
            std::ranges::sort(sounds);
            ASSERT_EQ(std::ranges::adjacent_find(sounds), sounds.end());
        }
    }
}

TEST_F(BattlefieldTest, AKillLeavesAPuffAndItsSilverAndAnInstantKillAGhost) {
    battle->placeTower(School::Death, tile(2, 4));
    for (int i = 0; i < 4; ++i) battle->instantUpgrade(tile(2, 4));
    battle->start();
    ASSERT_TRUE(playUntil([&] { return timesHeard("instantKill") > 0; }));

    EXPECT_FALSE(shown<InstantDeath>(*field).empty());
    EXPECT_TRUE(effect(EffectKind::MonsterDeath));
    EXPECT_EQ(shown<MoneyIncreaseIcon>(*field).at(0)->amount(), 7);
    EXPECT_EQ(count("monster"), std::ssize(battle->enemies()));
}

TEST_F(BattlefieldTest, AKillByABalanceGuardianAddsAWiderSplash) {
    monster.health = 1;
    begin();
    battle->placeTower(School::Balance, tile(2, 4));
    battle->start();
    ASSERT_TRUE(playUntil([&] { return effect(EffectKind::BalanceSplash); }));

    std::vector<double> widths;
    // One splash belongs to the shot and one to the kill. Dividing the largest width by the
    // smallest needs no order between them.
    for (const Effect* each : shown<Effect>(*field))
        if (each->kind() == EffectKind::BalanceSplash) widths.push_back(each->width());
    ASSERT_EQ(widths.size(), 2U);
    EXPECT_NEAR(std::ranges::max(widths) / std::ranges::min(widths), 1.25, 0.05);
}

TEST_F(BattlefieldTest, TheBowlAndTheBadgeFollowTheBattle) {
    battle->start();
    // No guardian stands here, so the monsters of the first wave reach the bowl. Its challenge of
    // 8 is filled by monsters of challenge 1, which fits the eight bites.
    ASSERT_TRUE(playUntil([&] { return battle->waveBadge() == 2; }));
    EXPECT_EQ(shown<WaveCounter>(*field).at(0)->wave(), 2);
    EXPECT_EQ(shown<FoodBowl>(*field).at(0)->food(), 2);
    EXPECT_EQ(timesHeard("chompFood"), 8);
}

TEST_F(BattlefieldTest, AGuardianHidesSceneryIsBuiltUnderACircleAndKeepsItsRow) {
    battle->buyTower(School::Fire, tile(6, 4));
    battle->buyTower(School::Ice, tile(9, 6));
    play(1);
    EXPECT_EQ(count("scenery"), 0);
    const auto guardians = shown<TowerView>(*field);
    ASSERT_EQ(guardians.size(), 2U);
    const SharedSheet firstLevel = guardians[0]->figure().sheet();

    ASSERT_TRUE(battle->moveTower(tile(6, 4), tile(9, 7)));
    ASSERT_TRUE(battle->upgradeTower(tile(9, 7)));
    play(1);
    // Views are listed from the back to the front, so the one moved from row 4 to row 7 now comes
    // after the one in row 6. Comparing pointers also shows that the same views were kept.
    EXPECT_EQ(shown<TowerView>(*field), (std::vector {guardians[1], guardians[0]}));
    EXPECT_EQ(count("castingCircle"), 1);
    EXPECT_NE(guardians[0]->figure().sheet(), firstLevel);

    battle->start();
    EXPECT_TRUE(playUntil([&] { return count("castingCircle") == 0; }));
    battle->sellTower(tile(9, 7));
    play(1);
    EXPECT_EQ(count("guardian"), 1);
    // The scenery stays away although the guardian that hid it has moved off and been sold.
    EXPECT_EQ(count("scenery"), 0);
}

TEST_F(BattlefieldTest, APauseHidesEffectsButPlaysThoseOfAnInstantUpgrade) {
    battle->placeTower(School::Fire, tile(2, 4));
    battle->start();
    ASSERT_TRUE(playUntil([&] { return effect(EffectKind::FireSplash) != nullptr; }));
    const Sprite& body = shown<MonsterView>(*field).at(0)->body();
    const int pose = body.index();

    // Four upgrades reach the top level and the fifth is refused, which explains both the MaxLevel
    // effect and the single locationDeny.
    for (int i = 0; i < 5; ++i) battle->instantUpgrade(tile(2, 4));
    field->updatePaused(1);
    EXPECT_FALSE(effect(EffectKind::FireSplash));
    EXPECT_TRUE(effect(EffectKind::InstantUpgrade));
    EXPECT_TRUE(effect(EffectKind::MaxLevel));
    EXPECT_EQ(timesHeard("locationDeny"), 1);
    EXPECT_NE(body.index(), pose);

    for (int i = 0; i < 60; ++i) field->updatePaused(1);
    EXPECT_FALSE(effect(EffectKind::InstantUpgrade));
    // The splash returns after 61 paused steps, so the pause hid it without running it down.
    play(1);
    EXPECT_TRUE(effect(EffectKind::FireSplash));
}

TEST_F(BattlefieldTest, AShieldThatIsRaisedDuringAPauseIsSeenAndHeardAtOnce) {
    battle->start();
    play(1);
    battle->raiseShield();
    // Only the field is stepped here, so it has to show the shield without an update of the
    // battle.
    field->updatePaused(1);
    EXPECT_EQ(timesHeard("shieldActivates"), 1);

    const FoodShield& shield = *shown<FoodShield>(*field).at(0);
    const Sprite& cover = *shown<Sprite>(shield).at(0);
    for (int i = 0; i < 20; ++i) field->updatePaused(1);
    EXPECT_EQ(cover.index(), cover.sheet()->frameCount() - 1);
    play(1);
    EXPECT_EQ(timesHeard("shieldActivates"), 1);
}

TEST_F(BattlefieldTest, TheHealthBarOfATallMonsterStaysBelowTheTopBar) {
    monster.scale = 8;
    begin();
    battle->start();
    ASSERT_TRUE(playUntil([&] { return count("monster") > 0; }));
    const MonsterView& giant = *shown<MonsterView>(*field).at(0);
    // Makes sure that the head really is above the canvas. Otherwise the bar could be low enough
    // by itself and the test would prove nothing.
    ASSERT_LT(giant.y() + giant.body().y(), 0);
    EXPECT_EQ(giant.y() + shown<EnemyHealthBar>(giant).at(0)->y(), ProjectSettings::tilesTopY());
}

TEST_F(BattlefieldTest, AfterARestartNothingOfTheFightIsLeft) {
    const auto sprites = [&] { return shown<Sprite>(*field).size(); };
    const std::size_t atFirst = sprites();
    battle->placePet({.upgrade = PetUpgrade::Mega}, tile(14, 7));
    // The row of guardians also covers the scenery in column 6, which has to come back after the
    // restart.
    int column = 1;
    for (const School school : GUARDIAN_SCHOOLS) battle->placeTower(school, tile(column++, 4));
    battle->start();
    ASSERT_TRUE(playUntil([&] { return count("crater") > 0; }));
    battle->raiseShield();
    play(2);
    EXPECT_EQ(count("halo"), 1);

    battle->restart();
    // Counted straight after restart(), with no step in between, so the field must clean up
    // without waiting for its next update.
    EXPECT_EQ(sprites(), atFirst);
    EXPECT_EQ(count("scenery"), 1);
    // One more step gives a late sound the chance to show up: a shield that falls by a restart
    // must stay silent.
    play(1);
    EXPECT_EQ(timesHeard("shieldDeactivates"), 0);
}

TEST_F(BattlefieldTest, AfterAResizeItLooksAsIfTheWindowHadAlwaysHadThatSize) {
    ProjectSettings& settings = ProjectSettings::getInstance();
    // Both fights start from the same seed, so they are at the same point when the first silver
    // appears and differ only in the scale they began with. Art is drawn ahead at that scale, so a
    // sheet left over after the switch to 2 would spoil the match.
    const auto fightFrom = [&](double firstScale) {
        settings.setProjectScale(firstScale);
        begin();
        field->drawAhead();
        battle->placeTower(School::Sun, tile(3, 4));
        battle->placeTower(School::Myth, tile(2, 6));
        battle->start();
        playUntil([&] { return !shown<MoneyIncreaseIcon>(*field).empty(); });
        settings.setProjectScale(2);
        play(1);
        return picture(2);
    };
    const Picture resized = fightFrom(1);
    EXPECT_TRUE(resized->samePixels(*fightFrom(2)));
}

TEST_F(BattlefieldTest, ArtIsDrawnBeforeItIsNeeded) {
    field->setPetArt(artLibrary().getDefaultPet("wolverine"));
    EXPECT_GT(field->undrawnCount(), 0);
    field->drawAhead();
    battle->buyTower(School::Fire, tile(2, 4));
    battle->start();
    for (int i = 0; i < 300; ++i) {
        play(1);
        for (const Sprite* sprite : shown<Sprite>(*field))
            ASSERT_TRUE(sprite->sheet()->isDrawn() || sprite->parent()->name() == "wavesLeft");
    }

    // Each level asks for the next one, which is drawn a frame later.
    for (int level = 1; level < 5; ++level) {
        battle->instantUpgrade(tile(2, 4));
        EXPECT_EQ(field->undrawnCount(), 0);
        play(1);
        EXPECT_TRUE(shown<TowerView>(*field).at(0)->figure().sheet()->isDrawn());
    }
}

TEST_F(BattlefieldTest, ThePreviewOfAPetShowsAllOfIt) {
    const auto art = artLibrary().getDefaultPet("greenDragon");
    const Picture preview = drawPetPreview(art, School::Fire, 0);
    EXPECT_EQ(preview->width(), 64);
    EXPECT_EQ(preview->height(), art->height() + 24);
    // Cropping leaves the part that is filled, which would be lower if the figure were cut off.
    EXPECT_GT(preview->cropped()->height(), 80);
    EXPECT_FALSE(preview->samePixels(*drawPetPreview(art, School::Fire, 3)));
}
