#pragma once

#include "settings/BuildSwitches.hpp"

#include <string_view>

/// Turns on the developers' switch of that name, such as "all-maps-unlocked". Throws std::runtime_error, with the list
/// of all names, when there is none.
void turnOnSwitch(BuildSwitches& switches, std::string_view name);
