/*
 * Builds one button for each row of a fixed table and sets them from left to right in table order.
 * The constructor starts each button with a count of 0 and then reads the real counts from the
 * inventory, which updateQuantities() can repeat at any time. Tap tests, lookups and frame updates
 * all walk the same list of buttons.
 */
#include "hud/PowerUpBar.hpp"

#include "base/ErrorReporter.hpp"
#include "hud/Placement.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/catalogue/CrownShopManager.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <algorithm>
#include <cmath>
#include <string>

namespace {

constexpr double ICON_GAP = 5;

struct PowerUp {
    std::string_view itemCode;
    std::string_view name;
    double cooldownSeconds;
};

constexpr PowerUp POWER_UPS[] {
    {PURCHASED_CONTENT_INSTANT_BOMB, "instantBomb", ProjectSettings::instantBombCooldown()},
    {PURCHASED_CONTENT_GRUB_SHIELD, "grubShield", ProjectSettings::foodShieldCooldown()},
    {PURCHASED_CONTENT_INSTANT_UPGRADE, "instantUpgrade", ProjectSettings::instantUpgradeCooldown()},
};

/// Returns -1 when the catalogue does not have the item.
int maxStockOf(std::string_view itemCode) {
    // The search runs from the back, so of several products with the same sku the last one in the
    // category counts.
    const auto products = CrownShopManager::getInstance().getProductsInCategory(CROWN_SHOP_ID, CROWN_SHOP_CONSUMABLE);
    const auto product = std::ranges::find(products.rbegin(), products.rend(), itemCode, &CrownShopItemData::sku);
    return product == products.rend() ? -1 : product->maxQuantity;
}

} // namespace

PowerUpBar::PowerUpBar() {
    for (const auto& [itemCode, name, cooldownSeconds] : POWER_UPS) {
        // The maximum is read once, here. Later only the counts change.
        auto& button = add<PowerUpDisplay>(itemCode, 0, maxStockOf(itemCode), cooldownSeconds);
        button.setName(name);
        // The first button stays where it is. Each later one starts 5 beyond the rounded right
        // edge of its neighbour, and its y makes the lower edges level: with a first button 50
        // high and this one 46 high, y is 4.
        if (!_buttons.empty())
            button.setPosition(
                std::round(rightOf(*_buttons.back())) + ICON_GAP, _buttons.front()->height() - button.height());
        _buttons.push_back(&button);
    }
    updateQuantities();
}

PowerUpDisplay* PowerUpBar::buttonAt(Point point) const {
    for (PowerUpDisplay* button : _buttons) {
        // Taking off the bar's position turns the parent's units into the bar's own. That is
        // enough only while the bar is not scaled.
        if (isTapped(*button, {point.x - x(), point.y - y()})) return button;
    }
    return nullptr;
}

PowerUpDisplay* PowerUpBar::find(std::string_view itemCode) const {
    for (PowerUpDisplay* button : _buttons) {
        if (button->type() == itemCode) return button;
    }
    ErrorReporter::getInstance().reportWarning("No power-up has the item code " + std::string(itemCode));
    return nullptr;
}

void PowerUpBar::updateQuantities() {
    for (PowerUpDisplay* button : _buttons)
        button->setQuantity(LoginInformation::getInstance().getInventoryItemCount(button->type()));
}

void PowerUpBar::update(double offset) {
    for (PowerUpDisplay* button : _buttons) button->update(offset);
}
