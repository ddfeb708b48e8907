#include "app/MobileAppInitializer.hpp"

#include "framework/GameStateManager.hpp"
#include "framework/sound/SoundManager.hpp"
#include "platform/device/Device.hpp"
#include "platform/sound/Mixer.hpp"
#include "settings/ProjectSettings.hpp"

#include <gtest/gtest.h>

namespace {

constexpr double MINUTE = 60'000;

class Screen : public AbstractGameState {
public:
    Screen() {
        _stateName = "map";
        _frameRate = 30;
    }
    void display(std::string_view, bool) override {}
    void update(double offset) override { offsets.push_back(offset); }
    std::vector<double> offsets;
};

TEST(MobileAppInitializer, StandsStillInTheBackgroundAndEndsAfterAQuarterOfAnHourThere) {
    auto mixer = std::make_shared<Mixer>();
    mixer->setHasDevice(true);
    Device::Options options = Device::quiet();
    options.soundOutput = mixer;
    Device device(options);
    const auto isSilent = [&] {
        std::vector<std::int16_t> samples(2000);
        mixer->mix(samples);
        return samples.back() == 0;
    };

    GameStateManager& manager = GameStateManager::getInstance();
    auto screen = std::make_shared<Screen>();
    manager.addState(screen);
    manager.setStage(device.stage());
    manager.initializeState("map");
    SoundManager& sounds = SoundManager::getInstance();
    sounds.setBackgroundMusic(sounds.addSound(soundFromSamples(std::vector<std::int16_t>(44'100, 9999))));
    const MobileAppInitializer life(device.stage(), ProjectSettings::timeoutGameServer());
    device.run(1000);
    EXPECT_FALSE(isSilent());

    device.setInBackground(true);
    screen->offsets.clear();
    device.run(14 * MINUTE);
    EXPECT_TRUE(screen->offsets.empty());
    EXPECT_EQ(device.stage().frameRate(), 1) << "a phone's battery thanks us";
    EXPECT_TRUE(isSilent());

    device.setInBackground(false);
    device.run(2 * MINUTE);
    EXPECT_FALSE(isSilent());
    EXPECT_NEAR(static_cast<double>(screen->offsets.size()), 2 * 60 * 30, 2);
    EXPECT_EQ(screen->offsets.front(), 1);

    device.setInBackground(true);
    device.run(15 * MINUTE - 1000);
    EXPECT_TRUE(device.turn()) << "the period has begun anew";
    device.run(2000);
    EXPECT_FALSE(device.turn());
}

} // namespace
