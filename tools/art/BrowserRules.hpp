#pragma once

#include <string>

/// Returns the text of art.css with regenerated rules at its end, which make browsers apply palettes to the key
/// colours. The game does not need these rules.
std::string withBrowserRules(std::string css);
