#pragma once

#include "platform/display/Container.hpp"
#include "screens/shop/CrownsNumber.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

/// The account's crowns, named "balance", with a plus button named "moreCrowns". It shows 0 until its owner sets it.
class CrownsBalanceDisplay final : public Container {
public:
    /// The plus button joins the group.
    CrownsBalanceDisplay(ButtonGroup& buttons, ButtonGroup::Action buyCrowns);

    int crownsBalance() const { return _digits->number(); }
    void setCrownsBalance(int crowns) { _digits->setNumber(crowns); }

private:
    CrownsNumber* _digits = nullptr;
};
