#pragma once

#include "base/Random.hpp"
#include "walkthrough/Player.hpp"

#include <filesystem>
#include <fstream>
#include <initializer_list>
#include <iterator>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// All that the random player does, it does by lines of a walkthrough. They are written to a file before they are
/// played, so that even a crash leaves a walkthrough that leads to it.
class MonkeyHands {
public:
    /// Something that takes taps and is not covered.
    struct Target {
        /// It may be empty.
        std::string name;
        Point place; // Layout units.
    };

    /// The lines for the device and the pointer are always understood, and `moreCommands` on top of them. The
    /// file with the lines is put into the folder for pictures.
    MonkeyHands(WalkthroughPlayer& player, WalkthroughCommands moreCommands, const std::string& recordName);

    WalkthroughPlayer& player() const { return _player; }
    std::vector<Target> targets() const;
    /// From now on the objects with these names are targets too, although they do not listen for taps.
    void setSilentTargets(std::vector<std::string> names) { _silentTargets = std::move(names); }

    void play(const std::string& line, std::string_view remark = {});
    void wait(double seconds);
    void tap(const Target& target);
    /// Taps one of the targets whose names begin like this. Returns false when there is none.
    bool tapAny(std::string_view beginning);
    /// Does one thing without looking: a tap anywhere, a gesture, some keys, a new window size or a minimising.
    void fidget();
    void zoomOut() { play("pinch 320 240 0.2"); }

    bool chance(double probability) { return _random.next() < probability; }
    double between(double least, double most) { return least + (most - least) * _random.next(); }
    /// The choices must not be empty.
    template <class Choices> auto pick(const Choices& choices) {
        return *std::next(std::begin(choices), _random.below(static_cast<int>(std::size(choices))));
    }
    std::string pick(std::initializer_list<const char*> words) { return pick<decltype(words)>(words); }
    /// Returns an index, each as often as its weight says.
    std::size_t pickByWeight(const std::vector<double>& weights);

    /// The game time for which the application has been in the foreground.
    double secondsAwake() const;
    /// The screens that were current after some line, without their sub-screens.
    const std::set<std::string>& screensSeen() const { return _screensSeen; }
    const std::filesystem::path& recordFile() const { return _recordFile; }

private:
    void noteScreen();
    std::string somewhere();
    std::string someTarget();

    void tapAnywhere();
    void hover();
    void drag();
    void swipe();
    void pinch();
    void type();
    void pressKey();
    void resize();
    void minimise();

    WalkthroughPlayer& _player;
    WalkthroughCommands _commands;
    std::vector<std::string> _silentTargets;
    Random _random;
    std::filesystem::path _recordFile;
    std::ofstream _record;
    std::string _screen;
    std::set<std::string> _screensSeen;
    double _secondsMinimised = 0;
};
