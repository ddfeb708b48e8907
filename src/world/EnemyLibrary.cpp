/*
 * Turns the enemy elements of an XML document into definitions, stored by debugName. Faults are
 * collected in XmlFaults while reading goes on, so one pass can find several; the caller has to
 * check them before it uses the library. Doubtful but playable multipliers are only reported as
 * warnings.
 */
#include "world/EnemyLibrary.hpp"

#include "base/ErrorReporter.hpp"
#include "base/XmlFields.hpp"

#include <optional>

namespace {

// Schools that are not listed stay empty, which is different from a listed factor of 1:
// isVulnerable() and isResistant() ask only whether there is a value.
EnemyDefinition::Multipliers readMultipliers(const XmlNode& enemy, std::string_view listName, XmlFaults& faults) {
    EnemyDefinition::Multipliers multipliers;
    for (const XmlNode* entry : enemy.children(listName)) {
        const XmlFields fields(*entry, faults);
        fields.allowOnly({"school", "amount"});
        const std::string name = fields.text("school");
        // Without a name there is nothing to look up, and the message about an unknown school
        // would quote an empty text.
        if (name.empty()) continue;
        const std::optional<School> school = name == schoolName(School::Megabomb) ? School::Megabomb : findSchool(name);
        if (!school) {
            faults.add(entry->child("school"), "no school is called \"" + name + "\"");
            continue;
        }
        const double amount = fields.real("amount");
        // Zero is allowed, since it stands for immunity.
        if (amount < 0) fields.refuse("amount");
        // If a school is listed twice, the later amount replaces the earlier one.
        multipliers[indexOf(*school)] = amount;
    }
    return multipliers;
}

void warnOfSwappedMultipliers(const EnemyDefinition& enemy) {
    const auto warn = [&](std::string_view what) {
        ErrorReporter::getInstance().reportWarning(
            "Enemy XML - the " + enemy.debugName + " has a " + std::string(what));
    };
    // An empty entry counts as 1, so it causes no warning. A vulnerability of 0.5 does, because it
    // would weaken the hit; multiplier() still uses it as written.
    for (const std::optional<double>& amount : enemy.vulnerability) {
        if (amount.value_or(1) < 1) warn("vulnerability less than 1.");
    }
    for (const std::optional<double>& amount : enemy.resistance) {
        if (amount.value_or(1) > 1) warn("resistance greater than 1.");
    }
}

EnemyDefinition readEnemy(const XmlNode& element, XmlFaults& faults) {
    const XmlFields fields(element, faults);
    fields.allowOnly(
        {"name", "debugName", "tileset", "speed", "health", "scale", "reward", "challenge", "vulnerability",
         "resistance"});
    // The key is required because the library stores each kind under it and waves refer to it.
    fields.require({"debugName"});
    return {
        .name = fields.text("name"),
        .debugName = fields.text("debugName"),
        .tileset = fields.text("tileset"),
        .speed = fields.integer("speed", {.min = 1}),
        .health = fields.integer("health", {.min = 1}),
        .scale = fields.real("scale"),
        .reward = fields.integer("reward", {.min = 0}),
        .challenge = fields.real("challenge"),
        .vulnerability = readMultipliers(element, "vulnerability", faults),
        .resistance = readMultipliers(element, "resistance", faults),
    };
}

} // namespace

EnemyLibrary& EnemyLibrary::getInstance() {
    // The library is created on first use and deliberately not deleted, so references to it stay
    // valid even while other static objects are destroyed at exit.
    static auto& instance = *new EnemyLibrary;
    return instance;
}

// The kinds are added to those already here; nothing is cleared first.
void EnemyLibrary::parseXML(const XmlNode& document, XmlFaults& faults) {
    XmlFields(document, faults).allowOnly({"enemy"});
    for (const XmlNode* element : document.children("enemy")) {
        const EnemyDefinition enemy = readEnemy(*element, faults);
        warnOfSwappedMultipliers(enemy);
        // The map keeps its elements in place when others are added, so pointers from find() stay
        // valid. Assigning to an existing key changes the definition behind such a pointer.
        _definitions.insert_or_assign(enemy.debugName, enemy);
    }
}

// Use this where the key must exist, and find() where it may be missing. After the report there is
// nothing to return, so this relies on reportError() not coming back.
const EnemyDefinition& EnemyLibrary::getEnemyDefinition(std::string_view debugName) const {
    if (const EnemyDefinition* enemy = find(debugName)) return *enemy;
    ErrorReporter::getInstance().reportError(
        "EnemyLibrary.getEnemyDefinition: no enemy definition has been registered for \"" + std::string(debugName)
        + "\"");
}

const EnemyDefinition* EnemyLibrary::find(std::string_view debugName) const {
    // The map's std::less<> allows a search by string_view without building a std::string.
    const auto found = _definitions.find(debugName);
    return found == _definitions.end() ? nullptr : &found->second;
}
