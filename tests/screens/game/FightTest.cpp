#include "base/Numbers.hpp"
#include "battlefield/FieldFixture.hpp"
#include "battlefield/figures/MonsterView.hpp"
#include "battlefield/figures/TowerView.hpp"
#include "battlefield/map/FoodBowl.hpp"
#include "battlefield/shots/CraterView.hpp"
#include "battlefield/shots/ShotView.hpp"
#include "drawing/FrameDisplay.hpp"
#include "hud/GameUI.hpp"
#include "screens/game/OpenMap.hpp"

#include <cmath>
#include <typeinfo>

namespace {

constexpr double FULL_BAR = 26;

/// A fight on the second map. Each `compare` function holds what the screen shows against the battle.
struct Fight : OpenMap {
    Fight() {
        startWaves();
        battle().addSilver(500);
        const AbstractMapTile* tiles[] {at(3, 4), at(3, 6), at(2, 4), at(2, 6)};
        int next = 0;
        for (const School school : {School::Sun, School::Fire, School::Storm, School::Star})
            EXPECT_TRUE(battle().buyTower(school, *tiles[next++]));
    }

    static const AbstractMapTile* at(int column, int row) { return battle().map().getGridSpot(column, row); }

    template <class View> static std::vector<const View*> views() { return shown<View>(current<Game>().zoomLayer()); }

    /// What the object covers on the map, also while the screen shakes.
    static Rect areaOnMap(const DisplayObject& object) {
        const Rect area = object.matrixToStage().boxOf(object.ownBounds());
        const Point corner = current<Game>().zoomLayer().toLocal({area.x, area.y});
        return {corner.x, corner.y, area.width, area.height};
    }

    static bool isNear(Point a, Point b, double distance) { return std::hypot(a.x - b.x, a.y - b.y) <= distance; }

    /// Expects as many views as there are things, and for each thing a view that fits it.
    template <class View, class Things, class Fits> void compareAll(const Things& things, Fits fits) {
        const auto seen = views<View>();
        ASSERT_EQ(std::size(seen), std::size(things));
        for (const auto& thing : things)
            ASSERT_TRUE(std::ranges::any_of(seen, [&](const View* view) { return fits(*thing, *view); }))
                << "of " << seen.size() << " " << typeid(View).name();
    }

    void compareMonsters() {
        compareAll<MonsterView>(battle().enemies(), [](const Enemy& enemy, const MonsterView& view) {
            const Rect body = areaOnMap(view.body());
            const double health = std::max(1. * enemy.health() / enemy.definition().health, 0.);
            const double bar = shown<EnemyHealthBar>(view).at(0)->barWidth() / FULL_BAR;
            return isNear({body.x + body.width / 2, body.bottom()}, {enemy.x() + 16., enemy.y() + 19.}, 2)
                && std::abs(bar - health) < 0.01;
        });
    }

    void compareGuardians() {
        compareAll<TowerView>(battle().towers(), [](const Tower& tower, const TowerView& view) {
            const double width = tower.isPetTower() ? 64 : 32;
            const Rect figure = areaOnMap(view.figure());
            return isNear({figure.x + figure.width / 2, figure.bottom()}, {tower.x() + width / 2, tower.y() + 32.}, 9);
        });
    }

    /// A homing shot is where the battle has it, and a beam begins at its guardian.
    void compareShots() {
        compareAll<ShotView>(battle().shots(), [](const AbstractProjectile& shot, const ShotView& view) {
            const Rect area = areaOnMap(view);
            const Point start {shot.position().x + 16., shot.position().y + 8.};
            return Rect {area.x - 8, area.y - 8, area.width + 16, area.height + 16}.contains(start);
        });
    }

    void compareCraters() {
        std::vector<const SunCrater*> craters;
        for (const SunCrater& crater : battle().craters()) craters.push_back(&crater);
        compareAll<CraterView>(craters, [](const SunCrater& crater, const CraterView& view) {
            const Rect area = areaOnMap(view);
            const double half = crater.size / 2.;
            return isNear(
                {area.x + area.width / 2, area.y + area.height / 2},
                {crater.position.x + half, crater.position.y + half}, half / 2);
        });
    }

    void compareBowl() {
        const Sprite& bowl = *shown<Sprite>(*views<FoodBowl>().at(0)).back();
        const std::string label = "health_" + toText(battle().food());
        const int step = bowl.index() - bowl.sheet()->indexOf(label);
        ASSERT_TRUE(step >= 0 && step < bowl.sheet()->lengthOf(label)) << label;
    }

    void compareDisplay() {
        const auto gauge = shown<Container>(current<Game>().gameUI(), "gauge");
        const FrameDisplay& filling = *shown<FrameDisplay>(*gauge.at(0)).at(0);
        ASSERT_NEAR(filling.frame(), battle().superAttack().charge() * filling.lastFrame(), 1.1);
        ASSERT_TRUE(says(toText(battle().silver()), "silver"));
        ASSERT_TRUE(says(toText(battle().waveBadge()), "wavesLeft"));
    }

    void compareMenu(const Tower& guardian) {
        tapAt({guardian.x() + 16., guardian.y() + 16.});
        settle();
        ASSERT_GT(guardian.saleValue(), 0);
        ASSERT_TRUE(says(toText(guardian.saleValue()), "sell"));
        ASSERT_TRUE(says(toText(guardian.upgradeCost()), "upgrade"));
    }

    void compareEverything() {
        compareMonsters();
        compareGuardians();
        compareShots();
        compareCraters();
        compareBowl();
        compareDisplay();
    }

    /// Whether there has been something to compare: a fight in which nothing happens would pass.
    struct Seen {
        bool wound = false;
        bool ball = false;
        bool beam = false;
        bool crater = false;
        bool theft = false;
        bool halfFullGauge = false;
        bool operator==(const Seen&) const = default;
    };
    void note(Seen& seen) {
        for (const Enemy* enemy : battle().enemies()) seen.wound |= enemy->health() < enemy->definition().health;
        for (const AbstractProjectile* shot : battle().shots()) {
            seen.ball |= shot->kind() == ShotKind::Homing;
            seen.beam |= shot->kind() != ShotKind::Homing;
        }
        seen.crater |= !battle().craters().empty();
        seen.theft |= battle().food() < ProjectSettings::playerHealth();
        seen.halfFullGauge |= battle().superAttack().charge() > 0.5;
    }
};

TEST(Fight, TheScreenShowsWhatHappensInTheBattle) {
    Fight fight;
    fight.compareMenu(*fight.battle().towerAt(*fight.at(3, 6)));
    Fight::Seen seen;
    while (!testing::Test::HasFailure()) {
        fight.device.run(100);
        if (fight.battle().isOver()) break;
        fight.compareEverything();
        fight.note(seen);
        // A look now and then is enough.
        for (int step = 0; step < 20; ++step) fight.battle().update(1);
    }
    EXPECT_EQ(seen, (Fight::Seen {true, true, true, true, true, true}));
}

} // namespace
