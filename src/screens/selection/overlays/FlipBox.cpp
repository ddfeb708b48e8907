#include "screens/selection/overlays/FlipBox.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/BitmapDataAssistant.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double ARROW_GAP = 10;
constexpr double ARROW_MARGIN = 10;

Frames drawCard(double factor) {
    const auto art = artLibrary().playerSelectionBox();
    return BitmapDataAssistant::harvestAnimationData(*art, {.factor = factor});
}

} // namespace

FlipBox::FlipBox(double factor, ButtonGroup& buttons, PageFiller fillPage)
    : _factor(factor), _fillPage(std::move(fillPage)), _frames(drawCard(factor)), _pager(_frames.count()),
      _card(add<BitmapDisplay>(_frames[0])), _page(add<Container>()), _previous(addArrow(buttons, Flip::Previous)),
      _next(addArrow(buttons, Flip::Next)) {
    center(_card);
    _page.setName("card");
    _page.setPosition(_card.x(), _card.y());
    _previous.setX(_card.x() - ARROW_GAP - _previous.width());
    _next.setX(rightOf(_card) + ARROW_GAP);
}

IButton& FlipBox::addArrow(ButtonGroup& buttons, Flip direction) {
    BrackleLibraryProxy& library = artLibrary();
    const bool isNext = direction == Flip::Next;
    const auto tapped = [this, direction] {
        if (isFlipping()) return;
        playSound(SOUND_SMALL_CLICK);
        flip(direction);
    };
    IButton& arrow = buttons.add(
        *this, isNext ? "next" : "previous", isNext ? library.arrowNext() : library.arrowPrevious(), tapped,
        SILENT_BUTTON);
    arrow.expandHitArea(ARROW_MARGIN, ARROW_MARGIN);
    centerY(arrow);
    return arrow;
}

void FlipBox::setPages(int count, int index) {
    _pager.setPages(count, index);
    _previous.setVisible(count > 1);
    _next.setVisible(count > 1);
    showFrame();
    showPage();
}

void FlipBox::swipe(const SwipeEvent& stroke) {
    if (stroke.offsetX != 0) flip(stroke.offsetX > 0 ? Flip::Next : Flip::Previous);
}

void FlipBox::flip(Flip direction) {
    _pager.flip(direction);
    _page.setVisible(false);
}

void FlipBox::update(double offset) {
    if (_pager.update(offset)) showPage();
    showFrame();
}

void FlipBox::redraw() {
    _frames = drawCard(_factor);
    showFrame();
}

void FlipBox::showPage() {
    _page.removeChildren();
    _fillPage(_page, index());
    _page.setVisible(true);
}
