#pragma once

#include "platform/text/TextField.hpp"
#include "screens/common/ScreenView.hpp"
#include "screens/shop/purchase/IDetailDisplay.hpp"

/// What both detail panels have: a veil, a backing with a button named "closePanel", and the product's name above a
/// rule. A tap beside the backing closes the panel.
class DetailPanel : public IDetailDisplay {
public:
    void display(const CrownShopItemData& item, bool alreadyPurchased) final;
    void remove() final { setVisible(false); }

protected:
    /// The panel's buttons and dialogs belong to the view, so they end when the shop leaves.
    DetailPanel(ScreenView& view, IPurchaseHost& host, const Rect& area, double titleWidth);

    /// Fills the empty `content` for `item()`.
    virtual void fill(Container& content, bool alreadyPurchased) = 0;

    const CrownShopItemData& item() const { return _item; }
    /// The height on the screen of the rule under the title.
    double ruleY() const;

    /// Returns whether the account can pay for so many units. If it cannot, a dialog says so.
    bool checkCrowns(int units);
    /// Has the shop buy so many units, after a question if the service wants one.
    void confirmAndBuy(int units);

    /// Adds a text of the service in the middle of the area, in letters that are small enough for it.
    static TextField& addDescription(Container& content, std::string_view markup, const Rect& area);

    ScreenView& _view;
    IPurchaseHost& _host;

private:
    void addCloseButton(const Rect& area);

    Rect _titleArea;
    Container* _content = nullptr;
    CrownShopItemData _item;
    Listening _outsideTaps;
};
