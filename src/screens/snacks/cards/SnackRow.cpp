/*
 * Shows up to four cards of a longer list and turns its pages by arrow or swipe. A turn sets the
 * new top index at once and starts the flips, while the cards keep their old snacks. update()
 * drives the flips and, in the step in which they end, releases the arrows and hands out the new
 * snacks. It also moves the hint that explains the stat under the pointer.
 */
#include "screens/snacks/cards/SnackRow.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/Numbers.hpp"
#include "platform/device/Device.hpp"
#include "platform/display/Stage.hpp"
#include "settings/GameTexts.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>
#include <utility>

namespace {

constexpr double CARDS_TOP = 94;
constexpr Point PREVIOUS_MIDDLE {69, 410};
constexpr Point NEXT_MIDDLE {571, 410};
constexpr double HINT_ABOVE_POINTER = 25;
constexpr double HINT_MARGIN = 5;

} // namespace

SnackRow::SnackRow(ButtonGroup& buttons, std::vector<SnackData> snacks, const MakeCard& makeCard)
    : _snacks(std::move(snacks)), _top(snackCount() - 1) {
    addCards(makeCard);
    populateSnacks();

    BrackleLibraryProxy& library = artLibrary();
    // The closure reads `_previous` when the arrow is tapped, and by then this assignment is done.
    _previous = &buttons.add(
        *this, "previous", library.arrowPrevious(), [this] { turnByArrow(*_previous, PageDirection::Previous); },
        SILENT_BUTTON);
    _next = &buttons.add(
        *this, "next", library.arrowNext(), [this] { turnByArrow(*_next, PageDirection::Next); }, SILENT_BUTTON);
    center(*_previous, PREVIOUS_MIDDLE);
    center(*_next, NEXT_MIDDLE);
    // Both arrows stay hidden until enableNavigation(), and swipes are ignored until then too.
    _previous->setVisible(false);
    _next->setVisible(false);

    _hint = &add<HoverBox>();
    _hint->setName("statHint");
}

void SnackRow::enableNavigation() {
    _canNavigate = true;
    _previous->setVisible(snackCount() > SNACKS_PER_PAGE);
    _next->setVisible(snackCount() > SNACKS_PER_PAGE);
}

void SnackRow::handleSwipe(const SwipeEvent& swipe) {
    if (!_canNavigate || swipe.offsetX == 0) return;
    // A swipe to the right brings back the previous page, as if the cards were pulled along.
    turnPage(swipe.offsetX > 0 ? PageDirection::Previous : PageDirection::Next);
}

void SnackRow::turnPage(PageDirection direction) {
    // A second turn during the flips would move the top index on and start the cards over.
    if (isMoving()) return;
    const PageTurn turn = turnSnackPage(_top, snackCount(), direction);
    _top = turn.top;
    for (SnackCard* card : _cards) card->move(direction, turn.cycles);
    // The listener is told only of a turn that really starts.
    if (pageTurning) pageTurning();
}

void SnackRow::update(double offset) {
    const bool wasMoving = isMoving();
    for (SnackCard* card : _cards) card->update(offset);
    // This holds in just one step per turn, the one that ends the last flip. The new snacks are
    // set in that same step, before the old ones could be seen again.
    if (wasMoving && !isMoving()) {
        _previous->setSelected(false);
        _next->setSelected(false);
        populateSnacks();
    }
    updateHint();
}

void SnackRow::addCards(const MakeCard& makeCard) {
    const int count = std::min(snackCount(), SNACKS_PER_PAGE);
    // The row is centred whatever its length. Four cards take 3 * 138 + 130 = 544 units, so the
    // first starts 272 left of the centre.
    const double left = SCREEN_CENTER.x - ((count - 1) * SnackCard::PITCH + SnackCard::WIDTH) / 2;
    for (int i = 0; i < count; ++i) {
        const std::shared_ptr<SnackCard> card = makeCard({.pictures = _pictures, .isLast = i == count - 1});
        card->setName("card" + toText(i + 1));
        card->setPosition(left + i * SnackCard::PITCH, CARDS_TOP);
        // A card lies behind its left neighbour, so that its starburst does not cover that one.
        addChildAt(card, 0);
        _cards.push_back(card.get());
    }
}

void SnackRow::populateSnacks() {
    // The list is shown backwards: the leftmost card has the top index, and each card to its right
    // the next lower one. turnSnackPage() never goes below the last page, so the index stays at 0
    // or above.
    int index = _top;
    for (SnackCard* card : _cards) {
        card->setNewSnackData(_snacks.at(index), index);
        --index;
    }
}

void SnackRow::turnByArrow(IButton& arrow, PageDirection direction) {
    // turnPage() makes the same test, but here it also keeps a tap during the flips from lighting
    // the arrow and playing the sound.
    if (isMoving()) return;
    arrow.setSelected(true);
    playSound(SOUND_SMALL_CLICK);
    turnPage(direction);
}

void SnackRow::updateHint() {
    const auto hovered = std::ranges::find_if(_cards, [](SnackCard* card) { return !card->hoveredStat().empty(); });
    _hint->show(hovered != _cards.end());
    if (hovered != _cards.end()) {
        const std::string_view text = GameTexts::getStatText((*hovered)->hoveredStat());
        // The text is set only when it changes, as this runs at every update.
        if (text != _hint->text()) _hint->setText(text);
    }
    _hint->update();
    if (!_hint->visible()) return;

    const Point pointer = toLocal(Device::current().stage().pointer());
    centerX(*_hint, pointer.x);
    const double maxX = PLAY_WIDTH - HINT_MARGIN - _hint->width();
    // The right edge is applied first and the left margin last, so a box too wide for the screen
    // still begins at the margin.
    _hint->setX(std::max(std::min(_hint->x(), maxX), HINT_MARGIN));
    _hint->setY(pointer.y - HINT_ABOVE_POINTER - _hint->height());
}
