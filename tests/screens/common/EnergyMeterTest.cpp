#include "screens/common/EnergyMeter.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharpArt.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "platform/device/Device.hpp"
#include "settings/CacheCategories.hpp"

#include <gtest/gtest.h>

namespace {

TEST(EnergyMeter, FillsByTheShareAndKeepsItsNumberInsideTheBall) {
    constexpr int HIDDEN = -1;
    struct Case {
        int energy;
        int maxEnergy;
        int fillFrame;
    };
    const Device device(Device::quiet());
    for (const std::string_view category : CACHE_CATEGORIES) BitmapCacheManager::getInstance().addCategory(category);
    const Frames fillFrames = drawOnce(*artLibrary().energyFilling());
    for (const Case& one : {
             Case {0, 50, 0},
             Case {49, 50, 9},
             Case {50, 50, HIDDEN},
             Case {12345, 50, HIDDEN},
             Case {0, 0, HIDDEN},
             Case {-1, 50, 0},
             Case {-1, 0, 0},
         }) {
        SCOPED_TRACE(one.energy);
        const EnergyMeter meter(one.energy, one.maxEnergy);
        const auto& fill = dynamic_cast<BitmapDisplay&>(*meter.childAt(0));
        EXPECT_EQ(fill.visible(), one.fillFrame != HIDDEN);
        EXPECT_TRUE(one.fillFrame == HIDDEN || fill.bitmap() == fillFrames[one.fillFrame]);
        EXPECT_EQ(meter.width(), 50);
    }
}

} // namespace
