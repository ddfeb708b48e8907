#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace standin {

/// Seconds since 1970.
using Time = std::int64_t;

/// Strength, agility, will, intellect and power, in this order.
using Stats = std::array<int, 5>;

/// A number for each key: items by their code, snacks by their id, best scores by their map.
using Counts = std::map<std::string, int>;

/// Returns the first element whose member has this value, or null.
template <class List, class Member> auto* findBy(List& list, Member member, std::string_view value) {
    const auto found = std::ranges::find(list, value, member);
    return found == list.end() ? nullptr : &*found;
}

/// Adds to a count, or takes from it. A count that reaches 0 is removed.
void changeCount(Counts& counts, const std::string& key, int change);
int countOf(const Counts& counts, const std::string& key);

struct Pet {
    static constexpr int TOP_LEVEL = 6;

    std::string id;
    std::string name;
    std::string species;
    /// From 1 to TOP_LEVEL. An egg has the level that it will hatch with.
    int level = 1;
    /// It starts again at every level.
    int experience = 0;
    Stats stats {};
    Time hatchTime = 0;
    Counts bestScores;

    bool isEgg(Time now) const { return now < hatchTime; }
    bool operator==(const Pet&) const = default;
};

struct Character {
    std::string id;
    std::string nameId;
    std::string name;
    std::string school;
    int level = 1;
    int maxEnergy = 0;
    /// The energy as it was at energyTime. Account::energyOf() adds what has come back since.
    int energy = 0;
    Time energyTime = 0;
    std::vector<Pet> pets;
    std::string lastPetId;
    Counts snacks;

    bool operator==(const Character&) const = default;
};

struct Session {
    /// The fingerprint of the id in the cookie.
    std::string key;
    std::string csid;
    bool isLoggedOut = false;

    bool operator==(const Session&) const = default;
};

/// The map that was started last, until its end is reported.
struct OpenGame {
    std::string charId;
    std::string petId;
    int energyPaid = 0;

    bool operator==(const OpenGame&) const = default;
};

struct Account {
    std::string name;
    std::string passwordHash;
    bool isSubscriber = false;
    int crowns = 0;
    Counts items;
    std::vector<std::string> mapsCompleted;
    /// The scores that were made without a pet of the player's own.
    Counts bestScores;
    std::vector<Character> characters;
    std::string lastCharId;

    /// The last few, oldest first. Only the newest may play; the others are told that they were replaced.
    std::vector<Session> sessions;
    /// The fingerprints of the last few session tokens.
    std::vector<std::string> tokenKeys;

    OpenGame game;
    /// The guid of the last score that was rewarded, so that a call that is sent again pays nothing more.
    std::string lastClaim;
    /// What that score won.
    Counts lastPrizes;

    int energyOf(const Character& character, Time now) const;
    /// Clamps the result between 0 and the maximum. The time already waited for the next point is kept.
    void changeEnergy(Character& character, int change, Time now) const;
    /// A start for prizes looks just like a start for training. So every start pays, and a map that ends in neither a
    /// training nor a quit notice gets its energy back by this.
    void refundOpenGame(Time now);
    void completeMap(const std::string& mapId);
    /// Makes a new session token and remembers its fingerprint.
    std::string issueToken();

    bool operator==(const Account&) const = default;
};

} // namespace standin
