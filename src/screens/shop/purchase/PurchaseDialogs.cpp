/*
 * Opens the dialogs around a purchase and the web page for buying crowns. Each dialog is stored in
 * the view's `question`, and the outcome reaches the caller through callbacks.
 */
#include "screens/shop/purchase/PurchaseDialogs.hpp"

#include "screens/common/ScreenView.hpp"
#include "screens/common/WebPage.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"

#include <utility>

void openCrownsPage(ScreenView& view, std::function<void()> leaveShop) {
    openWebPage(view, ProjectSettings::getInstance().purchaseCrownsURL, std::move(leaveShop));
}

void confirmPurchase(
    ScreenView& view, std::string_view question, const std::function<void()>& buy, std::function<void()> declined) {
    if (ProjectSettings::getInstance().crownsPurchaseFinalConfirmation) {
        view.question = confirm(question, buy, std::move(declined));
    } else {
        // Without the setting, `buy` runs before this function returns and `declined` is dropped,
        // so callers must be ready for the purchase at once.
        buy();
    }
}

void showNotEnoughCrowns(ScreenView& view, std::function<void()> leaveShop) {
    // The view is held by reference and must outlive the dialog. `leaveShop` is moved into the
    // lambda because the button acts after this function has returned.
    const auto buyCrowns = [&view, leaveShop = std::move(leaveShop)] { openCrownsPage(view, leaveShop); };
    const DialogButton ok {.id = "dialog_ok_alt", .name = "ok", .layout = DialogPopup::LAYOUT_RIGHT, .action = nullptr};
    const DialogButton addCrowns {
        .id = "store_addCrowns",
        .name = "addCrowns",
        .layout = DialogPopup::LAYOUT_LEFT,
        .action = buyCrowns,
        .closing = DialogClosing::AtOnce,
    };
    view.question = ask(ProjectSettings::getInstance().texts.message_notEnoughCrowns, {ok, addCrowns});
}
