#pragma once

#include "screens/shop/CategoryTab.hpp"
#include "screens/shop/CrownsBalanceDisplay.hpp"
#include "screens/shop/pages/StorePages.hpp"

#include <string>
#include <vector>

/// What stands on the shop's panel: the tabs of the loaded catalogue, the headers, the balance and the pages of cards.
class ShopForm final : public Container {
public:
    /// It has no cards until a category is shown. `buyCrowns` is called when the player wants more of them.
    ShopForm(ButtonGroup& buttons, IPageableStore& store, ButtonGroup::Action buyCrowns);

    const std::string& category() const { return _category; }
    StorePages& pages() { return _pages; }

    /// Call this once, when the catalogue has been loaded.
    void addTabs();
    /// Shows the first page of the category, even of one that has no tab.
    void showCategory(std::string_view category);
    /// Shows the account's crowns as they are now.
    void showBalance();
    void update(double offset);

private:
    std::string _category;
    std::vector<CategoryTab*> _tabs;
    Container& _categoryHeader = add<Container>();
    CrownsBalanceDisplay& _balance;
    StorePages& _pages;
    Listenings _listenings;
};
