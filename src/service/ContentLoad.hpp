#pragma once

#include <functional>

class DLCLoader;

/// Runs a DLCLoader for the player's purchases: `start` gives it its task, and `done` is called at its end, which may
/// be at once. The loader lives until then whatever becomes of the caller, because it may be showing a dialog.
void loadContent(const std::function<void(DLCLoader&)>& start, std::function<void()> done);
