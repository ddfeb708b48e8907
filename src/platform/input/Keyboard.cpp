/*
 * Passes typed input to the one object that has the focus; keys then go on to the stage, while
 * text does not. Each call reads `_focus` anew, because a handler may move it. The input method is
 * started, stopped and placed along with the focus.
 */
#include "platform/input/Keyboard.hpp"

#include "base/ErrorTrap.hpp"
#include "base/Strings.hpp"

#include <array>
#include <utility>

void Keyboard::focus(Typing& typing) {
    if (_focus == &typing) return;
    // The new owner is set before the old one is told. If the old one calls unfocus() from
    // loseFocus(), that does nothing and does not stop the input method.
    Typing* before = std::exchange(_focus, &typing);
    if (before) before->loseFocus();
    if (_focus == &typing) startMethod(); // The previous owner may have taken the focus back.
}

void Keyboard::unfocus(const Typing& typing) {
    if (_focus != &typing) return;
    _focus = nullptr;
    stopMethod();
}

void Keyboard::updateFocus() {
    if (!_focus) return;
    const std::optional<Rect> caret = _focus->caretOnStage();
    if (!caret) {
        // unfocus() clears `_focus`, so the object is remembered here to be told afterwards.
        Typing& unseen = *_focus;
        unfocus(unseen);
        unseen.loseFocus();
    } else if (*caret != _caret) {
        // The caret is stored so that the input method hears of it only when it has moved.
        placeMethod(_caret = *caret);
    }
}

void Keyboard::pressKey(KeyEvent& key) {
    ErrorTrap::run(key.type, [&] {
        if (_focus) _focus->pressKey(key);
    });
    ErrorTrap::run(key.type, [&] { _stage.send(key); });
}

void Keyboard::typeText(std::string_view text) {
    ErrorTrap::run("typing", [&] {
        if (_focus) _focus->typeText(text);
    });
}

void Keyboard::showUnfinished(std::string_view text, int caret) {
    ErrorTrap::run("typing", [&] {
        if (_focus) _focus->showUnfinished(text, caret);
    });
}

void Keyboard::type(std::string_view text) {
    for (const char32_t character : toCodePoints(text)) {
        KeyEvent key(EventType::KEY_DOWN);
        key.character = character;
        key.code = codeOf(character);
        pressKey(key);
        // If the key has moved the focus, the text goes to the new owner.
        typeText(toUtf8({&character, 1}));
    }
}

int Keyboard::codeOf(char32_t character) {
    // Punctuation has the key codes of an American keyboard.
    struct Signs {
        std::u32string_view written;
        int code;
    };
    static constexpr std::array SIGNS {
        Signs {U")", '0'},   Signs {U"!", '1'},  Signs {U"@", '2'},  Signs {U"#", '3'},   Signs {U"$", '4'},
        Signs {U"%", '5'},   Signs {U"^", '6'},  Signs {U"&", '7'},  Signs {U"*", '8'},   Signs {U"(", '9'},
        Signs {U";:", 186},  Signs {U"=+", 187}, Signs {U",<", 188}, Signs {U"-_", 189},  Signs {U".>", 190},
        Signs {U"/?", 191},  Signs {U"`~", 192}, Signs {U"[{", 219}, Signs {U"\\|", 220}, Signs {U"]}", 221},
        Signs {U"'\"", 222},
    };
    if (character >= 'a' && character <= 'z') return static_cast<int>(character) - 'a' + 'A';
    // Without the table, '%' would return its own value 37, which is Key::LEFT. It returns '5'
    // instead, the key that it shares.
    for (const Signs& signs : SIGNS)
        if (signs.written.find(character) != signs.written.npos) return signs.code;
    // Digits, capital letters and the space are their own key codes.
    return static_cast<int>(character);
}
