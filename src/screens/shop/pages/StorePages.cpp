/*
 * Pages through a list of products with three rows side by side, of which the middle one is at
 * rest on the screen. turn() makes sure that the neighbour is filled and starts a slide, and
 * update() then moves all rows together. When the slide ends, the rows jump back and the middle
 * one takes over the new page, so the same three rows serve any number of pages.
 */
#include "screens/shop/pages/StorePages.hpp"

#include "base/Numbers.hpp"
#include "widgets/Layout.hpp"
#include "widgets/Viewport.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr std::size_t PAGE_SIZE = StoreItemGroup::MAX_ITEM_COUNT;
constexpr Point ROW_PLACE {65, 155};
/// The inside of the stall's frame. Rows slide behind the frame, not over it.
constexpr Rect FACE_AREA {26, 46, 588, 404};
constexpr double ARROWS_WIDTH = 590;
constexpr Point ARROWS_MIDDLE {320, 276};
constexpr double SLIDE_SPEED = 40; // Units a frame.

} // namespace

int pageCountFor(std::size_t itemCount) {
    // Rounds up: 5 products give 8 / 4 = 2 pages. None give 0, which is raised to 1.
    return std::max(static_cast<int>((itemCount + PAGE_SIZE - 1) / PAGE_SIZE), 1);
}

std::span<const CrownShopItemData> itemsOnPage(std::span<const CrownShopItemData> items, int page) {
    // Page -1 of three becomes page 2, whose first product is number 8.
    const std::size_t first = static_cast<std::size_t>(wrapped(page, pageCountFor(items.size()))) * PAGE_SIZE;
    // The last page may be short: with 5 products, page 1 starts at 4 and holds one.
    return items.subspan(first, std::min(PAGE_SIZE, items.size() - first));
}

StorePages::StorePages(ButtonGroup& buttons, IPageableStore& store)
    : _rows(add<Viewport>(FACE_AREA).add<Container>()), _previous(_rows.add<StoreItemGroup>(store)),
      _current(_rows.add<StoreItemGroup>(store)), _next(_rows.add<StoreItemGroup>(store)),
      _arrows(add<StoreNavigationControls>(buttons, ARROWS_WIDTH, store)) {
    _previous.setPosition(ROW_PLACE.x - PLAY_WIDTH, ROW_PLACE.y);
    _current.setPosition(ROW_PLACE.x, ROW_PLACE.y);
    _next.setPosition(ROW_PLACE.x + PLAY_WIDTH, ROW_PLACE.y);
    center(_arrows, ARROWS_MIDDLE);
    setSlideDirection(0);
}

void StorePages::setItems(std::vector<CrownShopItemData> items) {
    _items = std::move(items);
    _page = 0;
    deselectItem();
    refresh();
}

void StorePages::refresh() {
    const int pageCount = pageCountFor(_items.size());
    _current.setItems(itemsOnPage(_items, _page));
    _arrows.setSelectedSection(_page, pageCount);
    _staleRows.clear();
    // A single page has no neighbours to fill.
    if (pageCount > 1) _staleRows = {Turn::Forward, Turn::Back};
}

void StorePages::fillIfStale(Turn side) {
    // Nothing erased means that the row already holds the right page.
    if (std::erase(_staleRows, side) == 0) return;
    StoreItemGroup& row = side == Turn::Forward ? _next : _previous;
    row.setItems(itemsOnPage(_items, _page + static_cast<int>(side)));
}

void StorePages::turn(Turn direction) {
    if (isSliding() || pageCountFor(_items.size()) == 1) return;
    deselectItem();
    // The row may still be waiting for its turn in update(), and would slide in with old cards.
    fillIfStale(direction);
    setSlideDirection(static_cast<int>(direction));
}

void StorePages::update(double offset) {
    _current.update(offset);
    if (isSliding()) {
        slide(offset);
    } else if (!_staleRows.empty()) {
        fillIfStale(_staleRows.front());
    }
}

void StorePages::slide(double offset) {
    StoreItemGroup& arriving = _direction > 0 ? _next : _previous;
    arriving.update(offset);
    // The rows move against the turn: going forward, they slide to the left.
    _rows.setX(_rows.x() - _direction * SLIDE_SPEED * offset);
    if (std::abs(_rows.x()) <= PLAY_WIDTH) return;

    _page = wrapped(_page + _direction, pageCountFor(_items.size()));
    // Putting the rows back and refilling the middle one happen in the same call, so no frame
    // comes between them.
    setSlideDirection(0);
    refresh();
}

void StorePages::setSlideDirection(int direction) {
    _direction = direction;
    _rows.setX(0);
    // Cards take no taps while they move.
    _rows.setPointerMode(isSliding() ? PointerMode::None : PointerMode::Normal);
    _previous.setVisible(direction < 0);
    _next.setVisible(direction > 0);
}
