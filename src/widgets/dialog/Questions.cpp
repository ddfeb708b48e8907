/*
 * Builds ready-made questions on the one shared dialog. showNotice() and confirm() only choose
 * buttons and pass them to ask(), which fills the dialog and opens it. An answer does not run its
 * action directly: it stores the action and calls remove(), and the stored action runs once the
 * dialog reports that it has closed.
 */
#include "widgets/dialog/Questions.hpp"

#include "framework/sound/SoundManager.hpp"
#include "widgets/Layout.hpp"
#include "widgets/UiSounds.hpp"
#include "widgets/buttons/SimpleCustomBitmapButton.hpp"

#include <algorithm>
#include <memory>

namespace {

void fillDialog(std::string_view text, const std::vector<DialogButton>& buttons, DialogLook look) {
    DialogPopup& dialog = DialogPopup::getInstance();
    // The reset must come first, as it removes the last question's buttons and restores the size.
    // The width must precede the buttons, whose x is computed from it.
    dialog.reset();
    if (look.width > 0) dialog.setWidth(look.width);
    dialog.setText(text);
    if (look.textSize > 0) dialog.setMessageFormat(TextStyle {.size = look.textSize}.format());
    for (const DialogButton& button : buttons) {
        const auto made = std::make_shared<SimpleCustomBitmapButton>(button.id, button.width, button.height);
        made->setOverSound(SoundManager::getInstance().getSoundIDByName(SOUND_HOVER));
        dialog.addButton(made, button.name, button.layout);
    }
}

} // namespace

DialogButton okButton(std::function<void()> action) {
    return {.id = "dialog_ok", .name = "ok", .width = 149, .height = 57, .action = std::move(action)};
}

// The buttons keep views of their names and sounds, which are read when the answer comes, so those
// characters must outlive the question.
Question ask(
    std::string_view text, std::vector<DialogButton> buttons, std::function<void()> cancelled, DialogLook look) {
    fillDialog(text, buttons, look);

    // The answer chooses what happens, and it happens when the dialog has closed.
    const auto outcome = std::make_shared<std::function<void()>>(std::move(cancelled));
    const auto answered = [outcome, buttons = std::move(buttons)](std::string_view name) {
        // The corner button answers "cancel", which is normally not in the list, so the search
        // ends at end(). A listed button with that name would also answer for the corner.
        const auto chosen = std::ranges::find(buttons, name, &DialogButton::name);
        const bool isCorner = chosen == buttons.end();
        playSound(isCorner ? SOUND_CLICK : chosen->sound);
        // A null action replaces `cancelled` as well, so that button just closes the dialog.
        if (!isCorner) *outcome = chosen->action;
        DialogPopup::getInstance().remove(!isCorner && chosen->closing == DialogClosing::AtOnce);
    };
    const auto closed = [outcome] {
        if (*outcome) (*outcome)();
    };
    return DialogPopup::getInstance().display(answered, closed);
}

Question showNotice(std::string_view text, std::function<void()> closed, DialogLook look) {
    // Both ways out get the same callback, but only the stored one runs, so it is called once.
    return ask(text, {okButton(closed)}, closed, look);
}

Question confirm(std::string_view text, std::function<void()> yes, std::function<void()> no, DialogLook look) {
    const DialogButton yesButton {
        .id = "dialog_yes",
        .name = "yes",
        .layout = DialogPopup::LAYOUT_RIGHT,
        .action = std::move(yes),
        .closing = DialogClosing::AtOnce,
    };
    // `no` is copied here because the corner needs it too.
    const DialogButton noButton {.id = "dialog_no", .name = "no", .layout = DialogPopup::LAYOUT_LEFT, .action = no};
    return ask(text, {yesButton, noButton}, no, look);
}
