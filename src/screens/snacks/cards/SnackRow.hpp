#pragma once

#include "screens/snacks/cards/SnackCard.hpp"
#include "widgets/buttons/ButtonGroup.hpp"
#include "widgets/panels/HoverBox.hpp"

#include <functional>
#include <memory>
#include <vector>

/// Pages of snack cards, best first, with their arrows and the hint that explains the stat under the pointer.
///
/// It is laid out in the units of the screen. The cards are named "card1" to "card4", the arrows "previous" and "next".
class SnackRow final : public Container {
public:
    using MakeCard = std::function<std::shared_ptr<SnackCard>(SnackCard::Slot)>;

    /// The list has the best snack last, and must not be empty. The arrows join the group.
    SnackRow(ButtonGroup& buttons, std::vector<SnackData> snacks, const MakeCard& makeCard);

    /// Lets the player turn pages from now on. The arrows appear if there is more than one page.
    void enableNavigation();
    void handleSwipe(const SwipeEvent& swipe);
    /// Does nothing while a page is turning.
    void turnPage(PageDirection direction);
    bool isMoving() const { return _cards.front()->isMoving(); }
    void update(double offset);

    /// Is called when a page begins to turn. It may be null.
    std::function<void()> pageTurning;

private:
    int snackCount() const { return static_cast<int>(_snacks.size()); }
    void addCards(const MakeCard& makeCard);
    void populateSnacks();
    void turnByArrow(IButton& arrow, PageDirection direction);
    void updateHint();

    std::vector<SnackData> _snacks;
    /// The index of the snack on the leftmost card.
    int _top;
    bool _canNavigate = false;
    SnackPictures _pictures;
    std::vector<SnackCard*> _cards;
    IButton* _previous = nullptr;
    IButton* _next = nullptr;
    HoverBox* _hint = nullptr;
};
