#pragma once

#include "platform/display/Stage.hpp"

#include <optional>
#include <string>
#include <string_view>

/// Somebody that is typed into. It has the keyboard from Keyboard::focus() until another one takes it.
class Typing {
public:
    virtual ~Typing() = default;
    /// Every key, also Enter, Tab and the arrows, before the stage hears of it. Letters come again as typeText().
    virtual void pressKey(KeyEvent& key) = 0;
    virtual void typeText(std::string_view text) = 0; // UTF-8, as the keyboard or an input method finished it.
    /// What an input method is still working on, to be shown at the caret; empty when it is done or given up. The
    /// method's own caret stands behind so many of its code points.
    virtual void showUnfinished([[maybe_unused]] std::string_view text, [[maybe_unused]] int caret) {}
    virtual void loseFocus() = 0;                         // Someone else has the keyboard now, or nobody.
    virtual std::optional<Rect> caretOnStage() const = 0; // None while it cannot be seen.
};

/// Keys, typed text, input methods and the clipboard. Everything that is typed comes in here, whether a person does it
/// or a walkthrough. The device has one: Device::keyboard().
class Keyboard {
public:
    explicit Keyboard(Stage& stage) : _stage(stage) {}
    virtual ~Keyboard() = default;

    void focus(Typing& typing);         // Opens the soft keyboard where there is one. The one before loses the focus.
    void unfocus(const Typing& typing); // Harmless when it has no focus. Nobody is told; also for use in destructors.
    bool hasFocus(const Typing& typing) const { return _focus == &typing; }

    /// Takes the keyboard from whoever cannot be seen any more, and tells input methods where the caret is: they open
    /// their lists beside it. Called before each frame.
    void updateFocus();

    virtual std::string clipboard() const { return _clipboard; }
    virtual void setClipboard(std::string_view text) { _clipboard = text; }

    // What happens to the keys.
    void pressKey(KeyEvent& key); // To whoever has the focus, then as keyDown to the stage.
    void typeText(std::string_view text);
    void showUnfinished(std::string_view text, int caret);
    void type(std::string_view text);      // Both for each character, as if a person typed it.
    static int codeOf(char32_t character); // Of the key that usually writes it: see KeyEvent::code.

protected:
    virtual void startMethod() {} // The device's own side, see Window.
    virtual void stopMethod() {}
    virtual void placeMethod(const Rect&) {}

private:
    Stage& _stage;
    Typing* _focus = nullptr;
    Rect _caret;
    std::string _clipboard;
};
