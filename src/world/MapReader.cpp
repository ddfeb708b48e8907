/*
 * Turns one map element into a MapDefinition with its towers, waves and requirements. Faults are
 * added to the list that is passed in and reading goes on, so a returned definition may have gaps
 * when faults were added. The waves are written in groups and come out as one flat list with an
 * entry for each wave. Their enemies are kept as pointers into the enemy library, which must
 * therefore outlive the result.
 */
#include "world/MapReader.hpp"

#include "base/XmlFields.hpp"
#include "world/EnemyLibrary.hpp"

#include <cstddef>
#include <optional>
#include <string>
#include <vector>

namespace {

constexpr IntegerRange NOT_NEGATIVE {.min = 0};
constexpr IntegerRange WAVE_NUMBERS {.min = 0, .max = 999};
constexpr IntegerRange SECONDS {.min = 0, .max = 24 * 60 * 60};

std::vector<School> readTowerList(const XmlNode& list, XmlFaults& faults) {
    XmlFields(list, faults).allowOnly({"tower"});
    std::vector<School> schools;
    for (const XmlNode* tower : list.children("tower")) {
        const std::string name = tower->trimmedText();
        if (const std::optional<School> school = findSchool(name)) {
            schools.push_back(*school);
        } else {
            faults.add(*tower, "no school is called \"" + name + "\"");
        }
    }
    return schools;
}

std::vector<EnemyWave::Entry> readPool(const XmlNode& group, const EnemyLibrary& enemies, XmlFaults& faults) {
    if (!group.child("enemy")) faults.add(group, "wave has no enemy");
    std::vector<EnemyWave::Entry> pool;
    for (const XmlNode* entry : group.children("enemy")) {
        const std::string name = entry->trimmedText();
        const EnemyDefinition* enemy = enemies.find(name);
        // An entry needs its enemy, so an unknown one is skipped. One with too low a challenge is
        // reported but kept, so its attributes are checked too.
        if (!enemy) {
            faults.add(*entry, "no monster is called \"" + name + "\"");
            continue;
        }
        if (enemy->challenge <= 0) faults.add(*entry, name + " cannot fill a wave: its challenge is not above 0");
        const XmlFields fields(*entry, faults);
        fields.allowOnly({"@path", "@start"});
        // Both values may be 0: checkFixedPaths() in MapLibrary.cpp skips a path of 0 and tries
        // all doors for a start of 0. The number of doors is not known here, so there is no upper
        // limit.
        pool.push_back({
            .enemy = enemy,
            .path = fields.integer("@path", NOT_NEGATIVE),
            .start = fields.integer("@start", NOT_NEGATIVE),
        });
    }
    return pool;
}

/// Each group covers the waves from its own start up to the start of the next group.
std::vector<EnemyWave> readWaves(const XmlNode& list, int mapPause, const EnemyLibrary& enemies, XmlFaults& faults) {
    XmlFields(list, faults).allowOnly({"@totalWaves", "wave"});
    const std::vector<const XmlNode*> groups = list.children("wave");
    std::vector<int> starts;
    for (const XmlNode* group : groups) starts.push_back(XmlFields(*group, faults).integer("@start", WAVE_NUMBERS));
    // One more entry marks the end of the last group. It is the total plus 1, since the loop below
    // stops before it.
    starts.push_back(XmlFields(list, faults).integer("@totalWaves", WAVE_NUMBERS) + 1);

    std::vector<EnemyWave> waves;
    for (std::size_t index = 0; index < groups.size(); ++index) {
        const XmlFields fields(*groups[index], faults);
        fields.allowOnly({"@start", "@waveTime", "enemy"});
        // Only an empty text takes the map's pause; a written 0 stays 0.
        const EnemyWave wave {
            .waveTime = fields.text("@waveTime").empty() ? mapPause : fields.integer("@waveTime", SECONDS),
            .pool = readPool(*groups[index], enemies, faults),
        };
        // With groups at 0 and 5 and a total of 10, starts is 0, 5, 11: the first group gives 5
        // waves and the second 6. A group that starts at or after the next one gives none.
        for (int number = starts[index]; number < starts[index + 1]; ++number) waves.push_back(wave);
    }
    return waves;
}

} // namespace

MapDefinition readMapDefinition(const XmlNode& element, const EnemyLibrary& enemies, XmlFaults& faults) {
    const XmlFields fields(element, faults);
    // Nothing reads the energy cost: the pet's level decides it.
    fields.allowOnly(
        {"mapName", "debugName", "captionText", "challenge", "startEnemyChallenge", "endEnemyChallenge",
         "startingSilver", "superCooldown", "goldScore", "silverScore", "bronzeScore", "consolationScore", "towerList",
         "waveList", "waveTime", "requirementList", "layout", "energyCost"});
    fields.require({"mapName", "debugName", "layout"});
    // worldName, tileset and hasTutorial are not set here; MapLibrary::addMap() fills them in.
    MapDefinition map {
        .mapName = fields.text("mapName"),
        .debugName = fields.text("debugName"),
        .captionText = fields.text("captionText"),
        .challenge = fields.integer("challenge", {.min = 1, .max = 7}),
        .startEnemyChallenge = fields.integer("startEnemyChallenge", NOT_NEGATIVE),
        .endEnemyChallenge = fields.integer("endEnemyChallenge", NOT_NEGATIVE),
        .startingSilver = fields.integer("startingSilver", NOT_NEGATIVE),
        .superCooldownSeconds = fields.integer("superCooldown", SECONDS),
        .goldScore = fields.integer("goldScore", NOT_NEGATIVE),
        .silverScore = fields.integer("silverScore", NOT_NEGATIVE),
        .bronzeScore = fields.integer("bronzeScore", NOT_NEGATIVE),
        .consolationScore = fields.integer("consolationScore", NOT_NEGATIVE),
        .towerList = readTowerList(element.child("towerList"), faults),
        .waveList = readWaves(element.child("waveList"), fields.integer("waveTime", SECONDS), enemies, faults),
        // The text is not trimmed, so that its faults can be traced to their lines.
        .layout = element.child("layout").text(),
    };
    const XmlNode& requirements = element.child("requirementList");
    XmlFields(requirements, faults).allowOnly({"requirement"});
    for (const XmlNode* required : requirements.children("requirement")) {
        // Whether a map has this key is tested by checkKeys() in MapLibrary.cpp, which trims the
        // same elements in the same way.
        map.requirementList.push_back(required->trimmedText());
    }
    // Besides a list without groups, this catches groups whose ranges are all empty.
    if (map.waveList.empty()) faults.add(element, "map has no waves");
    return map;
}
