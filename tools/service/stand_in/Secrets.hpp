#pragma once

#include "stand_in/StandIn.hpp"

#include <cstddef>
#include <string>
#include <string_view>

namespace standin {

/// Digits that nobody can guess. They come from the system, never from the seeded random numbers.
std::string secretHexDigits(std::size_t count);
std::string secretDecimalDigits(std::size_t count);

/// What is stored in place of a session id or token, so that the state file lets nobody in.
std::string fingerprint(std::string_view secret);

std::string hashPassword(std::string_view password, PasswordCost cost);
bool isPassword(std::string_view password, const std::string& hash);

} // namespace standin
