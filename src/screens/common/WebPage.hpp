#pragma once

#include <functional>
#include <string_view>

class ScreenView;

/// Opens a page in the player's browser, and then calls `opened`. The view takes no taps meanwhile. Without a browser
/// it says so and names the address, and `opened` is not called.
void openWebPage(ScreenView& view, std::string_view address, std::function<void()> opened);
