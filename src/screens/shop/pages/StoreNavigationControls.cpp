/*
 * Turns taps on two arrows into calls on the store, and shows an arrow only when there is a page
 * on its side. The arrows do not know the page themselves, so the owner must call
 * setSelectedSection() after each change.
 */
#include "screens/shop/pages/StoreNavigationControls.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "base/ErrorReporter.hpp"

namespace {

constexpr double HIT_MARGIN_X = 8;
constexpr double HIT_MARGIN_Y = 24;

} // namespace

StoreNavigationControls::StoreNavigationControls(ButtonGroup& buttons, double width, IPageableStore& store)
    : _left(buttons.add(*this, "previousPage", artLibrary().storeNavigationLeft(), [&store] { store.movePrevious(); })),
      _right(buttons.add(*this, "nextPage", artLibrary().storeNavigationRight(), [&store] { store.moveNext(); })) {
    _right.setX(width - _right.width());
    _left.expandHitArea(HIT_MARGIN_X, HIT_MARGIN_Y);
    _right.expandHitArea(HIT_MARGIN_X, HIT_MARGIN_Y);
    // Section 0 of 1 has no neighbours, which hides both arrows.
    setSelectedSection(0, 1);
}

void StoreNavigationControls::setSelectedSection(int section, int totalSections) {
    if (section >= totalSections) {
        ErrorReporter::getInstance().reportError(
            "StoreNavigationControls.selectedSection: unable to set to an undefined section - " + toText(section));
    }
    _left.setVisible(section > 0);
    // With three pages, page 1 shows both arrows and page 2 only the left one.
    _right.setVisible(section < totalSections - 1);
}
