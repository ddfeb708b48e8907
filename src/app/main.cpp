#include "app/BrackleMain.hpp"
#include "platform/device/Device.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <span>
#include <stdexcept>

namespace {

struct Switch {
    std::string_view word;
    bool BuildSwitches::*value;
};
constexpr Switch SWITCHES[] {
    {"--testing", &BuildSwitches::testing},
    {"--server-testing", &BuildSwitches::serverTesting},
    {"--music-muted", &BuildSwitches::musicMuted},
    {"--all-maps-unlocked", &BuildSwitches::allMapsUnlocked},
    {"--bare-maps", &BuildSwitches::mapScreenCapMode},
    {"--technical-errors", &BuildSwitches::displayErrorMessages},
};

BuildSwitches readSwitches(std::span<char*> words) {
    BuildSwitches switches;
    for (const std::string_view word : words) {
        const Switch* known = std::ranges::find(SWITCHES, word, &Switch::word);
        if (known == std::end(SWITCHES)) {
            std::string complaint = std::string(word) + " is none of the switches for developers:";
            for (const Switch& one : SWITCHES) complaint.append(" ").append(one.word);
            throw std::runtime_error(complaint);
        }
        switches.*known->value = true;
    }
    return switches;
}

} // namespace

int main(int argc, char** argv) {
    try {
        ProjectSettings::setSwitches(readSwitches({argv + 1, argv + argc}));
        Device device({.title = "Munchwall"});
        device.stage().add<BrackleMain>(device.stage());
        device.run();
        return EXIT_SUCCESS;
    } catch (const std::exception& error) { // It could not even start, for instance without a screen.
        std::fprintf(stderr, "%s\n", error.what());
        return EXIT_FAILURE;
    }
}
