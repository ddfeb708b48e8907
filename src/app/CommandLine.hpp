#pragma once

#include "platform/device/Device.hpp"
#include "settings/BuildSwitches.hpp"

#include <string_view>
#include <vector>

/// Reads the words behind the program's name: "--service ADDRESS" and the developers' switches. Throws
/// std::runtime_error, with a message for whoever typed them, when one of them is wrong.
BuildSwitches readCommandLine(const std::vector<std::string_view>& words);

/// The device that the game runs on. Test mode gets a folder of its own, so that sample items never reach a player's
/// progress.
Device::Options deviceOptionsFor(const BuildSwitches& switches);
