/*
 * Turns SDL's key, text and editing events into calls on a Keyboard, and gives that Keyboard the
 * system's clipboard and text input. Each event is seen with its neighbours: a key going down
 * looks ahead for the text it writes, and a text looks back for a shortcut that should have
 * written none. A key event is put together from the key's number, its place on the keyboard and
 * the modifiers held with it. Nothing is kept between events, so the caller must hand over the
 * neighbours each time.
 */
#include "platform/input/SystemKeyboard.hpp"

#include "base/Numbers.hpp"
#include "base/Strings.hpp"

#include <SDL.h>

#include <algorithm>
#include <array>

namespace {

class SystemKeyboard : public Keyboard {
public:
    explicit SystemKeyboard(Device& device) : Keyboard(device.stage()), _device(device) {}
    std::string clipboard() const override {
        // SDL allocates this text, so SDL_free has to release it. That happens after the returned
        // string has been copied from it.
        const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        return text ? text.get() : "";
    }
    // The view need not end in a zero byte, which SDL relies on, so it is copied into a string
    // first.
    void setClipboard(std::string_view text) override { SDL_SetClipboardText(std::string(text).c_str()); }

private:
    void startMethod() override { SDL_StartTextInput(); }
    void stopMethod() override { SDL_StopTextInput(); }
    void placeMethod(const Rect& caretOnStage) override {
        const Rect caret = _device.toWindow(caretOnStage);
        const SDL_Rect place {toInt(caret.x), toInt(caret.y), toInt(caret.width), toInt(caret.height)};
        SDL_SetTextInputRect(&place);
    }

    // This is only a reference, so the device must outlive the keyboard.
    Device& _device;
};

struct KeyOfSystem {
    SDL_Keycode system;
    int code;
};
// Several system keys may share a code: both Shift keys give Key::SHIFT, and locationOf() tells
// them apart.
constexpr std::array KEYS {
    KeyOfSystem {SDLK_RETURN, Key::ENTER},
    KeyOfSystem {SDLK_KP_ENTER, Key::ENTER},
    KeyOfSystem {SDLK_BACKSPACE, Key::BACKSPACE},
    KeyOfSystem {SDLK_TAB, Key::TAB},
    KeyOfSystem {SDLK_ESCAPE, Key::ESCAPE},
    KeyOfSystem {SDLK_PAGEUP, Key::PAGE_UP},
    KeyOfSystem {SDLK_PAGEDOWN, Key::PAGE_DOWN},
    KeyOfSystem {SDLK_END, Key::END},
    KeyOfSystem {SDLK_HOME, Key::HOME},
    KeyOfSystem {SDLK_LEFT, Key::LEFT},
    KeyOfSystem {SDLK_UP, Key::UP},
    KeyOfSystem {SDLK_RIGHT, Key::RIGHT},
    KeyOfSystem {SDLK_DOWN, Key::DOWN},
    KeyOfSystem {SDLK_INSERT, Key::INSERT},
    KeyOfSystem {SDLK_DELETE, Key::DELETE_KEY},
    KeyOfSystem {SDLK_LSHIFT, Key::SHIFT},
    KeyOfSystem {SDLK_RSHIFT, Key::SHIFT},
    KeyOfSystem {SDLK_LCTRL, Key::CONTROL},
    KeyOfSystem {SDLK_RCTRL, Key::CONTROL},
    KeyOfSystem {SDLK_LALT, Key::ALT},
    KeyOfSystem {SDLK_RALT, Key::ALT},
    KeyOfSystem {SDLK_AC_BACK, Key::BACK},
    KeyOfSystem {SDLK_AC_SEARCH, Key::SEARCH},
    KeyOfSystem {SDLK_MENU, Key::MENU},
};

// SDL numbers a writing key by its character, and sets SDLK_SCANCODE_MASK for a key that is known
// only by its place. So 'a' (97) passes, while an arrow key, Tab (9) and Delete (127) do not.
bool writes(SDL_Keycode key) {
    return key >= SDLK_SPACE && key != SDLK_DELETE && !(key & SDLK_SCANCODE_MASK);
}

/// The key in this place on an American keyboard, where the player's own key writes no Latin letter. So the shortcuts
/// work with every alphabet.
SDL_Keycode latinKeyOf(const SDL_Keysym& pressed) {
    constexpr SDL_Keycode FIRST_OTHER_ALPHABET = 0x370;
    const SDL_Scancode place = pressed.scancode;
    const bool isLetter = place >= SDL_SCANCODE_A && place <= SDL_SCANCODE_Z;
    // Letters below 0x370, where Greek begins, are kept: a French Q on the American place of A
    // stays Q. A Cyrillic letter on the place of C is replaced: SDL_SCANCODE_C is SDL_SCANCODE_A +
    // 2, so the result is SDLK_a + 2, which is 'c'.
    if (!isLetter || !writes(pressed.sym) || pressed.sym < FIRST_OTHER_ALPHABET) return pressed.sym;
    return SDLK_a + static_cast<int>(place - SDL_SCANCODE_A);
}

int codeOf(SDL_Keycode key) {
    if (const auto* known = std::ranges::find(KEYS, key, &KeyOfSystem::system); known != KEYS.end()) return known->code;
    if (writes(key)) return Keyboard::codeOf(static_cast<char32_t>(key));
    // Without the mask the number is a scan code, and these run in sequence: F5 lies four after F1
    // and gives Key::F1 + 4.
    const int scanCode = key & ~SDLK_SCANCODE_MASK;
    if (scanCode >= SDL_SCANCODE_F1 && scanCode <= SDL_SCANCODE_F12) return Key::F1 + scanCode - SDL_SCANCODE_F1;
    if (scanCode >= SDL_SCANCODE_KP_1 && scanCode <= SDL_SCANCODE_KP_9) return '1' + scanCode - SDL_SCANCODE_KP_1;
    // SDL places the pad's 0 after its 9, so the range above does not cover it.
    if (scanCode == SDL_SCANCODE_KP_0) return '0';
    // An unknown key is 0 and stays 0, which toKeyEvent() treats as a missing code.
    return key;
}

KeyEvent::Location locationOf(SDL_Keycode key) {
    if (key == SDLK_LSHIFT || key == SDLK_LCTRL || key == SDLK_LALT) return KeyEvent::Location::Left;
    if (key == SDLK_RSHIFT || key == SDLK_RCTRL || key == SDLK_RALT) return KeyEvent::Location::Right;
    const int scanCode = key & ~SDLK_SCANCODE_MASK;
    // The mask must be tested too: 'a' is 97, which as a scan code would lie between Num Lock (83)
    // and the pad's period (99).
    if (key & SDLK_SCANCODE_MASK && scanCode >= SDL_SCANCODE_NUMLOCKCLEAR && scanCode <= SDL_SCANCODE_KP_PERIOD)
        return KeyEvent::Location::Pad;
    return KeyEvent::Location::Standard;
}

// When no text follows, the character is the key's own, without Shift: Shift and A give 'a' with
// the shift flag set. From a longer text only the first code point is taken.
KeyEvent toKeyEvent(const SDL_KeyboardEvent& event, const SDL_Event* next) {
    const SDL_Keycode pressed = event.keysym.sym;
    KeyEvent key(EventType::KEY_DOWN);
    key.code = codeOf(latinKeyOf(event.keysym));
    key.location = locationOf(pressed);
    key.shift = event.keysym.mod & KMOD_SHIFT;
    key.control = event.keysym.mod & KMOD_CTRL;
    // Some systems report AltGr as Ctrl and Alt, others as a key of its own.
    key.alt = event.keysym.mod & (KMOD_ALT | KMOD_MODE);
    // The text that a key writes follows it at once: only the system knows the player's keyboard.
    if (next && next->type == SDL_TEXTINPUT && *next->text.text)
        key.character = toCodePoints(next->text.text).front();
    else if (writes(pressed))
        key.character = static_cast<std::uint32_t>(pressed);
    else if (key.code < ' ' && key.code != Key::SHIFT && key.code != Key::CONTROL && key.code != Key::ALT)
        key.character = static_cast<std::uint32_t>(key.code);
    if (key.code == 0) key.code = Keyboard::codeOf(key.character); // The system has no name for some that write.
    return key;
}

/// Whether this key does something and writes nothing. In some alphabets the system reports its letter all the same.
bool isShortcut(const SDL_Event& event) {
    if (event.type != SDL_KEYDOWN) return false;
    // When Ctrl itself goes down, an input method may finish a text that the player wants to keep.
    const bool isNamedByPlace = event.key.keysym.sym & SDLK_SCANCODE_MASK;
    // No next event is passed, so the key is judged by its own letter and not by the text in
    // question.
    return !isNamedByPlace && toKeyEvent(event.key, nullptr).isShortcut();
}

} // namespace

std::unique_ptr<Keyboard> makeSystemKeyboard(Device& device) {
    return std::make_unique<SystemKeyboard>(device);
}

void takeTyping(const SDL_Event* previous, const SDL_Event& event, const SDL_Event* next, Keyboard& keyboard) {
    if (event.type == SDL_KEYDOWN) {
        KeyEvent key = toKeyEvent(event.key, next);
        // Neither the key nor its character gave a code here. A text that follows still arrives
        // through its own event.
        if (key.code != 0) keyboard.pressKey(key);
    }
    if (event.type == SDL_TEXTINPUT && !(previous && isShortcut(*previous))) keyboard.typeText(event.text.text);
    if (event.type == SDL_TEXTEDITING) keyboard.showUnfinished(event.edit.text, event.edit.start);
}
