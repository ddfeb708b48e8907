/*
 * Holds the switches until the first getInstance() builds the settings, which take their own copy.
 * A setSwitches() after that changes only the held switches.
 */
#include "settings/ProjectSettings.hpp"

#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "settings/GameTexts.hpp"

namespace {

BuildSwitches& chosenSwitches() {
    static BuildSwitches switches;
    return switches;
}

} // namespace

ProjectSettings& ProjectSettings::getInstance() {
    // The object is never deleted, so code that runs while the program exits can still use it.
    static auto& instance = *new ProjectSettings;
    return instance;
}

void ProjectSettings::setSwitches(const BuildSwitches& switches) {
    chosenSwitches() = switches;
    // Testing against a server also mutes the music, even if that switch is off.
    chosenSwitches().musicMuted |= switches.serverTesting;
}

ProjectSettings::ProjectSettings()
    : build(chosenSwitches()), service {build.serviceAddress.empty() ? SERVICE_ADDRESS : build.serviceAddress},
      texts(*new GameTexts), registrationURL(COMPANION_SITE "/wizardCreator/BuildWizardCreator"),
      mobileRegistrationURL(registrationURL), downloadGameURL(COMPANION_SITE "/game/how-to-download"),
      purchaseCrownsURL(COMPANION_SITE "/home/runeholt/subscribe") {}

bool ProjectSettings::hasMinimumVersion(std::string_view version) {
    const std::vector<std::string> least = split(version, ".");
    const std::vector<std::string> ours = split(BUILD_NUMBER, ".");
    if (least.size() < 3) return false;
    for (std::size_t i = 0; i < 3; ++i) {
        const int wanted = parseInt(least[i]);
        const int had = parseInt(ours[i]);
        // The first part that differs decides: "1.39.9" is met because 39 < 40, whatever follows.
        if (wanted != had) return wanted < had;
    }
    return true;
}
