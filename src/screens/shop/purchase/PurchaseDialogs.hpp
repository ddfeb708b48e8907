#pragma once

#include <functional>

// What the shops need beside `confirm` and `showNotice` of widgets/dialog/Questions.hpp.

class ScreenView;

/// Opens the page on which crowns are sold, outside the game, and then calls `leaveShop`. See openWebPage().
void openCrownsPage(ScreenView& view, std::function<void()> leaveShop);

/// Says that the crowns do not suffice, with the buttons "ok" and "addCrowns". The second one opens the crowns page.
void showNotEnoughCrowns(ScreenView& view, std::function<void()> leaveShop);
