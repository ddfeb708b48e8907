#pragma once

#include "screens/snacks/quickshops/QuickShop.hpp"

#include <string>

/// Sells one kind of power-up over a paused game, singly or up to a full stock. A lost connection does not end the
/// game.
///
/// It is opened with the power-up's item code; without one it takes that of the last opening. A player who is not
/// logged in goes through the login first, unless the game is offline. The product comes from the catalogue that is
/// loaded already.
class BuyPowerUp final : public QuickShop {
public:
    BuyPowerUp();

    void display(std::string_view init = {}, bool quick = false) override;

private:
    struct View;

    void build(std::string_view init) override;
    void opened() override;
    void leaveForErrorScreen() override;
    void balanceFetched() override;
    void pricesOutdated(std::string_view notice) override;

    void leaveForLogin();
    /// Says why nothing is for sale, and goes back.
    void refuse(std::string_view reason);
    void checkPurchase(int units);
    void buy(int units);
    /// Goes back in the next frame, without the panel's way out.
    void goBackAtOnce();
    /// Gives way to the crowns page, and forgets the item code.
    void close();

    std::string _itemCode;
    /// How many the player seemed to have when the shop was opened.
    int _shownStock = 0;
};
