/*
 * Compares the numbers in ArtMeasures with the clips of the art library, so that code using the
 * numbers agrees with the pictures. The first test walks the art tables and measures attack
 * lengths and widths. The second goes the other way, from the loaded definitions to the tables,
 * and asks whether each tileset or guardian name found there is known.
 */
#include "battle/ArtMeasures.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/animation/FrameRun.hpp"
#include "platform/display/Clip.hpp"
#include "world/Definitions.hpp"
#include "world/MapLibrary.hpp"
#include "world/TowerLibrary.hpp"

#include <gtest/gtest.h>

namespace {

void expectFigure(const Clip& clip, const std::vector<AnimationName>& animations, ArtMeasures::Figure figure) {
    SCOPED_TRACE(clip.definition().name);
    // The spans come in the order of the names passed in, so callers have to list the attack
    // second. Both ends belong to the span: frames 3 to 7 would count as 7 - 3 + 1 = 5.
    const FrameSpan attack = readSpans(clip, animations)->at(1);
    EXPECT_EQ(attack.last - attack.first + 1, figure.attackFrames);
    EXPECT_EQ(clip.definition().width, figure.width);
}

} // namespace

TEST(ArtMeasures, AreThoseOfTheGamesOwnArt) {
    BrackleLibraryProxy& art = artLibrary();
    const ArtMeasures measures;

    for (const auto& [key, piece] : TOWERS.pieces) {
        expectFigure(*art.getTower(key), {{"idle_left"}, {"attack_left"}, {"fade_in"}}, measures.guardian);
    }
    for (const auto& [key, piece] : DEFAULT_PETS.pieces) {
        expectFigure(*art.getDefaultPet(key), {{"idle_left"}, {"attack_left"}}, measures.pet);
    }
    for (const char* school : {"balance", "death", "fire", "ice", "myth", "sun"}) {
        EXPECT_EQ(art.getTowerShot(school)->definition().width, measures.shotWidth) << school;
    }
    for (const auto& [key, piece] : ENEMIES.pieces) {
        // This stops the test at an unlisted key, since at() below would throw without naming it.
        ASSERT_TRUE(measures.enemyWidths.contains(key)) << key;
        EXPECT_EQ(art.getEnemy(key)->definition().width, measures.enemyWidths.at(key)) << key;
    }
}

TEST(ArtMeasures, EveryKeyOfTheShippedDefinitionsHasItsArt) {
    loadDefinitions();
    for (const World& world : MapLibrary::getInstance().worlds()) {
        EXPECT_TRUE(BrackleLibraryProxy::knows(TILESETS, world.tileset)) << world.worldId;
        for (const Map* map : world.maps) {
            for (const EnemyDefinition* enemy : map->enemyList())
                EXPECT_TRUE(BrackleLibraryProxy::knows(ENEMIES, enemy->tileset)) << enemy->debugName;
        }
    }
    for (const School school : GUARDIAN_SCHOOLS) {
        const TowerDefinition& tower = *TowerLibrary::getInstance().getTowerDefinition(school);
        // Levels count from 0, so the highest one asked for is one below the maximum.
        for (int level = 0; level < ProjectSettings::maxGuardianLevel(); ++level)
            EXPECT_TRUE(BrackleLibraryProxy::knows(TOWERS, tower.getDebugName(level))) << tower.getDebugName(level);
    }
}
