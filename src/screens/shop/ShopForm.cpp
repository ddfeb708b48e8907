/*
 * Arranges the shop's tabs, headers, balance and card pages, and fills them from the catalogue
 * manager and the login information. A click on a tab leads to showCategory, which marks the tab,
 * swaps the header picture and hands the category's products to the pages. Tabs and balance are
 * read at the moment of the call, so the owner must load the data first.
 */
#include "screens/shop/ShopForm.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/shop/ShopArt.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "settings/ItemCodes.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

constexpr Point FIRST_TAB_PLACE {45, 0.5};
constexpr double TAB_GAP = 3;
constexpr Point HEADER_MIDDLE {320, 70};
constexpr Point CATEGORY_HEADER_PLACE {38, 90};
constexpr Point BALANCE_TOP_RIGHT {602, 87};
constexpr Point DIVIDER_PLACE {36, 125};
constexpr double DIVIDER_WIDTH = 568;

} // namespace

ShopForm::ShopForm(ButtonGroup& buttons, IPageableStore& store, ButtonGroup::Action buyCrowns)
    : _balance(add<CrownsBalanceDisplay>(buttons, std::move(buyCrowns))), _pages(add<StorePages>(buttons, store)) {
    center(addArt(*this, artLibrary().headerCrownShop()), HEADER_MIDDLE);
    _categoryHeader.setPosition(CATEGORY_HEADER_PLACE.x, CATEGORY_HEADER_PLACE.y);
    // The right edge is the fixed one, so the left follows from the width that the balance has
    // here, while it still shows 0.
    _balance.setPosition(BALANCE_TOP_RIGHT.x - _balance.width(), BALANCE_TOP_RIGHT.y);
    addRule(*this, DIVIDER_PLACE, DIVIDER_WIDTH);
}

void ShopForm::addTabs() {
    double left = FIRST_TAB_PLACE.x;
    for (const std::string_view category : CrownShopManager::getInstance().getTabs(CROWN_SHOP_ID)) {
        auto& tab = add<CategoryTab>(category);
        tab.setPosition(left, FIRST_TAB_PLACE.y);
        left = rightOf(tab) + TAB_GAP;
        _tabs.push_back(&tab);
        _listenings.on(tab, EventType::CLICK, [this, category] {
            // Choosing the open category again would throw the player back to its first page, and
            // a change during a slide would replace cards that are still moving.
            if (category != _category && !_pages.isSliding()) showCategory(category);
        });
    }
}

void ShopForm::showCategory(std::string_view category) {
    _category = category;
    // A category that has no tab leaves all tabs unselected.
    for (CategoryTab* tab : _tabs) tab->setSelected(tab->category() == category);

    _categoryHeader.removeChildren();
    // Without a header picture the space stays empty, but the products below are still shown.
    if (BrackleLibraryProxy::knows(STORE_CATEGORY_HEADERS, category)) {
        const auto art = artLibrary().getStoreCategoryHeader(category);
        addArt(_categoryHeader, art).setName("header" + _category);
    }
    _pages.setItems(CrownShopManager::getInstance().getProductsOnTab(CROWN_SHOP_ID, category));
}

void ShopForm::showBalance() {
    _balance.setCrownsBalance(LoginInformation::getInstance().crowns());
}

void ShopForm::update(double offset) {
    for (CategoryTab* tab : _tabs) tab->update(offset);
    _pages.update(offset);
}
