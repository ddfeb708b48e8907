/*
 * Reads guardians from an XML document into a table with one slot for each School, and looks them
 * up by school or by key. parseXML() hands each tower element to readTower(), which finds the
 * school first, because the school decides what readLevel() takes from each build level. The
 * tables INTEGERS and REALS drive that choice, and also supply names to the list of allowed
 * fields. Faults go to the XmlFaults that is passed down, and a tower that yields no definition
 * leaves its slot as it was.
 */
#include "world/TowerLibrary.hpp"

#include "base/XmlFields.hpp"
#include "settings/ProjectSettings.hpp"

#include <algorithm>
#include <cstddef>
#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

namespace {

using enum School;

/// A set of schools, one bit for each.
class Schools {
public:
    // Not explicit, so that the tables below can write a set as plain braces. {Fire, Sun} has the
    // indices 3 and 10 and becomes 8 + 1024 = 1032.
    constexpr Schools(std::initializer_list<School> schools) {
        for (const School school : schools) _bits |= 1U << indexOf(school);
    }
    // The shift binds tighter than the &. For the set 1032, Fire gives 1032 >> 3 = 129, whose
    // lowest bit is 1; Ice gives 1032 >> 4 = 64, whose lowest bit is 0.
    constexpr bool contains(School school) const { return (_bits >> indexOf(school) & 1U) != 0; }

private:
    unsigned _bits = 0;
};

/// An element of a build level, and the schools that read it. The others ignore it.
template <class Number> struct Element {
    std::string_view name;
    // A pointer to member lets one loop in readLevel() fill a different field for each entry.
    Number TowerLevel::*value;
    Schools readBy;
};

constexpr Schools ATTACKING {Dazidi, Balance, Death, Fire, Ice, Myth, Star, Storm, Sun};
constexpr Schools SPLASHING {Balance, Fire, Ice, Sun};

// The names are spelled as in the document and need not match the member, as with totalBeamLevels
// and totalBeams. An entry added here is both allowed and read, with no further code.
constexpr Element<int> INTEGERS[] {
    {"damageMin", &TowerLevel::damageMin, ATTACKING},
    {"damageMax", &TowerLevel::damageMax, ATTACKING},
    {"splashDamageMin", &TowerLevel::splashDamageMin, SPLASHING},
    {"splashDamageMax", &TowerLevel::splashDamageMax, SPLASHING},
    {"DoTDamagePerSecond", &TowerLevel::dotDamagePerSecond, {Fire, Sun}},
    {"totalBeamLevels", &TowerLevel::totalBeams, {Star}},
};

// splashRadius has more readers than SPLASHING: Dazidi and Death have a radius but no splash
// damage. Star is absent from cooldown, and Sun reads slow but no slowDuration, so those fields
// stay 0 for them.
constexpr Element<double> REALS[] {
    {"cooldown", &TowerLevel::cooldown, {Dazidi, Balance, Death, Fire, Ice, Myth, Storm, Sun}},
    {"splashRadius", &TowerLevel::splashRadius, {Dazidi, Balance, Death, Fire, Ice, Sun}},
    {"slow", &TowerLevel::slow, {Balance, Ice, Sun}},
    {"slowDuration", &TowerLevel::slowDuration, {Balance, Ice}},
    {"DoTDuration", &TowerLevel::dotDuration, {Fire, Sun}},
    {"killChance", &TowerLevel::killChance, {Death}},
    {"splashKillChance", &TowerLevel::splashKillChance, {Death}},
    {"chainMod", &TowerLevel::chainMod, {Balance}},
    {"maxChainEffect", &TowerLevel::maxChainEffect, {Balance}},
    {"diminishAmountMin", &TowerLevel::diminishAmountMin, {Dazidi}},
    {"diminishAmountMax", &TowerLevel::diminishAmountMax, {Dazidi}},
    {"diminishFloor", &TowerLevel::diminishFloor, {Dazidi}},
    {"boostAmount", &TowerLevel::boostAmount, {Life}},
    {"streamDuration", &TowerLevel::streamDuration, {Storm}},
    {"craterSize", &TowerLevel::craterSize, {Sun}},
    {"craterDuration", &TowerLevel::craterDuration, {Sun}},
};

// The upper bound keeps sums of prices and differences of damage far from overflowing.
constexpr IntegerRange AMOUNTS {.min = 0, .max = 1'000'000};

// Only negative numbers are refused here; 0 is accepted.
double readReal(const XmlFields& fields, std::string_view name) {
    const double value = fields.real(name);
    if (value < 0) fields.refuse(name);
    return value;
}

/// The name of an element of a series, such as "multiplier_1" for index 0.
std::string numbered(std::string_view name, std::size_t index) {
    return std::string(name) + "_" + std::to_string(index + 1);
}

// There are three cuts but four factors, so the factors are shifted by one: index 0 reads
// durationCut_1 into durationCut[0] and multiplier_1 into damageMultiplier[1]. Level 0 has no
// element in the document and gets the fixed factor 1.
void readBeamLevels(const XmlFields& fields, TowerLevel& level) {
    level.damageMultiplier[0] = 1;
    for (std::size_t index = 0; index < level.durationCut.size(); ++index) {
        level.durationCut[index] = readReal(fields, numbered("durationCut", index));
        level.damageMultiplier[index + 1] = readReal(fields, numbered("multiplier", index));
    }
}

// Chance and silver must share an index, because TowerDefinition::getMoneyBoost() pays
// moneyBoost[i] when the draw for moneyChance[i] hits.
void readMoneyDraws(const XmlFields& fields, TowerLevel& level) {
    for (std::size_t index = 0; index < level.moneyChance.size(); ++index) {
        level.moneyChance[index] = readReal(fields, numbered("moneyChance", index));
        level.moneyBoost[index] = fields.integer(numbered("moneyBoost", index), AMOUNTS);
    }
}

/// The fields of a build level. A school may also have those of the others, and does not read them.
std::vector<std::string_view> levelFields() {
    // The numbered names must match what numbered() builds in readBeamLevels() and
    // readMoneyDraws(). A longer series needs its new names here too.
    std::vector<std::string_view> names {
        "@level",        "debugName",     "cost",         "buildTime",    "attackRadius", "durationCut_1",
        "durationCut_2", "durationCut_3", "multiplier_1", "multiplier_2", "multiplier_3", "moneyChance_1",
        "moneyChance_2", "moneyChance_3", "moneyBoost_1", "moneyBoost_2", "moneyBoost_3",
    };
    for (const Element<int>& element : INTEGERS) names.push_back(element.name);
    for (const Element<double>& element : REALS) names.push_back(element.name);
    // The views refer to string literals, so they stay valid after the function returns.
    return names;
}

// Reads the four fields common to all schools, then the table entries meant for this school, then
// the numbered series of star or moon. What is not read keeps the 0 from TowerLevel.
TowerLevel readLevel(School school, const XmlFields& fields) {
    fields.allowOnly(levelFields());
    TowerLevel level {
        .debugName = fields.text("debugName"),
        .cost = fields.integer("cost", AMOUNTS),
        .buildTime = readReal(fields, "buildTime"),
        .attackRadius = readReal(fields, "attackRadius"),
    };
    for (const Element<int>& element : INTEGERS) {
        if (element.readBy.contains(school)) level.*element.value = fields.integer(element.name, AMOUNTS);
    }
    for (const Element<double>& element : REALS) {
        if (element.readBy.contains(school)) level.*element.value = readReal(fields, element.name);
    }
    if (school == Star) readBeamLevels(fields, level);
    if (school == Moon) readMoneyDraws(fields, level);
    return level;
}

AttackType readAttackType(const XmlFields& fields) {
    const std::string word = fields.oneOf("attackType", {"first", "last", "strong", "weak"});
    if (word == "last") return AttackType::Last;
    if (word == "strong") return AttackType::Strong;
    if (word == "weak") return AttackType::Weak;
    // Any word other than the three above ends up as First.
    return AttackType::First;
}

// Returns nothing for an unknown school or a tower without levels, and parseXML() then skips the
// element.
std::optional<TowerDefinition> readTower(const XmlNode& element, XmlFaults& faults) {
    const XmlFields fields(element, faults);
    const std::optional<School> school = findSchool(fields.text("name"));
    if (!school) {
        faults.add(element, "TowerLibrary: unable to return tower info for unknown tower type: " + fields.text("name"));
        return std::nullopt;
    }
    fields.allowOnly({"name", "stream", "attackType", "buildLevel"});
    fields.require({"buildLevel"});
    const AttackType attackType = readAttackType(fields);
    std::vector<TowerLevel> levels;
    // A level's number is its position among these elements, counted from 0. The "@level" field is
    // allowed but not read.
    for (const XmlNode* level : element.children("buildLevel")) levels.push_back(readLevel(*school, {*level, faults}));
    // TowerDefinition needs at least one level, since its splash() and chain() look at the first
    // without a check.
    if (levels.empty()) return std::nullopt;
    return TowerDefinition(*school, attackType, std::move(levels));
}

} // namespace

TowerLibrary& TowerLibrary::getInstance() {
    // Created on the first call and never deleted, so pointers to its definitions stay usable even
    // while other static objects are destroyed at exit.
    static auto& instance = *new TowerLibrary;
    return instance;
}

void TowerLibrary::parseXML(const XmlNode& document, XmlFaults& faults) {
    // A reference, so the assignment below changes the settings themselves.
    int& petLevel = ProjectSettings::getInstance().startingPetGuardianLevel;
    const IntegerRange petLevels {.min = 1, .max = ProjectSettings::maxPetGuardianLevel()};
    const XmlFields fields(document, faults);
    fields.allowOnly({"startingPetTowerLevel", "tower"});
    petLevel = fields.integer("startingPetTowerLevel", petLevels, petLevel);

    for (const XmlNode* element : document.children("tower")) {
        const std::optional<TowerDefinition> tower = readTower(*element, faults);
        // Slots that a document does not name keep their definition, so several documents can add
        // up. Replacing one happens in place: a pointer handed out earlier then shows the new
        // definition.
        if (tower) _definitions[indexOf(tower->school())] = tower;
    }
}

// One school is enough, so true does not mean that the library is complete.
bool TowerLibrary::loaded() const {
    return std::ranges::any_of(_definitions, [](const auto& definition) { return definition.has_value(); });
}

// The pointer leads into the library's own table. Megabomb has a slot too, but it stays empty
// because findSchool() never yields that school.
const TowerDefinition* TowerLibrary::getTowerDefinition(School school) const {
    const std::optional<TowerDefinition>& definition = _definitions[indexOf(school)];
    return definition ? &*definition : nullptr;
}

const TowerDefinition* TowerLibrary::getTowerDefinition(std::string_view school) const {
    const std::optional<School> known = findSchool(school);
    return known ? getTowerDefinition(*known) : nullptr;
}
