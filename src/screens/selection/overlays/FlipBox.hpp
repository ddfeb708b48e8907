#pragma once

#include "drawing/Frames.hpp"
#include "drawing/IRedrawable.hpp"
#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"
#include "screens/selection/overlays/FlipPager.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

#include <functional>

/// A card in the middle of the screen that turns round to show its next page, between the arrows "previous" and "next".
class FlipBox : public Container, public IRedrawable {
public:
    /// Fills an empty page. The page's origin is the top left corner of the card.
    using PageFiller = std::function<void(Container& page, int index)>;

    /// The card is so many times as large as its art. The arrows join the group.
    FlipBox(double factor, ButtonGroup& buttons, PageFiller fillPage);

    /// Shows one of the pages at once. The index is clamped, and a single page has no arrows.
    void setPages(int count, int index);
    /// A swipe to the right leads to the next page.
    void swipe(const SwipeEvent& stroke);
    void update(double offset);
    void redraw() override;

    int index() const { return _pager.index(); }
    bool isFlipping() const { return _pager.isFlipping(); }

private:
    IButton& addArrow(ButtonGroup& buttons, Flip direction);
    void flip(Flip direction);
    void showFrame() { _card.setBitmap(_frames[_pager.frame()]); }
    void showPage();

    const double _factor;
    const PageFiller _fillPage;
    Frames _frames;
    FlipPager _pager;
    BitmapDisplay& _card;
    Container& _page;
    IButton& _previous;
    IButton& _next;
};
