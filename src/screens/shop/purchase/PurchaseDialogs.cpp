#include "screens/shop/purchase/PurchaseDialogs.hpp"

#include "platform/device/Device.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"

#include <utility>

void openCrownsPage() {
    Device::current().openLink(ProjectSettings::getInstance().purchaseCrownsURL);
}

Question showNotEnoughCrowns(std::function<void()> leaveShop) {
    const auto buyCrowns = [leaveShop = std::move(leaveShop)] {
        openCrownsPage();
        leaveShop();
    };
    const DialogButton ok {.id = "dialog_ok_alt", .name = "ok", .layout = DialogPopup::LAYOUT_RIGHT, .action = nullptr};
    const DialogButton addCrowns {
        .id = "store_addCrowns",
        .name = "addCrowns",
        .layout = DialogPopup::LAYOUT_LEFT,
        .action = buyCrowns,
        .closing = DialogClosing::AtOnce,
    };
    return ask(ProjectSettings::getInstance().texts.message_notEnoughCrowns, {ok, addCrowns});
}
