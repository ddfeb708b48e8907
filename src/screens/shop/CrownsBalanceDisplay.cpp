/*
 * Places the crown, the number field and the plus button from left to right, all on the field's
 * middle line. The field is added before the crown, so the crown lies over its left end.
 */
#include "screens/shop/CrownsBalanceDisplay.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

constexpr double CROWN_SIZE = 0.65;
constexpr double CROWN_OVERLAP = 15;
constexpr double DIGIT_SIZE = 0.75;
constexpr double PLUS_GAP = 3;
constexpr double PLUS_MARGIN = 8;

} // namespace

CrownsBalanceDisplay::CrownsBalanceDisplay(ButtonGroup& buttons, ButtonGroup::Action buyCrowns) {
    setName("balance");
    BrackleLibraryProxy& library = artLibrary();
    ArtDisplay& field = addArt(*this, library.storeCrownsBalance());
    ArtDisplay& crown = addArt(*this, stillOf(library.crowns(), CROWN_SIZE));
    field.setX(crown.width() - CROWN_OVERLAP);
    const Point middle = middleOf(field);
    centerY(crown, middle.y);

    IButton& plus = buttons.add(*this, "moreCrowns", library.buttonPlus(), std::move(buyCrowns));
    plus.setX(rightOf(field) + PLUS_GAP);
    centerY(plus, middle.y);
    plus.expandHitArea(PLUS_MARGIN, PLUS_MARGIN);

    // The room leaves out the crown's overlap at both ends, so the digits stay clear of the crown
    // and still centred in the field.
    _digits = &add<CrownsNumber>(DIGIT_SIZE, middle, field.width() - 2 * CROWN_OVERLAP);
}
