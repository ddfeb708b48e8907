/*
 * Turns the words of the command line into BuildSwitches and derives the device's options from
 * them. Reading stops with an exception at the first wrong word, so a caller never gets half-read
 * switches.
 */
#include "app/CommandLine.hpp"

#include "platform/network/Address.hpp"
#include "settings/SwitchNames.hpp"

#include <stdexcept>
#include <string>

namespace {

std::string readServiceAddress(std::string_view word) {
    // The paths of the calls begin with a slash of their own.
    while (word.ends_with('/')) word.remove_suffix(1);
    // The check sees the address after its closing slashes are gone, which is the form that is
    // stored.
    if (!Address(word).isSafe())
        throw std::runtime_error("--service needs an https address, or an http address on this machine");
    return std::string(word);
}

} // namespace

BuildSwitches readCommandLine(const std::vector<std::string_view>& words) {
    BuildSwitches switches;
    for (auto word = words.begin(); word != words.end(); ++word) {
        if (*word == "--service") {
            // Stepping on here uses up the address, so the loop does not take it for a switch. If
            // "--service" comes twice, the later address wins.
            if (++word == words.end()) throw std::runtime_error("--service needs an address");
            switches.serviceAddress = readServiceAddress(*word);
        } else if (word->starts_with("--")) {
            // The dashes are cut off, so "--abc" is looked up as "abc".
            turnOnSwitch(switches, word->substr(2));
        } else {
            throw std::runtime_error(std::string(*word) + " is no switch: they begin with --");
        }
    }
    return switches;
}

Device::Options deviceOptionsFor(const BuildSwitches& switches) {
    Device::Options options;
    options.title = "Munchwall";
    if (switches.serverTesting) options.homeSubfolder = "test-mode";
    return options;
}
