/*
 * Maps names to the fields of BuildSwitches through one table, which serves both the search and
 * the list in the error text. A new row is therefore enough to add a switch.
 */
#include "settings/SwitchNames.hpp"

#include <algorithm>
#include <stdexcept>
#include <string>

namespace {

struct Switch {
    std::string_view name;
    // Points to a field of the type, not of one object, so the constant table works for whichever
    // BuildSwitches the caller passes.
    bool BuildSwitches::*value;
};
constexpr Switch SWITCHES[] {
    {"testing", &BuildSwitches::testing},
    {"server-testing", &BuildSwitches::serverTesting},
    {"music-muted", &BuildSwitches::musicMuted},
    {"all-maps-unlocked", &BuildSwitches::allMapsUnlocked},
    {"bare-maps", &BuildSwitches::mapScreenCapMode},
    {"technical-errors", &BuildSwitches::displayErrorMessages},
    {"warnings", &BuildSwitches::printWarnings},
};

} // namespace

void turnOnSwitch(BuildSwitches& switches, std::string_view name) {
    const Switch* known = std::ranges::find(SWITCHES, name, &Switch::name);
    // The throw comes before the assignment, so an unknown name leaves the switches unchanged.
    if (known == std::end(SWITCHES)) {
        std::string complaint = std::string(name) + " is none of the switches for developers:";
        for (const Switch& one : SWITCHES) complaint.append(" ").append(one.name);
        throw std::runtime_error(complaint);
    }
    switches.*known->value = true;
}
