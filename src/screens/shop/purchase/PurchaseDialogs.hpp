#pragma once

#include "widgets/dialog/Questions.hpp"

#include <functional>

// What the shops need beside `confirm` and `showNotice` of widgets/dialog/Questions.hpp.

/// Opens the page on which crowns are sold, outside the game.
void openCrownsPage();

/// Says that the crowns do not suffice, with the buttons "ok" and "addCrowns". The second one opens the crowns page
/// and then calls `leaveShop`.
[[nodiscard]] Question showNotEnoughCrowns(std::function<void()> leaveShop);
