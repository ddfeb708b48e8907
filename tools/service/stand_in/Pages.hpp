#pragma once

#include "stand_in/Call.hpp"

namespace standin {

inline const std::string ABOUT_PATH = "/";
inline const std::string CROWNS_PATH = "/crowns";
inline const std::string SIGN_UP_PATH = "/sign-up";

/// Shows the web page at this path, or carries out its form. Returns nothing when there is no such page.
std::optional<Response> answerPage(const std::string& path, const Context& context, const Request& request);

} // namespace standin
