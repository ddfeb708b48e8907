#pragma once

#include "base/PlayArea.hpp"
#include "settings/BuildSwitches.hpp"
#include "settings/ServicePaths.hpp"

#include <string>
#include <string_view>
#include <vector>

struct GameTexts;

/// The values that the whole game shares: constants, facts about the device and the server, and what screens leave for
/// one another. Nothing of it is stored; each run begins with the defaults.
///
/// Names and codes have their own headers: ScreenNames, CacheCategories, RecordNames, ServiceCodes, ErrorCodes,
/// RefusalCodes, ItemCodes, GameEvents and Look.
class ProjectSettings {
public:
    static ProjectSettings& getInstance();
    /// Must be called before the first getInstance().
    static void setSwitches(const BuildSwitches& switches);

    const BuildSwitches build;
    const ServicePaths service;
    GameTexts& texts;

    // The layout, in units, and the frame rate.
    static constexpr int defaultWidth() { return PLAY_WIDTH; }
    static constexpr int defaultHeight() { return PLAY_HEIGHT; }
    /// A map has this many columns of tiles.
    static constexpr int columns() { return 18; }
    static constexpr int rows() { return 12; }
    static constexpr int tileSize() { return 32; }
    static constexpr int tilesLeftX() { return tileSize(); }
    static constexpr int tilesTopY() { return 43; }
    static constexpr int tilesBottomY() { return tilesTopY() + rows() * tileSize(); }
    /// Frames per second. It also converts seconds to frames.
    static constexpr int defaultFrameRate() { return 30; }

    // The rules of play. Times are in frames unless seconds are named.
    /// The portions in the bowl when a map begins.
    static constexpr int playerHealth() { return 10; }
    static constexpr int maxGuardianLevel() { return 5; }
    static constexpr int maxPetGuardianLevel() { return 6; }
    /// The level that the pet guardian has after this upgrade was bought.
    static constexpr int epicUpgradeLevel() { return 5; }
    static constexpr int megaUpgradeLevel() { return 6; }
    static constexpr int moneyMax() { return 999; }
    /// The points for each portion that is left at the end.
    static constexpr int foodMultiplier() { return 500; }
    /// Scores are divided by this before they are stored or sent.
    static constexpr int scoreMultiplier() { return 1; }
    /// The total damage of the super attack, which is spread over its duration.
    static constexpr int megabombDamage() { return 200; }
    static constexpr int megabombDuration() { return 2 * defaultFrameRate(); }
    static constexpr int megabombCalloutTextDuration() { return 20 * defaultFrameRate(); }

    // These times are in seconds.
    static constexpr double foodShieldDuration() { return 10; }
    static constexpr double foodShieldCooldown() { return 60; }
    static constexpr double instantBombCooldown() { return 60; }
    static constexpr double instantUpgradeCooldown() { return 60; }
    /// Each splash screen stays for this long.
    static constexpr double fmLogoDisplayLength() { return 2; }

    /// This colour flashes over the health of a monster that resists a hit.
    static constexpr unsigned enemyResistanceColor() { return 0x00FF00; }
    static constexpr unsigned enemyVulnerableColor() { return 0xFF0000; }
    /// The definitions can change this, for testers.
    int startingPetGuardianLevel = 1;

    // These times are in milliseconds.
    /// A character regains one point of energy in this time.
    static constexpr int energyTimeFreePlay() { return 600'000; }
    static constexpr int energyTimeSubscriber() { return 450'000; }
    /// A login expires after this time, and the game exits after this long in the background.
    static constexpr int timeoutGameServer() { return 900'000; }
    static constexpr int timeoutMobileURLConnect() { return 10'000; }

    // What the service is told.
    static constexpr std::string_view gameName() { return "Munchwall"; }
    /// The version of the contract with the service.
    static constexpr int versionNumber() { return 4; }
    static constexpr std::string_view BUILD_NUMBER = "1.40.0.469654";
    std::string platform, udid;
    /// Whether this build is at least that version: build 1.40.0 meets "1.39.5". A version with fewer than three parts
    /// is never met, and a fourth part is ignored.
    static bool hasMinimumVersion(std::string_view version);

    // The device.
    /// The pixels for a unit that art is drawn with: 2.5 at most.
    double projectScale() const { return drawingScale(); }
    /// The pixels for a unit in the window.
    double projectDisplayScale() const { return displayScale(); }
    /// Ignores a value that is not above 0.
    void setProjectScale(double pixelsPerUnit) { setDisplayScale(pixelsPerUnit); }
    std::string_view projectSize = ""; // PROJECT_SMALL, PROJECT_NORMAL or PROJECT_LARGE.

    /// On a touch screen, buttons light up to show that they were tapped.
    bool isTouchScreen = false;
    bool powerUpTutorialCompleted = false;

    // What the service says when the game starts, and again when a screen checks the connection.
    bool hasWebServerConnection = true;
    /// Whether the companion game's server, which has the characters and pets, can be reached.
    bool gameServerAvailable = true;
    bool prizeRedemptionAvailable = true, trainingAvailable = true;
    bool webCrownStoreAvailable = true, gamePurchasingAvailable = true;
    /// Shops ask for confirmation before they spend crowns.
    bool crownsPurchaseFinalConfirmation = true;
    /// This build is too old to log in or to buy.
    bool versionNumberInvalid = false;
    // The web pages that the game opens in the browser.
    std::string registrationURL, mobileRegistrationURL, downloadGameURL, purchaseCrownsURL;

    // What screens leave for one another.
    /// This game trains no pet and costs no energy.
    bool sessionPrizesOnly = false;
    /// The player chose prizes rather than training.
    bool optionCodesSelected = false;
    int wavesRemaining = 0;
    /// The result of the last map: "gold", "silver", "bronze", "consolation" or empty.
    std::string scoreMedalLevel;
    /// The wall time at which the current map began.
    double startingGameTime = 0;
    /// The substitute pet, as one of the DEFAULT_PET constants, or 0.
    int defaultPetId = 0;
    /// An egg has hatched, so the list of pets must be fetched again.
    bool reloadPetData = false;
    bool petGraphicsNotificationShown = false, announcementsShown = false;
    /// The first and second halves of pet names. The indexes are the service's numbers for them.
    std::vector<std::string> petNamesA, petNamesC;
    std::vector<int> petIndexesA, petIndexesC;
    /// The service has sent the lists of pet names in this run. They may be empty all the same.
    bool petNamesReceived = false;

    // Nothing in the game reads the values from here on, so changing them has no effect.
    /// The definition of a map sets the pause before each of its waves.
    static constexpr int enemyWavePauseTime() { return 5 * defaultFrameRate(); }
    /// A monster follows as soon as the one before it has left the door.
    static constexpr int enemyLaunchPauseTime() { return defaultFrameRate(); }
    static constexpr int streamTime() { return 2 * defaultFrameRate(); }
    static constexpr int baseChallenge() { return 50; }
    static constexpr bool noEnergy() { return true; }
    static constexpr int maxEnemyCount() { return 20; }
    static constexpr int originalHeight() { return defaultHeight(); }
    double scaledTileSize() const { return defaultWidth() * displayScale() / columns(); }
    static constexpr int defaultSystemFrameRate() { return defaultFrameRate(); }
    static constexpr int timerRate() { return 1000 / defaultFrameRate(); } // Milliseconds per frame.
    bool isMobile() const { return isTouchScreen; }
    /// The game has never run on this device before.
    bool mobileFirstTimeInstall = false;
    bool iTunesCrownStoreAvailable = true;
    /// The run time at which the service's answer arrived.
    double startingSystemTime = 0;
    bool tutorialSkipped = false;
    std::string rewardErrorType;

private:
    ProjectSettings();
};
