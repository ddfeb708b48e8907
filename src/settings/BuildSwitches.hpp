#pragma once

#include <string>

/// How this run was started, for developers and tests. Nothing that a player keeps or a server sends changes it.
struct BuildSwitches {
    bool testing = false; // Definitions come from the three files below; testers have more choices.
    std::string testMapFile = "test-maps.xml", testEnemyFile = "test-enemies.xml",
                testGuardianFile = "test-guardians.xml";

    std::string serviceAddress {}; // None: the one that was built in.
    bool serverTesting = false;    // Nothing is sent; sample answers come at once.
    /// The snack package of test mode, as the name of a file that came with the game.
    std::string serverTestSnackPath = "sample-snacks.svgz";
    bool musicMuted = false; // In fact everything: the volume begins at 0. On with a pretended server, too.

    bool allMapsUnlocked = false;
    bool mapScreenCapMode = false;     // Bare maps, for taking pictures of them.
    bool loadCrossdomain = false;      // For a version that runs in a web page.
    bool reportServerRequests = true;  // As warnings, with everything secret masked.
    bool displayErrorMessages = false; // The technical text of a failed answer in place of the player's.
    bool goToRewardFirst = false;      // Nothing asks for it.
};
