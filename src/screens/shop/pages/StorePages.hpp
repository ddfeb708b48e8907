#pragma once

#include "screens/shop/pages/StoreItemGroup.hpp"
#include "screens/shop/pages/StoreNavigationControls.hpp"

#include <span>
#include <vector>

/// How many pages so many products fill. An empty category has one.
int pageCountFor(std::size_t itemCount);

/// The products on a page. Pages count from 0 and wrap around at both ends.
std::span<const CrownShopItemData> itemsOnPage(std::span<const CrownShopItemData> items, int page);

/// The products of one category: the current row of cards, the two rows that wait beside the screen, and the arrows.
class StorePages final : public Container {
public:
    enum class Turn { Back = -1, Forward = 1 };

    StorePages(ButtonGroup& buttons, IPageableStore& store);

    /// Shows the first page of these products.
    void setItems(std::vector<CrownShopItemData> items);
    /// Fills the cards again, so that they show what the account holds now.
    void refresh();
    void deselectItem() { _current.deselectItem(); }

    /// Slides the neighbouring page in. Nothing happens during a slide, or when there is only one page.
    void turn(Turn direction);
    bool isSliding() const { return _direction != 0; }

    void update(double offset);

private:
    void fillIfStale(Turn side);
    void slide(double offset);
    void setSlideDirection(int direction);

    /// Holds the three rows, and is what moves.
    Container& _rows;
    StoreItemGroup& _previous;
    StoreItemGroup& _current;
    StoreItemGroup& _next;
    StoreNavigationControls& _arrows;
    std::vector<CrownShopItemData> _items;
    int _page = 0;
    /// The side rows that still hold an earlier page. One is filled in each update, so that no frame fills all three.
    std::vector<Turn> _staleRows;
    /// The value of the Turn that is under way, or 0.
    int _direction = 0;
};
