/*
 * Passes keys and text to the one Typing that has the focus, and keys to the stage after it.
 */
#include "platform/Keyboard.hpp"

#include "platform/ErrorTrap.hpp"

#include <utility>

void Keyboard::focus(Typing& typing) {
    if (_focus == &typing) return;
    // The new focus is set before loseFocus() runs, so unfocus(*before) called from there returns
    // early.
    Typing* before = std::exchange(_focus, &typing);
    if (before) before->loseFocus();
    if (_focus == &typing) startMethod(); // Unless the other one took it back.
}

void Keyboard::unfocus(const Typing& typing) {
    if (_focus != &typing) return;
    _focus = nullptr;
    stopMethod();
}

void Keyboard::pressKey(KeyEvent& key) {
    ErrorTrap::run([&] {
        if (_focus) _focus->pressKey(key);
    });
    ErrorTrap::run([&] { _stage.send(key); });
}

void Keyboard::typeText(std::string_view text) {
    ErrorTrap::run([&] {
        if (_focus) _focus->typeText(text);
    });
}

void Keyboard::showUnfinished(std::string_view text, int caret) {
    ErrorTrap::run([&] {
        if (_focus) _focus->showUnfinished(text, caret);
    });
}
