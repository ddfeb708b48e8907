#include "world/Definitions.hpp"

#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "base/TemporaryFolder.hpp"
#include "settings/ProjectSettings.hpp"
#include "world/EnemyLibrary.hpp"
#include "world/MapLibrary.hpp"
#include "world/TowerLibrary.hpp"

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

namespace {

TEST(Definitions, WhatShipsHasNoFaultAndEveryMapCanBeReached) {
    testing::internal::CaptureStderr();
    loadDefinitions();
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "");

    const MapLibrary& library = MapLibrary::getInstance();
    std::vector<std::string> completed;
    for (int index = 0; index < library.mapCount(); ++index) {
        const Map& map = *library.mapAt(index);
        EXPECT_TRUE(map.checkLockStatus(completed)) << map.debugName();
        EXPECT_EQ(library.getMapByName(map.mapName()), &map) << "Unlocked maps are found by their names.";
        completed.push_back(map.debugName());
    }
    EXPECT_EQ(library.mapAt(0)->enemyList().front(), EnemyLibrary::getInstance().find("Mob-Skeleton-01"));
}

TEST(Definitions, WhatShipsKeepsTheRulesThatReadingDoesNotCheck) {
    loadDefinitions();
    const std::vector<School> basic {School::Balance, School::Death, School::Fire, School::Ice,
                                     School::Life,    School::Myth,  School::Storm};
    for (const School school : basic) {
        EXPECT_EQ(
            TowerLibrary::getInstance().getTowerDefinition(school)->numberOfBuildLevels(),
            ProjectSettings::maxPetGuardianLevel())
            << "A pet may be of " << schoolName(school);
    }
    const std::vector<World>& worlds = MapLibrary::getInstance().worlds();
    for (const World& world : worlds) {
        const auto isBoughtWithIt = [&](const World& other) {
            return world.worldId.find(other.worldId) != std::string::npos;
        };
        EXPECT_EQ(std::ranges::count_if(worlds, isBoughtWithIt), 1) << world.worldId;
        for (const Map* map : world.maps) {
            for (const School school : map->towerList())
                EXPECT_EQ(std::ranges::count(basic, school), 1) << map->debugName();
        }
    }
}

/// A copy of the shipped files, to be spoilt.
class SpoiltDefinitions : public testing::Test {
protected:
    SpoiltDefinitions() {
        for (const std::string name : {"maps.xml", "enemies.xml", "towers.xml"}) {
            Files::write(_folder.path() / name, Files::read(Files::resource("data/" + name)).value());
        }
    }

    /// Replaces the first such text, and returns its place as a fault begins: "maps.xml:12: ".
    std::string spoil(const std::string& name, const std::string& what, const std::string& with) {
        std::string text = Files::read(_folder.path() / name).value();
        const std::size_t at = text.find(what);
        Files::write(_folder.path() / name, text.replace(at, what.size(), with));
        return name + ":" + std::to_string(split(text.substr(0, at), "\n").size()) + ": ";
    }

    std::vector<std::string> faults() {
        try {
            loadDefinitions(_files);
        } catch (const DefinitionError& error) {
            return split(error.what(), "\n");
        }
        return {};
    }

    TemporaryFolder _folder;
    DefinitionFiles _files {_folder.path() / "maps.xml", _folder.path() / "enemies.xml", _folder.path() / "towers.xml"};
};

TEST_F(SpoiltDefinitions, AllFaultsAreNamedAtOnceWithFileAndLine) {
    spoil("enemies.xml", "<xml>", "<xml><enemy><debugName>Mob-Free</debugName></enemy>");
    const std::vector<std::string> expected {
        spoil("maps.xml", "<tower>myth", "<tower>mist") + "no school is called \"mist\"",
        spoil("maps.xml", "Mob-Skeleton-01", "Mob-Nobody") + "no monster is called \"Mob-Nobody\"",
        spoil("maps.xml", "Mob-CatBandit-01", "Mob-Free") + "Mob-Free cannot fill a wave: its challenge is not above 0",
        spoil("maps.xml", "</waveList>", "<wave start='7'/></waveList>") + "wave has no enemy",
        spoil("maps.xml", "x, s, r", "x, s, ?") + "\"?\" at column 2, row 4 is no tile",
        spoil("maps.xml", "<requirement>MAP-QA-001", "<requirement>MAP-XX") + "no map is called \"MAP-XX\"",
        spoil("enemies.xml", "<health>40", "<health>-5") + "health cannot be \"-5\"",
        spoil("enemies.xml", "<school>fire", "<school>Fire") + "no school is called \"Fire\"",
        spoil("towers.xml", "<attackType>first", "<attackType>near") + "attackType cannot be \"near\"",
        spoil("towers.xml", "<cooldown>3", "<cooldown>soon") + "cooldown cannot be \"soon\"",
    };
    EXPECT_EQ(faults(), expected);
    EXPECT_FALSE(MapLibrary::getInstance().loaded());
    EXPECT_FALSE(EnemyLibrary::getInstance().loaded());
    EXPECT_FALSE(TowerLibrary::getInstance().loaded());
}

TEST_F(SpoiltDefinitions, AMisspeltFieldIsNotTakenForAnAbsentOne) {
    const std::vector<std::string> expected {
        spoil("maps.xml", "<purchaseable>false</purchaseable>", "<purchasable>true</purchasable>")
            + "world cannot have a <purchasable>",
        spoil("maps.xml", "<goldScore>5050</goldScore>", "<goldscore>5050</goldscore>")
            + "map cannot have a <goldscore>",
        spoil("maps.xml", "<wave start=\"1\">", "<wave Start=\"1\">") + "wave cannot have an attribute \"Start\"",
        spoil("enemies.xml", "<speed>15</speed>", "<Speed>15</Speed>") + "enemy cannot have a <Speed>",
        spoil("towers.xml", "<cost>20</cost>", "<price>20</price>") + "buildLevel cannot have a <price>",
    };
    EXPECT_EQ(faults(), expected);
}

TEST_F(SpoiltDefinitions, EverySchoolMustBeThere) {
    spoil("towers.xml", "<name>moon", "<name>comet");
    const std::vector<std::string> found = faults();
    ASSERT_EQ(found.size(), 2U);
    EXPECT_TRUE(found[0].ends_with("unknown tower type: comet")) << found[0];
    EXPECT_TRUE(found[1].ends_with("moon needs a tower with 5 build levels")) << found[1];
}

TEST_F(SpoiltDefinitions, FilesThatCannotBeReadAreNamedWithoutWhatFollowsFromThem) {
    Files::remove(_files.enemies);
    const std::string place = spoil("towers.xml", "</name>", "</nom>");
    const std::vector<std::string> found = faults();
    ASSERT_EQ(found.size(), 2U);
    EXPECT_TRUE(found[0].ends_with("enemies.xml: the file cannot be read")) << found[0];
    EXPECT_TRUE(found[1].starts_with(place)) << found[1];
}

} // namespace
