#include "app/BrackleMain.hpp"
#include "framework/ProjectSettings.hpp"
#include "platform/Device.hpp"

#include <cstdio>
#include <cstdlib>
#include <exception>
#include <string_view>
#include <vector>

int main(int argc, char** argv) {
    std::vector<std::string_view> words(argv + 1, argv + argc);
    const auto isGiven = [&](std::string_view word) { return std::erase(words, word) > 0; };
    const BuildSwitches switches {
        .testing = isGiven("--testing"),
        .serverTesting = isGiven("--server-testing"),
        .allMapsUnlocked = isGiven("--all-maps-unlocked"),
        .mapScreenCapMode = isGiven("--bare-maps"),
        .displayErrorMessages = isGiven("--technical-errors"),
    };
    if (!words.empty()) {
        std::fprintf(
            stderr,
            "%.*s is none of the switches for developers: --testing --server-testing --all-maps-unlocked --bare-maps "
            "--technical-errors\n",
            static_cast<int>(words[0].size()), words[0].data());
        return EXIT_FAILURE;
    }
    ProjectSettings::setSwitches(switches);
    try {
        Device device({.title = "Munchwall"});
        device.stage().add<BrackleMain>(device.stage());
        device.run();
        return EXIT_SUCCESS;
    } catch (const std::exception& error) { // It could not even start, for instance without a screen.
        std::fprintf(stderr, "%s\n", error.what());
        return EXIT_FAILURE;
    }
}
