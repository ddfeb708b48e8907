#pragma once

#include "base/PlayArea.hpp"
#include "settings/BuildSwitches.hpp"
#include "settings/ServicePaths.hpp"

#include <string>
#include <string_view>
#include <vector>

struct GameTexts;

/// The values that the whole game goes by: what is fixed, what the device and the server say, and what screens leave
/// for one another. Nothing of it is kept; each run begins with these values.
///
/// Names and codes lie beside it by subject: ScreenNames, CacheCategories, RecordNames, ServiceCodes, ItemCodes,
/// GameEvents and Look.
class ProjectSettings {
public:
    static ProjectSettings& getInstance();
    static void setSwitches(const BuildSwitches& switches); // Before anyone has asked for the instance.

    const BuildSwitches build;  // How this run was started.
    const ServicePaths service; // Where the web service is.
    GameTexts& texts;           // What the game says in more than one place.

    // Layout, in units, and frames.
    static constexpr int defaultWidth() { return PLAY_WIDTH; }
    static constexpr int defaultHeight() { return PLAY_HEIGHT; }
    static constexpr int originalHeight() { return defaultHeight(); }
    static constexpr int columns() { return 18; } // Of tiles on a map.
    static constexpr int rows() { return 12; }
    static constexpr int tileSize() { return 32; }
    static constexpr int tilesLeftX() { return tileSize(); }
    static constexpr int tilesTopY() { return 43; }
    double scaledTileSize() const { return defaultWidth() * displayScale() / columns(); }
    static constexpr int defaultFrameRate() { return 30; } // A second. Also what turns seconds into frames.
    static constexpr int defaultSystemFrameRate() { return defaultFrameRate(); } // Of the splashes.
    static constexpr int timerRate() { return 1000 / defaultFrameRate(); }       // Milliseconds a frame.

    // Play. Times are in frames unless they say seconds.
    static constexpr int playerHealth() { return 10; }  // Portions in the bowl when a map begins.
    static constexpr int maxEnemyCount() { return 20; } // Also of each kind of effect.
    static constexpr int maxGuardianLevel() { return 5; }
    static constexpr int maxPetGuardianLevel() { return 6; }
    static constexpr int epicUpgradeLevel() { return 5; } // Of the pet guardian, once bought.
    static constexpr int megaUpgradeLevel() { return 6; }
    static constexpr int moneyMax() { return 999; }
    static constexpr int foodMultiplier() { return 500; } // Points for each portion that is left.
    static constexpr int scoreMultiplier() { return 1; }  // Scores are kept and sent divided by it.
    static constexpr int megabombDamage() { return 200; } // Of the super attack, spread over its duration.
    static constexpr int megabombDuration() { return 2 * defaultFrameRate(); }
    static constexpr int megabombCalloutTextDuration() { return 20 * defaultFrameRate(); }
    static constexpr int enemyWavePauseTime() { return 5 * defaultFrameRate(); }
    static constexpr int enemyLaunchPauseTime() { return defaultFrameRate(); } // Between two of a wave.
    static constexpr int streamTime() { return 2 * defaultFrameRate(); }
    static constexpr double foodShieldDuration() { return 10; } // Seconds, as the next three.
    static constexpr double foodShieldCooldown() { return 60; }
    static constexpr double instantBombCooldown() { return 60; }
    static constexpr double instantUpgradeCooldown() { return 60; }
    static constexpr double fmLogoDisplayLength() { return 2; }           // Seconds that each splash holds.
    static constexpr unsigned enemyResistanceColor() { return 0x00FF00; } // Flashes over its health.
    static constexpr unsigned enemyVulnerableColor() { return 0xFF0000; }
    static constexpr int baseChallenge() { return 50; }
    static constexpr bool noEnergy() { return true; }
    int startingPetGuardianLevel = 1; // For testers; from the definitions.

    // Milliseconds.
    static constexpr int energyTimeFreePlay() { return 600'000; } // In which a character wins a point of energy.
    static constexpr int energyTimeSubscriber() { return 450'000; }
    static constexpr int timeoutGameServer() { return 900'000; } // Life of a login, and of the game in the background.
    static constexpr int timeoutMobileURLConnect() { return 10'000; }

    // What the service is told.
    static constexpr std::string_view gameName() { return "Munchwall"; }
    static constexpr int versionNumber() { return 4; } // Of the contract.
    static constexpr std::string_view BUILD_NUMBER = "1.40.0.469654";
    std::string platform, udid;
    /// Whether this build is new enough: "1.39.5" is met by build 1.40.0. Fewer than three parts never are; a fourth
    /// counts for nothing.
    static bool hasMinimumVersion(std::string_view version);

    // The device.
    /// The pixels for a unit that art is drawn with: 2.5 at most.
    double projectScale() const { return drawingScale(); }
    /// The pixels for a unit in the window.
    double projectDisplayScale() const { return displayScale(); }
    /// Ignores a value that is not above 0.
    void setProjectScale(double pixelsPerUnit) { setDisplayScale(pixelsPerUnit); }
    std::string_view projectSize = ""; // PROJECT_SMALL, PROJECT_NORMAL or PROJECT_LARGE.
    bool isTouchScreen = false;        // Buttons then show on a tap that they were hit.
    bool isMobile() const { return isTouchScreen; }
    bool powerUpTutorialCompleted = false;
    bool mobileFirstTimeInstall = false;

    // What the service says when the game starts, and again when a screen checks the connection.
    bool hasWebServerConnection = true;
    bool gameServerAvailable = true; // The companion game's: characters and pets.
    bool prizeRedemptionAvailable = true, trainingAvailable = true;
    bool webCrownStoreAvailable = true, gamePurchasingAvailable = true, iTunesCrownStoreAvailable = true;
    bool crownsPurchaseFinalConfirmation = true; // Shops ask once more.
    bool versionNumberInvalid = false;           // This build is too old to log in or to buy.
    double startingSystemTime = 0;               // When it said so, in run time.
    std::string registrationURL, mobileRegistrationURL, downloadGameURL, purchaseCrownsURL; // Pages to open.

    // What screens leave for one another.
    bool sessionPrizesOnly = false;   // This game trains no pet and costs no energy.
    bool optionCodesSelected = false; // The player chose prizes rather than training.
    int wavesRemaining = 0;           // Of the present map.
    std::string scoreMedalLevel;      // Of the last map: "gold", "silver", "bronze", "consolation" or "".
    double startingGameTime = 0;      // Wall time when the present map began.
    int defaultPetId = 0;             // The pet that stands in, see DEFAULT_PET_...; 0: none.
    bool reloadPetData = false;       // An egg has hatched: fetch the list again.
    bool petGraphicsNotificationShown = false, announcementsShown = false, tutorialSkipped = false;
    std::vector<std::string> petNamesA, petNamesC; // The two halves of pet names, and their numbers.
    std::vector<int> petIndexesA, petIndexesC;
    /// The service has sent the lists of pet names in this run. They may be empty all the same.
    bool petNamesReceived = false;
    std::string rewardErrorType;

private:
    ProjectSettings();
};
