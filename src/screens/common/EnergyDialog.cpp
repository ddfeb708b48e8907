/*
 * Fills in the dialog's text and its two buttons, depending on whether prizes can be redeemed. The
 * actions are left for the screen to add.
 */
#include "screens/common/EnergyDialog.hpp"

#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"

namespace {

constexpr double BUTTON_WIDTH = 138;
constexpr double BUTTON_HEIGHT = 39;

} // namespace

EnergyDialog::EnergyDialog(const ButtonIds& ids) {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    const bool hasPrizes = settings.prizeRedemptionAvailable;
    text = hasPrizes ? settings.texts.notEnoughEnergyText : settings.texts.notEnoughEnergyNoPrizesText;
    // Only the id depends on the prizes. The name is the same in both cases, so the button can be
    // found by it either way.
    play = {
        .id = hasPrizes ? ids.playForPrizes : ids.playForFun,
        .name = "playForCodes",
        .layout = DialogPopup::LAYOUT_LEFT,
        .width = BUTTON_WIDTH,
        .height = BUTTON_HEIGHT,
    };
    buyEnergy = {
        .id = ids.buyEnergy,
        .name = "buyEnergy",
        .layout = DialogPopup::LAYOUT_RIGHT,
        .width = BUTTON_WIDTH,
        .height = BUTTON_HEIGHT,
        .closing = DialogClosing::AtOnce,
    };
}
