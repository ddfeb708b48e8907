#pragma once

#include <functional>
#include <string_view>

// What the shops need beside `confirm` and `showNotice` of widgets/dialog/Questions.hpp.

class ScreenView;

/// Opens the page on which crowns are sold, outside the game, and then calls `leaveShop`. See openWebPage().
void openCrownsPage(ScreenView& view, std::function<void()> leaveShop);

/// Has the player confirm a purchase before `buy` is called. It is called at once when the service wants no
/// confirmation. `declined` may be null.
void confirmPurchase(
    ScreenView& view, std::string_view question, const std::function<void()>& buy,
    std::function<void()> declined = nullptr);

/// Says that the crowns do not suffice, with the buttons "ok" and "addCrowns". The second one opens the crowns page.
void showNotEnoughCrowns(ScreenView& view, std::function<void()> leaveShop);
