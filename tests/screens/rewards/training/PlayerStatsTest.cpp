/*
 * Checks the bar that shows a pet's stat: first the arithmetic of its widths, then the text and
 * the gain on a displayed bar, then the sound that goes with a gain.
 */
#include "screens/rewards/training/PlayerStats.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "screens/RunningGame.hpp"
#include "support/CountingMixer.hpp"

namespace {

TEST(PlayerStats, FillAndGainStayWithinTheBar) {
    // At 50 of 200 the fill is 238 * 50 / 200 = 59.5, cut to 59, and a gain of 10 is 11.9, cut to
    // 11. A value of 1 in 1000 still gets a width of 1. The gain stays within the fill: 100 of 200
    // would be 119 wide, but a value of 10 leaves it 11.
    const struct {
        int value, maximum, gain;
        BarWidths expected;
    } cases[] {
        {50, 200, 10, {59, 11}}, {0, 200, 10, {0, 0}},        {1, 1000, 1, {1, 1}},     {300, 200, -4, {238, 0}},
        {5, 0, 5, {238, 1}},     {900, 200, 900, {238, 238}}, {10, 200, 100, {11, 11}},
    };
    for (const auto& [value, maximum, gain, expected] : cases)
        EXPECT_EQ(measureBar(value, maximum, gain, 238), expected) << value << "/" << maximum << " +" << gain;
}

TEST(PlayerStats, KeepsItsMaximumAndShowsAGainFromTheNextUpdateOn) {
    RunningGame game;
    auto& bar = game.device.stage().add<PlayerStats>("Will", 0, 0, artLibrary().iconWill());
    bar.setStatValue(30, 120);
    // A maximum of 0 leaves the former 120 in force.
    bar.setStatValue(34, 0);
    EXPECT_TRUE(game.says("34/120"));
    bar.hideStatDivider = true;
    bar.setStatValue(35, 120);
    EXPECT_TRUE(game.says("35"));
    EXPECT_FALSE(game.says("35/120"));

    bar.setStatChangeAmount(4);
    // The setter merely notes the amount; the marker comes and goes with an update.
    EXPECT_FALSE(game.has("gain"));
    for (int i = 0; i < 30; ++i) bar.update();
    EXPECT_TRUE(game.has("gain"));
    bar.setStatChangeAmount(0);
    bar.update();
    EXPECT_FALSE(game.has("gain"));
}

TEST(PlayerStats, GainsOfTheSameFrameShareOneSound) {
    const auto mixer = std::make_shared<CountingMixer>();
    Device::Options options = Device::quiet();
    options.soundOutput = mixer;
    mixer->setHasDevice(true);
    RunningGame game(options);
    BrackleLibraryProxy& library = artLibrary();
    PlayerStats will("Will", 1, 9, library.iconWill());
    PlayerStats power("Power", 1, 9, library.iconPower());
    // Sounds from the start of the game must not count.
    mixer->played = 0;

    // Two bars gain together, yet the count rises by one a round. The second round shows that
    // sharing does not silence a later gain.
    for (const int round : {1, 2}) {
        will.setStatChangeAmount(1);
        power.setStatChangeAmount(1);
        will.update();
        power.update();
        will.update();
        EXPECT_EQ(mixer->played, round);
    }
}

} // namespace
