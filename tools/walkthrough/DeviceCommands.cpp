/*
 * Turns the numbers and words of a step into calls on the player's options, device and clock. The
 * functions read them without checking how many there are, so each relies on its form in the table
 * at the end: one number per N, one word per W or T. What uses the keyboard or takes it away ends
 * with a frame, so that the application can react before the next line is played.
 */
#include "base/Numbers.hpp"
#include "walkthrough/Command.hpp"
#include "walkthrough/Player.hpp"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace {

struct NamedKey {
    std::string_view name;
    int code;
    std::uint32_t character;
};
// The character is 0 for keys that carry none; enter, tab, escape and backspace carry their
// control characters.
constexpr std::array KEYS {
    NamedKey {"enter", Key::ENTER, 13},      NamedKey {"tab", Key::TAB, 9},
    NamedKey {"escape", Key::ESCAPE, 27},    NamedKey {"backspace", Key::BACKSPACE, 8},
    NamedKey {"delete", Key::DELETE_KEY, 0}, NamedKey {"left", Key::LEFT, 0},
    NamedKey {"right", Key::RIGHT, 0},       NamedKey {"up", Key::UP, 0},
    NamedKey {"down", Key::DOWN, 0},         NamedKey {"home", Key::HOME, 0},
    NamedKey {"end", Key::END, 0},           NamedKey {"back", Key::BACK, 0},
    NamedKey {"search", Key::SEARCH, 0},     NamedKey {"menu", Key::MENU, 0},
};

// Before the start this changes the options that the device will be built from. Later setup()
// would throw, so the device itself is resized, and a run of no time follows, with the
// application's check.
void resizeWindow(WalkthroughPlayer& player, const WalkthroughStep& step) {
    const int width = toInt(step.numbers[0]);
    const int height = toInt(step.numbers[1]);
    if (player.isRunning()) {
        player.device().resizeWindow(width, height);
        player.passSeconds(0);
    } else {
        player.setup().width = width;
        player.setup().height = height;
    }
}

// Throws once the application runs. The start adds the number of restarts, so after "seed 5" a
// player with 2 restarts starts with 7.
void setSeed(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.setup().seed = static_cast<std::uint64_t>(toInt(step.numbers[0]));
}

void passTime(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.passSeconds(step.numbers[0]);
}

void type(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.device().keyboard().type(step.words[0]);
    player.passFrame();
}

void pressKey(WalkthroughPlayer& player, const WalkthroughStep& step) {
    const auto* known = std::ranges::find(KEYS, step.words[0], &NamedKey::name);
    if (known == KEYS.end()) throw std::runtime_error("there is no key " + step.words[0]);
    KeyEvent key(EventType::KEY_DOWN);
    key.code = known->code;
    key.character = known->character;
    player.device().keyboard().pressKey(key);
    player.passFrame();
}

// The time passes while the application is in the background; the frame at the end is its first
// one back.
void goToBackground(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.device().setInBackground(true);
    player.passSeconds(step.numbers[0]);
    player.device().setInBackground(false);
    player.passFrame();
}

void useAnotherWindow(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.device().setHasKeyboard(false);
    player.passSeconds(step.numbers[0]);
    player.device().setHasKeyboard(true);
    player.passFrame();
}

void savePicture(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.savePicture(step.words[0]);
}

} // namespace

WalkthroughCommands deviceCommands() {
    using Kind = WalkthroughCommand::Kind;
    return {
        {"window N N", resizeWindow, Kind::Setup},
        {"seed N", setSeed, Kind::Setup},
        {"wait N", passTime},
        {"type T", type},
        {"key W", pressKey},
        {"background N", goToBackground},
        {"another window N", useAnotherWindow},
        {"picture W", savePicture},
    };
}
