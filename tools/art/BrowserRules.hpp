#pragma once

#include <string>

/// The text of art.css with renewed rules at its end, by which browsers repaint the key colours of its :root. The game
/// does so without them.
std::string withBrowserRules(std::string css);
