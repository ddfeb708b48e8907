#include "walkthrough/monkey/Monkey.hpp"

#include "base/Numbers.hpp"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>
#include <stdexcept>
#include <utility>

namespace {

constexpr double TRAPPED_SECONDS = 60;

// How much likelier a tap on a target is than on an ordinary one that has never been tapped.
constexpr double WANTED_WEIGHT = 8;
constexpr double SHUNNED_WEIGHT = 0.01;
/// With this weight it taps nothing, so that it is not forced to tap what it shuns.
constexpr double NO_TAP_WEIGHT = 0.2;

// The chances of each move.
constexpr double FIDGET_CHANCE = 0.2;
constexpr double DOUBLE_TAP_CHANCE = 0.1;
constexpr double TROUBLE_CHANCE = 0.05;
constexpr double RECOVERY_CHANCE = 0.03;
constexpr double INTERRUPTION_CHANCE = 0.1;
constexpr double PAINT_CHANCE = 0.03;
constexpr double ZOOM_OUT_CHANCE = 0.01;

// The chances of each errand.
constexpr double BAD_DAY_CHANCE = 0.4;
constexpr double GO_HOME_CHANCE = 0.3;

/// So long before it is cut short, it begins to keep the application waiting.
constexpr double LAST_SECONDS = 30;

/// The longest pause between two moves, in seconds. Each errand has one of these. Haste finds what goes wrong in fades.
constexpr double PACES[] {0.15, 0.6, 1.2};

bool isAmong(const std::string& name, const std::vector<std::string_view>& beginnings) {
    return std::ranges::any_of(beginnings, [&](std::string_view beginning) { return name.starts_with(beginning); });
}

class Monkey {
public:
    Monkey(MonkeyHands& hands, MonkeyGuide& guide) : _hands(hands), _guide(guide), _player(hands.player()) {}

    void play(double seconds) {
        playUntil(now() + seconds);
        goHome();
    }

    /// Stops wherever it is.
    void playCutShort(double seconds) {
        const double end = now() + seconds;
        playUntil(end - LAST_SECONDS);
        _guide.keepWaiting(_hands);
        const MonkeyErrand errand = _hands.pick(_guide.errands());
        while (now() < end) move(errand, PACES[0]);
    }

private:
    double now() const { return _player.device().clock().runTime() / 1000; }
    double secondsWithoutLife() const { return _hands.secondsAwake() - _lastSignOfLife; }

    void playUntil(double end) {
        while (now() < end) {
            const MonkeyErrand errand = _hands.pick(_guide.errands());
            runErrand(errand, std::min(end, now() + errand.seconds * _hands.between(0.5, 1)));
            if (_hands.chance(GO_HOME_CHANCE)) goHome();
        }
    }

    void runErrand(const MonkeyErrand& errand, double end) {
        // Trouble may be left from a run that was cut short. It lasts for the first errand.
        const bool isBadDay = std::exchange(_isFirstErrand, false) || _hands.chance(BAD_DAY_CHANCE);
        const double pace = _hands.pick(PACES);
        while (now() < end) {
            if (isBadDay && _hands.chance(TROUBLE_CHANCE)) _guide.makeTrouble(_hands);
            if (isBadDay && _hands.chance(RECOVERY_CHANCE)) _guide.endTrouble(_hands);
            if (isBadDay && _hands.targets().empty() && _hands.chance(INTERRUPTION_CHANCE)) _guide.interrupt(_hands);
            move(errand, pace);
        }
        _guide.endTrouble(_hands);
    }

    void goHome() {
        const MonkeyErrand errand = _guide.wayHome();
        const std::string home(_guide.homeScreen());
        const double end = _hands.secondsAwake() + errand.seconds;
        while (!(_player.screen() + "/").starts_with(home + "/")) {
            if (_hands.secondsAwake() > end)
                throw std::runtime_error("trapped: found no way to " + home + " in " + toText(errand.seconds) + " s");
            move(errand, PACES[1]);
        }
        const double arrival = _hands.secondsAwake();
        _guide.checkAtHome(_hands);
        // The check may wait for minutes with nothing to do.
        _lastSignOfLife += _hands.secondsAwake() - arrival;
    }

    void move(const MonkeyErrand& errand, double pace) {
        // When nothing happens, a person undoes the zoom, which may hide all buttons, and tries other buttons.
        const bool isLost = secondsWithoutLife() > TRAPPED_SECONDS / 4;
        if (_hands.chance(isLost ? 0.5 : ZOOM_OUT_CHANCE)) _hands.zoomOut();

        if (_hands.chance(FIDGET_CHANCE)) {
            _hands.fidget();
        } else if (isLost) {
            tapSomething({});
        } else if (!_hands.chance(errand.skill) || !_guide.actWithSkill(_hands)) {
            tapSomething(errand);
        }
        _hands.wait(_hands.between(0, pace));
        if (_hands.chance(PAINT_CHANCE)) _player.device().screenshot();
        watchForTrap();
    }

    void tapSomething(const MonkeyErrand& errand) {
        const std::vector<MonkeyHands::Target> targets = _hands.targets();
        const std::string screen = _player.screen() + " ";
        std::vector<double> weights;
        for (const MonkeyHands::Target& target : targets) {
            // What has been tapped often is less interesting.
            const double novelty = 1 / std::sqrt(1 + _tapCounts[screen + target.name]);
            const double ordinary = isAmong(target.name, errand.shunned) ? SHUNNED_WEIGHT * novelty : novelty;
            weights.push_back(isAmong(target.name, errand.wanted) ? WANTED_WEIGHT : ordinary);
        }
        weights.push_back(NO_TAP_WEIGHT);

        const std::size_t choice = _hands.pickByWeight(weights);
        if (choice == targets.size()) return;
        ++_tapCounts[screen + targets[choice].name];
        _hands.tap(targets[choice]);
        if (_hands.chance(DOUBLE_TAP_CHANCE)) _hands.tap(targets[choice]);
    }

    /// The picture takes input when something can be tapped and what it shows changes now and then.
    void watchForTrap() {
        const StageContents contents = _player.look();
        const std::string before =
            std::exchange(_scene, _player.screen() + contents.listNames() + contents.listTexts());
        if (_scene != before && !_hands.targets().empty()) _lastSignOfLife = _hands.secondsAwake();
        if (secondsWithoutLife() > TRAPPED_SECONDS)
            throw std::runtime_error("trapped: the picture has taken no input for a minute");
    }

    MonkeyHands& _hands;
    MonkeyGuide& _guide;
    WalkthroughPlayer& _player;
    /// By screen and name.
    std::map<std::string, int> _tapCounts;
    std::string _scene;
    bool _isFirstErrand = true;
    double _lastSignOfLife = _hands.secondsAwake();
};

void printScreens(const MonkeyHands& hands) {
    std::string line = "screens seen (" + std::to_string(hands.screensSeen().size()) + "):";
    for (const std::string& screen : hands.screensSeen()) line += " " + screen;
    std::puts(line.c_str());
    std::fflush(stdout); // A restart would lose the buffer.
}

} // namespace

WalkthroughCommands monkeyCommands(MonkeyGuide& guide) {
    using Play = void (Monkey::*)(double seconds);
    const auto playing = [&guide](Play play) {
        return [&guide, play](WalkthroughPlayer& player, const WalkthroughStep& step) {
            const std::string walkthroughName = std::filesystem::path(step.place).stem();
            MonkeyHands hands(player, guide.commands(), walkthroughName + "-lines.txt");
            hands.setSilentTargets(guide.silentTargets());
            try {
                Monkey monkey(hands, guide);
                (monkey.*play)(step.numbers[0]);
            } catch (const std::exception& error) {
                printScreens(hands);
                throw std::runtime_error(error.what() + ("\n  lines:   " + hands.recordFile().string()));
            }
            std::filesystem::remove(hands.recordFile());
            printScreens(hands);
        };
    };
    return {{"monkey N", playing(&Monkey::play)}, {"monkey N cut short", playing(&Monkey::playCutShort)}};
}
