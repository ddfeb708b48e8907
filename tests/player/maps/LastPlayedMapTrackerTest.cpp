#include "player/maps/LastPlayedMapTracker.hpp"

#include "platform/device/Device.hpp"
#include "settings/RecordNames.hpp"
#include "world/Definitions.hpp"

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <utility>

namespace {

class LastPlayedMapTrackerTest : public testing::Test {
protected:
    LastPlayedMapTrackerTest() { loadDefinitions(); }

    void store(const std::string& text) { _record->set("lastPlayedMaps", {text}); }
    std::string stored() const { return _record->get("lastPlayedMaps").textOr(""); }

    /// Returns the world and the map.
    static std::pair<int, int> placeOf(const std::string& userName) {
        const LastPlayedMapTracker tracker(userName);
        return {tracker.lastPlayedWorld(), tracker.lastPlayedMap()};
    }

    Device _device {Device::quiet()};
    std::shared_ptr<LocalRecord> _record = _device.records().open(SHARED_OBJECT_LAST_PLAYED_MAP);
};

TEST_F(LastPlayedMapTrackerTest, ReadsTheUsersOwnPlaceIfItExists) {
    const struct {
        std::string text;
        std::pair<int, int> place;
    } cases[] {
        {"", {0, 0}},         {"ab|2|1,abc|3|3,", {1, 2}}, {"abc|3|3,", {0, 0}}, {"ab|1|1,ab|3|2,", {2, 3}},
        {"ab|2|99,", {0, 2}}, {"ab|2|-1,", {0, 2}},        {"ab|4|1,", {1, 0}},  {"ab|2,", {0, 0}},
    };
    for (const auto& one : cases) {
        store(one.text);
        EXPECT_EQ(placeOf("ab"), one.place) << one.text;
    }
}

TEST_F(LastPlayedMapTrackerTest, WritingMovesOnlyTheUsersOwnRecordToTheEnd) {
    store("ab|0|0,abc|3|3,100%|1|1,");
    LastPlayedMapTracker("ab").setLastPlayed(1, 2);
    EXPECT_EQ(stored(), "abc|3|3,100%|1|1,ab|2|1,");

    EXPECT_EQ(placeOf("100%"), std::pair(1, 1));
    LastPlayedMapTracker("100%").setLastPlayed(2, 0);
    EXPECT_EQ(stored(), "abc|3|3,ab|2|1,100%25|0|2,");
}

TEST_F(LastPlayedMapTrackerTest, SeparatorsInANameHarmNobody) {
    const std::string names[] {"ab", "x,ab", "ab|3", "x%2Cab", ""};
    int world = 0;
    for (const std::string& name : names) LastPlayedMapTracker(name).setLastPlayed(++world, 1);
    world = 0;
    for (const std::string& name : names) EXPECT_EQ(placeOf(name), std::pair(++world, 1)) << name;
}

} // namespace
