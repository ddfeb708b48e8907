/*
 * Reads the switches, passes them to the settings and the error reporter, and then runs the game
 * on the device's stage until run() returns. The switches are set before the device and
 * BrackleMain are built. A standard exception from these steps ends in a failure code.
 */
#include "app/BrackleMain.hpp"
#include "app/CommandLine.hpp"
#include "app/WindowIcon.hpp"
#include "base/ErrorReporter.hpp"
#include "platform/device/Device.hpp"
#include "settings/ProjectSettings.hpp"

#include <cstdio>
#include <cstdlib>
#include <exception>

int main(int argc, char** argv) {
    try {
        const BuildSwitches switches = readCommandLine({argv + 1, argv + argc});
        ProjectSettings::setSwitches(switches);
        ErrorReporter::getInstance().setPrintsWarnings(switches.printWarnings);
        Device device(deviceOptionsFor(switches));
        device.setIcon(*drawWindowIcon());
        device.stage().add<BrackleMain>(device.stage());
        device.run();
        return EXIT_SUCCESS;
    } catch (const std::exception& error) { // It could not even start, for instance without a screen.
        std::fprintf(stderr, "%s\n", error.what());
        return EXIT_FAILURE;
    }
}
