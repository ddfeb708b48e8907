/*
 * Lays out a price on a stretched backdrop, with a buy button at the right end and a sign over
 * that button. The constructor does all the placing, and the setters then only change the number,
 * the button's state and the sign's visibility.
 */
#include "screens/shop/purchase/StorePurchasePriceField.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/SharedArt.hpp"
#include "screens/shop/ShopArt.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

// All sizes are multiplied by the field's size factor.
constexpr double BUTTON_WIDTH = 131;
constexpr double BUTTON_HEIGHT = 54;
constexpr double BACKDROP_HEIGHT = 41;
/// The backdrop's right end lies so far under the button.
constexpr double BACKDROP_OVERLAP = 24;
constexpr double DIGIT_MARGIN = 10;

} // namespace

StorePurchasePriceField::StorePurchasePriceField(
    ButtonGroup& buttons, std::string_view buttonId, ButtonGroup::Action buy, double width, double size) {
    BrackleLibraryProxy& library = artLibrary();
    const double buttonLeft = width - BUTTON_WIDTH * size;
    const double middleY = BUTTON_HEIGHT * size / 2;

    const Rect backdrop {0, 0, buttonLeft + BACKDROP_OVERLAP * size, BACKDROP_HEIGHT * size};
    centerY(addStretchedArt(*this, library.storeCrownsBalance(), backdrop), middleY);

    // The number is centred in the room left of the button. A width of 300 at size 1 puts the
    // button at 169, the number's middle at 84.5, and leaves it 149 units.
    _digits = &add<CrownsNumber>(size, Point {buttonLeft / 2, middleY}, buttonLeft - 2 * DIGIT_MARGIN * size);
    _digits->setName("price");

    _button = &buttons.add(*this, buttonId, BUTTON_WIDTH * size, BUTTON_HEIGHT * size, std::move(buy));
    _button->setName("buy");
    _button->setX(buttonLeft);

    _closedSign = &addArt(*this, stillOf(library.crownShopDownIcon(), size));
    _closedSign->setName("shopClosed");
    // Taps pass through the sign to the button beneath.
    _closedSign->setPointerMode(PointerMode::None);
    center(*_closedSign, middleOf(*_button));
    setCrownShopAvailable(true);
}
