#pragma once

#include <string>

/// The switches that this run was started with, for developers and tests. Neither stored data nor a server can change
/// them.
struct BuildSwitches {
    /// Definitions come from the three test files, and testers have more choices.
    bool testing = false;
    std::string testMapFile = "test-maps.xml";
    std::string testEnemyFile = "test-enemies.xml";
    std::string testGuardianFile = "test-guardians.xml";

    /// When this is empty, the built-in address is used.
    std::string serviceAddress {};
    /// In this test mode no request is sent, and sample answers come at once.
    bool serverTesting = false;
    /// The snack package of test mode, as the name of a file that came with the game.
    std::string serverTestSnackPath = "sample-snacks.svgz";
    /// Mutes all sound, not only the music: the volume starts at 0. `serverTesting` turns this on too.
    bool musicMuted = false;

    bool allMapsUnlocked = false;
    /// Nothing of the pet placement covers the map, for screenshots.
    bool mapScreenCapMode = false;
    /// This is meant for a version that runs in a web page.
    bool loadCrossdomain = false;
    /// Reports each request and answer as a warning, with all secrets masked.
    bool reportServerRequests = true;
    /// The game prints its warnings. Without this, a player's terminal shows only real failures.
    bool printWarnings = false;
    /// Shows the technical text of a failed answer instead of the text for the player.
    bool displayErrorMessages = false;
    /// Nothing reads this switch.
    bool goToRewardFirst = false;
};
