#include "world/MapLibrary.hpp"

#include "base/XmlFields.hpp"
#include "world/EnemyLibrary.hpp"
#include "world/SampleLayout.hpp"

#include <gtest/gtest.h>

#include <map>
#include <string>
#include <vector>

namespace {

using Texts = std::vector<std::string>;

const std::string ONE_WAVE = "<waveList totalWaves='1'><wave start='1'><enemy>a</enemy></wave></waveList>";

std::string mapXml(
    const std::string& key, const std::string& more = ONE_WAVE, const Texts& required = {},
    const std::string& layout = sampleLayout({"s e"})) {
    std::string xml = "<map><mapName>Name of " + key + "</mapName><debugName>" + key + "</debugName><requirementList>";
    for (const std::string& other : required) xml += "<requirement>" + other + "</requirement>";
    return xml + "</requirementList>" + more + "<layout>" + layout + "</layout></map>";
}

class MapLibraryTest : public testing::Test {
protected:
    MapLibraryTest() {
        _enemies.parseXML(
            readXml("<xml><enemy><debugName>a</debugName><challenge>1</challenge></enemy>"
                    "<enemy><debugName>b</debugName><challenge>1</challenge></enemy></xml>"),
            _faults);
    }

    void parseWorld(const std::string& maps) {
        const std::string world = "<world><worldId>W</worldId><tileset>qa</tileset>" + maps + "</world>";
        _library.parseXML(readXml("<xml>" + world + "</xml>"), _enemies, _faults);
    }

    const Map& parseMap(const std::string& more) {
        parseWorld(mapXml("A", more) + mapXml("B") + mapXml("C") + mapXml("D"));
        EXPECT_EQ(_faults.report(), "");
        return *_library.getMap("A");
    }

    XmlFaults _faults {"maps.xml"};
    EnemyLibrary _enemies;
    MapLibrary _library;
};

TEST_F(MapLibraryTest, AGroupLastsUntilTheNextAndHasItsOwnPauseOrTheMaps) {
    const Map& map = parseMap(R"(<waveTime>6</waveTime> <superCooldown>20</superCooldown>
        <waveList totalWaves="6">
            <wave start="1" waveTime="4.5"><enemy>b</enemy></wave>
            <wave start="3" waveTime="9"><enemy>b</enemy></wave>
            <wave start="3" waveTime=""><enemy> a </enemy><enemy>b</enemy></wave>
            <wave start="6" waveTime="0"><enemy>a</enemy></wave>
        </waveList>)");
    Texts waves;
    for (const EnemyWave& wave : map.waveList()) {
        waves.push_back(std::to_string(wave.waveTime));
        for (const EnemyWave::Entry& entry : wave.pool) waves.back() += entry.enemy->debugName;
    }
    EXPECT_EQ(waves, (Texts {"4b", "4b", "6ab", "6ab", "6ab", "0a"}));
    EXPECT_EQ(map.enemyList(), (std::vector {_enemies.find("b"), _enemies.find("a")}));
    EXPECT_EQ(map.superCooldown(), 600);
    EXPECT_EQ(map.tileset(), "qa");
    EXPECT_TRUE(map.hasTutorial());
    EXPECT_FALSE(_library.getMap("B")->hasTutorial());
}

TEST_F(MapLibraryTest, AWaveDrawsEachEntryEquallyOftenWithItsBranchAndDoor) {
    const Map& map = parseMap(R"(<waveList totalWaves="1">
        <wave start="1"><enemy>a</enemy><enemy>a</enemy><enemy path="2" start="3">b</enemy></wave></waveList>)");
    Random random(1);
    std::map<std::string, int> drawn;
    for (int draw = 0; draw < 3000; ++draw) {
        const EnemyWave::Entry& entry = map.waveList()[0].randomEnemy(random);
        ++drawn[entry.enemy->debugName + std::to_string(entry.path) + std::to_string(entry.start)];
    }
    EXPECT_NEAR(drawn["a00"], 2000, 100);
    EXPECT_EQ(drawn["b23"], 3000 - drawn["a00"]);
}

TEST_F(MapLibraryTest, AFixedPathMustNotKeepAMonsterInACircle) {
    // Behind door 1, branch 2 leads back to the crossroad. Door 2 has a straight road.
    const std::string layout = sampleLayout({"s1 r c r1 e l s2", "x u l2"});
    const std::pair<std::string, bool> cases[] {
        {"path='2'", true},  {"path='2' start='1'", true}, {"path='2' start='2'", false},
        {"path='1'", false}, {"path='3'", false},          {"", false},
    };
    for (const auto& [attributes, circles] : cases) {
        _faults = XmlFaults("maps.xml");
        const std::string waves =
            "<waveList totalWaves='2'><wave start='1'><enemy " + attributes + ">a</enemy></wave></waveList>";
        parseWorld(mapXml("A", waves, {}, layout) + mapXml("B") + mapXml("C") + mapXml("D"));
        EXPECT_EQ(_faults.report(), circles ? "maps.xml:1: path 2 circles for ever" : "") << attributes;
    }
}

TEST_F(MapLibraryTest, AMapIsUnlockedOnceByTheLastOfItsRequirements) {
    parseWorld(
        mapXml("A") + mapXml("B", ONE_WAVE, {"A"}) + mapXml("C", ONE_WAVE, {"A"}) + mapXml("D", ONE_WAVE, {"B", "C"}));
    EXPECT_EQ(_library.findMapsUnlocked("A", {}), (Texts {"Name of C", "Name of B"}));
    EXPECT_EQ(_library.findMapsUnlocked("A", Texts {"A"}), Texts {});
    EXPECT_EQ(_library.findMapsUnlocked("C", Texts {"A"}), Texts {});
    EXPECT_EQ(_library.findMapsUnlocked("B", Texts {"A", "C"}), Texts {"Name of D"});
}

TEST_F(MapLibraryTest, WhatIsUnknownIsNullOrTheFirstIndex) {
    parseMap(ONE_WAVE);
    EXPECT_EQ(_library.getMapCounterByMapDebugName("C"), 2);
    EXPECT_EQ(_library.getMapCounterByMapName("Name of D"), 3);
    EXPECT_EQ(_library.getMapCounterByMapDebugName("Z"), 0);
    EXPECT_EQ(_library.getMap("Z"), nullptr);
    EXPECT_EQ(_library.getWorld("Z"), nullptr);
    _library.currentMapSelection = 4;
    EXPECT_EQ(_library.currentMap(), nullptr);
}

TEST_F(MapLibraryTest, AWorldNeedsFourMapsWithWavesAndKeysOfTheirOwn) {
    parseWorld(mapXml("A") + mapXml("B", "") + mapXml("A"));
    EXPECT_EQ(
        _faults.all(),
        (Texts {
            "maps.xml:1: world has 3 maps in place of 4", "maps.xml:13: map has no waves",
            "maps.xml:25: debugName \"A\" is used twice"}));
}

} // namespace
