/*
 * Fills the bitmap cache by hand, through a batch and through a recacher, and checks what can be
 * found afterwards. Entries are reached by category and key, and the kind of entry counts as well.
 * A change of scale empties the cache and lets the registered recacher draw its share anew, while
 * a display layer, if one is set, briefly shows new pictures. The tests share the one instance
 * from getInstance, and the fixture adds the categories they use.
 */
#include "drawing/cache/BitmapCacheManager.hpp"

#include "drawing/ClipBatch.hpp"
#include "drawing/SampleClip.hpp"
#include "drawing/cache/BrackleRecacher.hpp"
#include "settings/CacheCategories.hpp"
#include "settings/ProjectSettings.hpp"

#include <gtest/gtest.h>

struct BitmapCacheManagerTest : testing::Test {
    BitmapCacheManager& cache = BitmapCacheManager::getInstance();
    BitmapCacheManagerTest() {
        // An entry can go only into a category that has been added; "attic", which is missing
        // here, makes an add throw.
        for (const std::string_view name : {CACHE_TOWERS, CACHE_TOWER_ICONS, CACHE_PETS, CACHE_UI})
            cache.addCategory(name);
    }
    const Picture picture = std::make_shared<Bitmap>(8, 8), other = std::make_shared<Bitmap>(8, 8);
};

TEST_F(BitmapCacheManagerTest, KeepsEachKindUnderItsKey) {
    cache.addBitmapData(CACHE_UI, "frames", std::vector {picture, other});
    cache.addSpriteSheet(CACHE_UI, "sheet", std::make_shared<SpriteSheet>(*sampleClip(10, 10, 1)));
    cache.addAnimationSpriteSheet(CACHE_UI, "pages", std::make_shared<AnimationSpriteSheet>(16, 16));
    EXPECT_EQ(cache.getBitmapData(CACHE_UI, "frames")[1], other);
    // Asking for a single picture gives the first of several frames.
    EXPECT_EQ(cache.getSingleBitmapData(CACHE_UI, "frames"), picture);
    EXPECT_EQ(cache.getSpriteSheet(CACHE_UI, "sheet")->bitmapData()->width(), 10);
    EXPECT_EQ(cache.getAnimationSpriteSheet(CACHE_UI, "pages")->allBitmapData().size(), 1U);
    EXPECT_EQ(cache.getCategoryData(CACHE_UI).size(), 2U);

    // The key exists, but it holds a sprite sheet, which does not count as bitmap data.
    EXPECT_FALSE(cache.hasBitmapData(CACHE_UI, "sheet"));
    EXPECT_FALSE(cache.hasBitmapData(CACHE_PETS, "frames"));
    EXPECT_THROW(cache.getBitmapData(CACHE_PETS, "frames"), std::logic_error);
    EXPECT_THROW(cache.addSingleBitmapData("attic", "frames", picture), std::logic_error);

    // The same key in another category is a separate entry, so clearing one category leaves the
    // other alone.
    cache.addSingleBitmapData(CACHE_PETS, "frames", picture);
    cache.clearCategory(CACHE_UI);
    EXPECT_FALSE(cache.hasSpriteSheet(CACHE_UI, "sheet"));
    EXPECT_TRUE(cache.hasBitmapData(CACHE_PETS, "frames"));
}

TEST_F(BitmapCacheManagerTest, DrawsOnlyWhatItDoesNotHave) {
    int drawn = 0;
    // The comma counts the call and then returns the picture, so drawn tells how often the cache
    // had to ask.
    const auto draw = [&] { return ++drawn, picture; };
    EXPECT_EQ(cache.getSingleBitmapData(CACHE_UI, "spoon", draw), picture);
    EXPECT_EQ(cache.getSingleBitmapData(CACHE_UI, "spoon", draw), picture);
    EXPECT_EQ(drawn, 1);
}

TEST_F(BitmapCacheManagerTest, ABatchGivesWhatSingleClipsWould) {
    const auto makeClip = [&] {
        // Frames 1, 2 and 4 look alike and only the third is moved. The second animation covers
        // frames 3 and 4.
        return sampleClip(20.5, 10, 4, {{"a", 1}, {"b", 3}}, {.poses = {{}, {}, {.x = 5}, {}}});
    };
    cache.addSingleBitmapData(CACHE_TOWERS, "there", picture);
    ClipBatch batch;
    // One key is in the cache already and another is asked for twice. Neither may upset the
    // result: the stored picture stays, and the repeated key still gives four frames.
    for (const char* key : {"all", "there", "all"}) batch.add(CACHE_TOWERS, key, makeClip, {.density = 2});
    batch.add(CACHE_TOWERS, "b", makeClip, {}, {"b"});
    batch.draw();

    const Frames all = cache.getBitmapData(CACHE_TOWERS, "all");
    const Frames alone = BitmapDataAssistant::harvestAnimationData(*makeClip(), {.density = 2});
    ASSERT_EQ(all.count(), 4);
    for (int i = 0; i < 4; ++i) EXPECT_TRUE(all[i]->samePixels(*alone[i]));
    // This compares pointers, not pixels: equal neighbours share one bitmap.
    EXPECT_EQ(all[0], all[1]);
    const Frames part = cache.getBitmapData(CACHE_TOWERS, "b");
    ASSERT_EQ(part.count(), 2);
    EXPECT_TRUE(part[0]->samePixels(*BitmapDataAssistant::harvestPartialAnimationData(*makeClip(), {"b"})[0]));
    EXPECT_EQ(cache.getSingleBitmapData(CACHE_TOWERS, "there"), picture);
}

TEST_F(BitmapCacheManagerTest, AfterAChangeOfScaleOnlyStandingPicturesAreThere) {
    const auto pet = sampleClip(10, 10, 5, {{"idle_left", 1}, {"attack_left", 3}, {"sleep", 4}});
    const auto recacher = std::make_shared<BrackleRecacher>(
        [](std::string_view) { return sampleClip(10, 10, 1); },
        [&] {
            // A pet without a clip is passed over and gets no entry.
            return std::vector<BrackleRecacher::Pet> {{"cat", pet}, {"egg", nullptr}};
        });
    ProjectSettings::getInstance().setProjectScale(1.5);
    recacher->cacheTowerIcons();
    cache.registerScale(1.5, recacher);
    cache.addSingleBitmapData(CACHE_UI, "spoon", picture);

    EXPECT_TRUE(cache.checkScale(1.5));
    EXPECT_TRUE(cache.hasBitmapData(CACHE_UI, "spoon"));

    ProjectSettings::getInstance().setProjectScale(2);
    // False means that the pictures were for another scale. By the time it returns, old entries
    // are gone and the recacher's are in, at 10 × 2 = 20 pixels for an icon; the spoon, which the
    // recacher does not know, is lost. The same question then gives true.
    EXPECT_FALSE(cache.checkScale(2));
    EXPECT_FALSE(cache.hasBitmapData(CACHE_UI, "spoon"));
    EXPECT_EQ(cache.getCategoryData(CACHE_TOWER_ICONS).size(), 12U);
    EXPECT_EQ(cache.getSingleBitmapData(CACHE_TOWER_ICONS, "dazidi")->pixelWidth(), 20);
    // Three of the pet's five frames come back.
    EXPECT_EQ(cache.getBitmapData(CACHE_PETS, "cat").count(), 3);
    EXPECT_FALSE(cache.hasBitmapData(CACHE_PETS, "egg"));
    EXPECT_TRUE(cache.checkScale(2));
}

TEST_F(BitmapCacheManagerTest, NewPicturesAreOnTheDisplayForOneFrame) {
    const auto layer = std::make_shared<BitmapCacheDisplayLayer>();
    cache.setCacheDisplayLayer(layer);
    cache.addBitmapData(CACHE_UI, "a", std::vector {picture, picture, other, other, picture});
    EXPECT_EQ(layer->childCount(), 3);
    // The first update after an addition keeps the children and the second removes them, so that
    // they are there for a whole frame. Another addition in between starts the count again.
    layer->update(1);
    EXPECT_EQ(layer->childCount(), 3);

    cache.addSingleBitmapData(CACHE_UI, "b", other); // Puts off the removal of both.
    layer->update(1);
    EXPECT_EQ(layer->childCount(), 3);
    layer->update(1);
    EXPECT_EQ(layer->childCount(), 0);

    cache.clear();
    // The layer still exists here, so the count of 1, the fixture's own pointer, shows that it has
    // let go too.
    EXPECT_EQ(picture.use_count(), 1) << "Keeps nothing that the cache has let go";
}
