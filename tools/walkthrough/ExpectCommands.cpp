/*
 * Checks what the application shows, either at once or by playing on until it fits. Each check is
 * a Condition that returns a complaint or an empty string; within() wraps it into a function for
 * the table, which hands it to the player's waitUntil(). The same condition therefore serves an
 * "expect" line and a "wait" line, and its complaint becomes the message of the failure.
 */
#include "walkthrough/Command.hpp"
#include "walkthrough/Player.hpp"

namespace {

constexpr double WAIT_SECONDS = 60;

/// Returns what is wrong, or nothing when the line's condition holds.
using Condition = std::string (*)(WalkthroughPlayer& player, const WalkthroughStep& step);

std::string isScreen(WalkthroughPlayer& player, const WalkthroughStep& step) {
    const std::string screen = player.screen();
    // The added slashes make whole parts of the name match: "game" fits "game/map", because
    // "game/map/" starts with "game/", but it does not fit "gamepad".
    if ((screen + "/").starts_with(step.words[0] + "/")) return "";
    return "expected the screen " + step.words[0] + ", but it is " + screen;
}

std::string showsName(WalkthroughPlayer& player, const WalkthroughStep& step) {
    return player.look().named(step.words[0]).empty() ? "nothing named " + step.words[0] + " is visible" : "";
}

std::string lacksName(WalkthroughPlayer& player, const WalkthroughStep& step) {
    return player.look().named(step.words[0]).empty() ? "" : step.words[0] + " is visible";
}

std::string showsText(WalkthroughPlayer& player, const WalkthroughStep& step) {
    return player.look().hasText(step.words[0]) ? "" : "no text says \"" + step.words[0] + "\"";
}

std::string lacksText(WalkthroughPlayer& player, const WalkthroughStep& step) {
    return player.look().hasText(step.words[0]) ? "a text says \"" + step.words[0] + "\"" : "";
}

std::string says(WalkthroughPlayer& player, const WalkthroughStep& step) {
    const std::string& name = step.words[0];
    const StageContents contents = player.look();
    // A missing object gets the complaint of showsName(), since listing its texts would hide the
    // real reason.
    if (contents.named(name).empty()) return showsName(player, step);
    if (contents.hasText(step.words[1], name)) return "";
    return name + " does not say \"" + step.words[1] + "\"; its texts: " + contents.listTexts(name);
}

// The returned function outlives this call, so it copies the seconds and the condition. The inner
// one may refer to its surroundings, as waitUntil() is done with it before they go.
auto within(double seconds, Condition condition) {
    return [=](WalkthroughPlayer& player, const WalkthroughStep& step) {
        player.waitUntil(seconds, [&] { return condition(player, step); });
    };
}

// With 0 seconds the end is already reached at the first complaint, so the condition is tried once
// and no frame passes.
auto expect(Condition condition) {
    return within(0, condition);
}

auto waitFor(Condition condition) {
    return within(WAIT_SECONDS, condition);
}

void expectScreenLater(WalkthroughPlayer& player, const WalkthroughStep& step) {
    player.passSeconds(step.numbers[0]);
    expect(isScreen)(player, step);
}

} // namespace

WalkthroughCommands expectCommands() {
    return {
        {"expect screen W", expect(isScreen)},
        {"expect W", expect(showsName)},
        {"expect no W", expect(lacksName)},
        {"expect text T", expect(showsText)},
        {"expect no text T", expect(lacksText)},
        {"expect W says T", expect(says)},
        {"wait for W", waitFor(isScreen)},
        {"wait for name W", waitFor(showsName)},
        {"wait for no W", waitFor(lacksName)},
        {"wait for text T", waitFor(showsText)},
        {"wait for no text T", waitFor(lacksText)},
        {"wait until W says T", waitFor(says)},
        {"after N seconds expect screen W", expectScreenLater},
    };
}
