#pragma once

#include "walkthrough/Command.hpp"

#include <filesystem>
#include <map>
#include <set>
#include <string>

/// Remembers what the game has announced as won, and for whom, as its players would. This notices a loss that the
/// account check cannot see, because neither the game nor the service knows of the win any more.
///
/// A won map belongs to the player who was logged in last on this device. After LOG OUT it belongs to nobody, and goes
/// to the next one who logs in. Whoever logs in on the reward screen gets the map that has just ended, too.
///
/// A best score belongs to the pet that was trained. Without a login it belongs to the device.
class Winnings {
public:
    /// The commands refer to this object.
    WalkthroughCommands commands();
    /// The game starts. What it has announced in earlier runs is read from its home folder.
    void begin(const std::filesystem::path& home);
    /// Looks at the game. Call it whenever time has passed.
    void watch();
    /// Does the same for a screen that is named as in a walkthrough. `wonMap` is empty unless the screen announces that
    /// this map is won.
    void watch(const std::string& screen, const std::string& wonMap);
    /// Returns a line for each thing that the game no longer knows of the present player, or nothing.
    std::string describeLosses() const;

private:
    using MapIds = std::set<std::string>;
    using Scores = std::map<std::string, int>;

    /// All that outlasts a restart.
    struct Memory {
        /// Who was logged in last. It is empty before the first login and after LOG OUT.
        std::string player;
        /// The won maps of each player. Those of nobody go by an empty name.
        std::map<std::string, MapIds> maps;
        /// The best scores of each pet, and those of the device.
        std::map<std::string, Scores> scores;

        bool operator==(const Memory&) const = default;
    };

    void watchLogin(const std::string& screen);
    void watchMapEnd(const std::string& screen, const std::string& wonMap);
    void store() const;

    std::filesystem::path _file;
    Memory _memory;
    bool _wasLoggedIn = false;
    bool _wasAtMapEnd = false;
    /// What was so before the last map ended. A replay goes back to it.
    Memory _beforeMapEnd;
    /// It is empty when the last map was lost.
    std::string _lastWin;
};
