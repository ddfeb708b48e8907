#include "app/BrackleMain.hpp"
#include "platform/device/Device.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/SwitchNames.hpp"

#include <cstdio>
#include <cstdlib>
#include <span>
#include <stdexcept>

namespace {

BuildSwitches readSwitches(std::span<char*> words) {
    BuildSwitches switches;
    for (const std::string_view word : words) {
        if (!word.starts_with("--")) throw std::runtime_error(std::string(word) + " is no switch: they begin with --");
        turnOnSwitch(switches, word.substr(2));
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
