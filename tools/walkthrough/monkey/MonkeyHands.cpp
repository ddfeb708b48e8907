#include "walkthrough/monkey/MonkeyHands.hpp"

#include "base/Numbers.hpp"
#include "base/PlayArea.hpp"
#include "walkthrough/Script.hpp"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <stdexcept>
#include <utility>

namespace {

constexpr double MILLISECONDS_PER_SECOND = 1000;
/// A longer wait is split, so that no screen comes and goes unseen.
constexpr double LONGEST_WAIT_SECONDS = 1;
/// The pointer also goes this far outside the play area.
constexpr double MARGIN = 20;

std::string wordsFor(Point place) {
    return toText(toInt(std::round(place.x))) + " " + toText(toInt(std::round(place.y)));
}

/// Differs from the application's own seed, and for each `monkey` line of a walkthrough.
std::uint64_t seedFor(WalkthroughPlayer& player) {
    const auto now = static_cast<std::uint64_t>(player.device().clock().runTime());
    return ~player.options().seed ^ (now << 32U);
}

} // namespace

MonkeyHands::MonkeyHands(WalkthroughPlayer& player, WalkthroughCommands moreCommands, const std::string& recordName)
    : _player(player), _commands(std::move(moreCommands)), _random(seedFor(player)),
      _recordFile(player.pictureFolder() / recordName) {
    for (const auto& table : {deviceCommands(), pointerCommands()})
        _commands.insert(_commands.end(), table.begin(), table.end());
    std::filesystem::create_directories(player.pictureFolder());
    _record.open(_recordFile);
    noteScreen();
}

std::vector<MonkeyHands::Target> MonkeyHands::targets() const {
    const StageContents contents = _player.look();
    const Pointers& pointers = _player.device().pointers();
    std::vector<Target> found;
    for (const StageContents::Item& item : contents.tappable(pointers))
        found.push_back({item.words, _player.toLayout(item.middle())});
    for (const std::string& name : _silentTargets) {
        const StageContents::Target target = contents.findTarget(name, pointers);
        if (target.obstacle.empty()) found.push_back({name, _player.toLayout(target.middle)});
    }
    return found;
}

void MonkeyHands::play(const std::string& line, std::string_view remark) {
    _record << line << (remark.empty() ? "" : " # ") << remark << '\n' << std::flush;
    const auto step = readStep(line, _commands);
    if (!step) throw std::logic_error("not understood: " + line);
    step->command->play(_player, *step);
    noteScreen();
}

void MonkeyHands::noteScreen() {
    const std::string before = std::exchange(_screen, _player.screen());
    if (_screen == before) return;
    _screensSeen.insert(_screen.substr(0, _screen.find('/')));
    _record << "# " << _screen << " at " << toInt(_player.device().clock().runTime() / MILLISECONDS_PER_SECOND)
            << " s\n";
}

void MonkeyHands::wait(double seconds) {
    for (; seconds > LONGEST_WAIT_SECONDS; seconds -= LONGEST_WAIT_SECONDS)
        play("wait " + toText(LONGEST_WAIT_SECONDS));
    play("wait " + toText(std::ceil(seconds * 100) / 100));
}

void MonkeyHands::tap(const Target& target) {
    play("tap " + wordsFor(target.place), target.name);
}

bool MonkeyHands::tapAny(std::string_view beginning) {
    std::vector<Target> fitting = targets();
    std::erase_if(fitting, [&](const Target& target) { return !target.name.starts_with(beginning); });
    if (fitting.empty()) return false;
    tap(pick(fitting));
    return true;
}

std::size_t MonkeyHands::pickByWeight(const std::vector<double>& weights) {
    double rest = between(0, std::accumulate(weights.begin(), weights.end(), 0.));
    for (std::size_t index = 0; index + 1 < weights.size(); ++index) {
        rest -= weights[index];
        if (rest < 0) return index;
    }
    return weights.size() - 1;
}

double MonkeyHands::secondsAwake() const {
    return _player.device().clock().runTime() / MILLISECONDS_PER_SECOND - _secondsMinimised;
}

void MonkeyHands::fidget() {
    // A new window size is rare because it is slow: all art is drawn again.
    static constexpr std::pair<double, void (MonkeyHands::*)()> FIDGETS[] {
        {30, &MonkeyHands::tapAnywhere}, {10, &MonkeyHands::hover},   {18, &MonkeyHands::drag},
        {18, &MonkeyHands::swipe},       {5, &MonkeyHands::pinch},    {6, &MonkeyHands::type},
        {10, &MonkeyHands::pressKey},    {0.7, &MonkeyHands::resize}, {2, &MonkeyHands::minimise},
    };
    std::vector<double> weights;
    for (const auto& [weight, fidget] : FIDGETS) weights.push_back(weight);
    (this->*FIDGETS[pickByWeight(weights)].second)();
}

std::string MonkeyHands::somewhere() {
    return wordsFor({between(-MARGIN, PLAY_WIDTH + MARGIN), between(-MARGIN, PLAY_HEIGHT + MARGIN)});
}

std::string MonkeyHands::someTarget() {
    const std::vector<Target> all = targets();
    return all.empty() || chance(0.5) ? somewhere() : wordsFor(pick(all).place);
}

void MonkeyHands::tapAnywhere() {
    play("tap " + somewhere());
}

void MonkeyHands::hover() {
    play("move " + someTarget());
}

void MonkeyHands::drag() {
    play("press " + someTarget());
    while (chance(0.6)) {
        wait(between(0, 0.4));
        hover();
    }
    // Anything may happen while the button is down.
    if (chance(0.1)) pressKey();
    if (chance(0.1)) swipe();
    if (chance(0.02)) minimise();
    play("release");
}

void MonkeyHands::swipe() {
    const std::string from = someTarget();
    play("swipe " + from + " " + somewhere());
}

void MonkeyHands::pinch() {
    const std::string middle = somewhere();
    play("pinch " + middle + " " + pick({"0.2", "0.7", "1.5", "4"}));
}

void MonkeyHands::type() {
    play(
        "type "
        + pick({"a", "demo", "two words", "<b>&amp;\"'%s\\", "Größe 猫 🍪", "0123456789012345678901234567890123"}));
}

void MonkeyHands::pressKey() {
    play(
        "key "
        + pick({"enter", "enter", "tab", "escape", "backspace", "delete", "left", "right", "home", "end", "back"}));
}

void MonkeyHands::resize() {
    // Large windows are rare because their art takes long to draw.
    const bool isLarge = chance(0.06);
    play("window " + (isLarge ? "1280 960" : pick({"640 480", "320 240", "480 800", "601 449", "900 400", "97 61"})));
}

void MonkeyHands::minimise() {
    const int seconds = chance(0.05) ? 70 : toInt(between(0, 4));
    play("background " + toText(seconds));
    _secondsMinimised += seconds;
}
