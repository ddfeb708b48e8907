/*
 * Builds a pack's button and lays out its price line anew whenever the item changes. The heading
 * belongs to the offer and stands above the box, while logo, price and crown are children of the
 * button. setItem() must follow the construction, since only it places the price and decides
 * whether the crown shows.
 */
#include "screens/snacks/quickshops/SnackPackOffer.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "widgets/Layout.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"

#include <cmath>
#include <utility>

namespace {

constexpr double HEADING_Y = -34;
constexpr double LOGO_BOTTOM = 177;
constexpr double PRICE_Y = 188;
constexpr double CROWN_SIZE = 0.8;
constexpr double CROWN_GAP = 2;

} // namespace

SnackPackOffer::SnackPackOffer(std::string_view name, std::string_view heading, std::shared_ptr<Clip> logo)
    : _box(add<VectorCopyButton>(*artLibrary().snackBoxButton())) {
    _box.setName(name);
    const double middle = _box.width() / 2;
    center(addLabel(*this, heading, {.size = 18}), {middle, HEADING_Y});

    auto& picture = _box.add<ArtDisplay>(std::move(logo));
    centerX(picture, middle);
    picture.setY(LOGO_BOTTOM - picture.height());
    _price = &addLabel(_box, "", {.size = 22});
    _crown = &_box.add<ArtDisplay>(artLibrary().crowns(), CROWN_SIZE);
    centerY(*_crown, PRICE_Y);
}

void SnackPackOffer::setItem(std::optional<ItemData> item, std::string_view priceText) {
    _item = std::move(item);
    _price->setText(priceText);
    _crown->setVisible(_item.has_value());
    // Price, gap and crown are centred as one group: with a box 100 wide and a crown 20 wide, the
    // price's middle is (100 - 22) / 2 = 39.
    const double crownWidth = _item ? CROWN_GAP + _crown->width() : 0;
    center(*_price, {(_box.width() - crownWidth) / 2, PRICE_Y});
    _crown->setX(std::ceil(rightOf(*_price)) + CROWN_GAP);
}
