/*
 * Plays the stored plans against the shipped maps, checks the messages for faulty plans, and
 * counts the memory a fight requests. A plan names a map and its steps; playPlan runs it with a
 * seed, and the seed decides everything random. Definitions have to be loaded before a plan is
 * read, because its map is looked up among them.
 */
#include "base/Random.hpp"
#include "replay/PlanPlayer.hpp"
#include "world/Definitions.hpp"
#include "world/MapLibrary.hpp"

#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

namespace {

Plan planFor(const std::string& map) {
    loadDefinitions();
    return Plan::read(std::filesystem::path(PLANS_FOLDER) / (map + ".txt"));
}

} // namespace

TEST(Plans, EveryMapIsWonByItsPlan) {
    constexpr int SEEDS = 5;
    loadDefinitions();
    for (const std::string& map : MapLibrary::getInstance().mapDebugNames()) {
        const Plan plan = planFor(map);
        int wins = 0;
        for (int seed = 1; seed <= SEEDS; ++seed) wins += playPlan(plan, seed).isWon;
        // A plan loses about one game in a hundred.
        EXPECT_GE(wins, SEEDS - 1) << map;
        // With no steps the same map has to be lost, or the wins above would say nothing about the
        // plan.
        EXPECT_FALSE(playPlan({.map = plan.map}, 1).isWon) << map;
    }
}

TEST(Plans, TheSameSeedGivesTheSameFight) {
    const Plan plan = planFor("MAP-RI-002");
    EXPECT_EQ(playPlan(plan, 7), playPlan(plan, 7));
    EXPECT_NE(playPlan(plan, 7), playPlan(plan, 8));
}

TEST(Plans, AFaultIsNamedWithItsLine) {
    loadDefinitions();
    const struct {
        const char* lines;
        const char* fault;
    } CASES[] {
        {"build wood 13 7", "p:2: no school is called \"wood\""},
        {"build ice 18 7", "p:2: that tile is not on the map"},
        {"build ice 13", "p:2: a word is missing"},
        {"super two", "p:2: \"two\" is no whole number from 0"},
        {"super 2 3", "p:2: \"3\" is a word too many"},
        {"sell 13 7", "p:2: no line begins with \"sell\""},
        {"pet fire 13 7 # A remark.\n\nbuild ice 14 8", "p:4: that tile is not free"},
        {"pet fire 13 7\nupgrade 13 7", "p:3: no guardian stands there"},
    };
    for (const auto& [lines, fault] : CASES) {
        try {
            Plan::parse(std::string("map MAP-QA-002\n") + lines, "p");
            ADD_FAILURE() << lines;
        } catch (const PlanError& error) {
            EXPECT_STREQ(error.what(), fault);
        }
    }
}

// The sanitizer has an operator new of its own.
#ifndef __SANITIZE_ADDRESS__

namespace {

// Kept per thread, so that requests from other threads do not disturb the count.
thread_local long allocations = 0;

} // namespace

// Replaces the operator for the whole test program, not just this test. Memory comes from malloc,
// so both forms of delete have to hand it to free.
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}

[[gnu::noinline]] void operator delete(void* memory) noexcept {
    std::free(memory);
}

[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

TEST(Plans, AFightOfAllSchoolsAllocatesNothingOnceThePoolsHaveGrown) {
    Plan plan = planFor("MAP-FY-004");
    plan.steps.clear();
    Random random(1);
    Battle battle(*plan.map, random);
    const auto countAllocations = [&] {
        // The same seed and a restart make both fights alike, so the second needs no more room
        // than the first.
        random = Random(1);
        battle.restart();
        // Taken after the restart, whose own requests are not part of the count.
        const long before = allocations;
        int column = 0;
        for (const School school : GUARDIAN_SCHOOLS) {
            while (!battle.placeTower(school, *plan.map->getGridSpot(column % 18, 5 + column / 18))) ++column;
        }
        playPlan(plan, battle);
        return allocations - before;
    };

    // The first fight has to allocate, which also shows that the counter works.
    EXPECT_GT(countAllocations(), 0);
    EXPECT_EQ(countAllocations(), 0);
}

#endif
