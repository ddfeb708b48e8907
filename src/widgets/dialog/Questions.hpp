#pragma once

#include "widgets/UiSounds.hpp"
#include "widgets/dialog/DialogPopup.hpp"

#include <functional>
#include <string_view>
#include <vector>

// These functions open the game's dialog. Keep the Question that they return, as a rule in the screen's view: dropping
// it closes the dialog at once, and no callback is called. A callback runs after the dialog has closed, so it may open
// the next one.

using Question = DialogPopup::Question;

/// Whether the dialog shrinks away after an answer, or is gone at once because something else is about to cover it.
enum class DialogClosing { Animated, AtOnce };

/// A button on the dialog's bottom row.
struct DialogButton {
    /// The id of its definition.
    std::string_view id;
    /// The name of its display object.
    std::string_view name;
    std::string_view layout = DialogPopup::LAYOUT_CENTER;
    double width = 124;
    double height = 32;
    /// May be null.
    std::function<void()> action;
    DialogClosing closing = DialogClosing::Animated;
    std::string_view sound = SOUND_CLICK;
};

/// The large button "ok" of a notice.
DialogButton okButton(std::function<void()> action);

/// The size of the dialog and of its letters. A 0 keeps the usual value.
struct DialogLook {
    double width = 0;
    double textSize = 0;
};

/// Shows a message with any buttons. `cancelled` is called when the player closes the dialog by its corner.
[[nodiscard]] Question ask(
    std::string_view text, std::vector<DialogButton> buttons, std::function<void()> cancelled = nullptr,
    DialogLook look = {});

/// Shows a message with the button "ok". `closed` is called however the player closes it.
[[nodiscard]] Question showNotice(std::string_view text, std::function<void()> closed = nullptr, DialogLook look = {});

/// Shows a question with the buttons "yes", which closes it at once, and "no". Closing it by its corner means no.
[[nodiscard]] Question confirm(
    std::string_view text, std::function<void()> yes, std::function<void()> no = nullptr, DialogLook look = {});
