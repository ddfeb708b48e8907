/*
 * Checks the comparison of versions, the limit on the art scale and the effect of the server
 * testing switch.
 */
#include "settings/ProjectSettings.hpp"

#include <gtest/gtest.h>

namespace {

TEST(ProjectSettings, ComparesVersionsByTheFirstPartThatDiffers) {
    struct Case {
        const char* least;
        bool met;
    };
    // The first differing part decides, so 0.99.99 is met however large its later parts are. A
    // fourth part does not count, fewer than three parts are never met here, and parts that are
    // not numbers are.
    for (const Case& one :
         {Case {"1.40.0", true}, Case {"1.40.0.999999", true}, Case {"1.39.5", true}, Case {"0.99.99", true},
          Case {"1.40.1", false}, Case {"1.41.0", false}, Case {"2.0.0", false}, Case {"1.40", false}, Case {"", false},
          Case {"x.y.z", true}})
        EXPECT_EQ(ProjectSettings::hasMinimumVersion(one.least), one.met) << '"' << one.least << '"';
}

TEST(ProjectSettings, DrawsArtWithAtMostTwoAndAHalfPixelsAUnitAndSurvivesAWindowWithoutSize) {
    ProjectSettings& settings = ProjectSettings::getInstance();
    settings.setProjectScale(4);
    // A scale of 0 is ignored: both values stay as the 4 before it left them, capped at 2.5 for
    // the art and uncapped for the display.
    settings.setProjectScale(0);
    EXPECT_EQ(settings.projectScale(), 2.5);
    EXPECT_EQ(settings.projectDisplayScale(), 4);
}

TEST(ProjectSettings, IsSilentWhenItPretendsToHaveAServer) {
    ProjectSettings::setSwitches({.serverTesting = true});
    EXPECT_TRUE(ProjectSettings::getInstance().build.musicMuted);
    EXPECT_FALSE(ProjectSettings::getInstance().build.allMapsUnlocked);
}

} // namespace
