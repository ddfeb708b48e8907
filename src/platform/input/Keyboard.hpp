#pragma once

#include "platform/display/Stage.hpp"

#include <optional>
#include <string>
#include <string_view>

/// An object that receives typed input. It has the focus from Keyboard::focus() until another one takes it.
class Typing {
public:
    virtual ~Typing() = default;
    /// Gets every key before the stage does, Enter, Tab and the arrows included. Letters also arrive through
    /// typeText().
    virtual void pressKey(KeyEvent& key) = 0;
    /// Gets finished text from the keyboard or an input method, as UTF-8.
    virtual void typeText(std::string_view text) = 0;
    /// Gets the text that an input method is still composing, to show it at the caret. It is empty when composing has
    /// ended. `caret` is the input method's own caret in that text, in code points.
    virtual void showUnfinished([[maybe_unused]] std::string_view text, [[maybe_unused]] int caret) {}
    virtual void loseFocus() = 0;
    /// Returns nothing while the object cannot be seen.
    virtual std::optional<Rect> caretOnStage() const = 0;
};

/// Keys, typed text, input methods and the clipboard. Everything that is typed comes in here, whether a person does it
/// or a walkthrough. The device has one: Device::keyboard().
class Keyboard {
public:
    explicit Keyboard(Stage& stage) : _stage(stage) {}
    virtual ~Keyboard() = default;

    /// Takes the focus from its previous owner, and opens the soft keyboard if there is one.
    void focus(Typing& typing);
    /// Does nothing when the object has no focus. It does not call loseFocus(), so a destructor may use it.
    void unfocus(const Typing& typing);
    bool hasFocus(const Typing& typing) const { return _focus == &typing; }

    /// Takes the focus from an object that can no longer be seen, and tells the input method where the caret is. The
    /// device calls this before each frame.
    void updateFocus();

    virtual std::string clipboard() const { return _clipboard; }
    virtual void setClipboard(std::string_view text) { _clipboard = text; }

    // The window and walkthroughs report input here.
    /// Passes the key to the object that has the focus, then sends it to the stage as KEY_DOWN.
    void pressKey(KeyEvent& key);
    void typeText(std::string_view text);
    void showUnfinished(std::string_view text, int caret);
    /// Calls pressKey() and typeText() for each character, as if a person typed the text.
    void type(std::string_view text);
    /// Returns the KeyEvent::code of the key that usually writes this character.
    static int codeOf(char32_t character);

protected:
    // The system's keyboard overrides these to control its input method.
    virtual void startMethod() {}
    virtual void stopMethod() {}
    virtual void placeMethod(const Rect&) {}

private:
    Stage& _stage;
    Typing* _focus = nullptr;
    Rect _caret;
    std::string _clipboard;
};
