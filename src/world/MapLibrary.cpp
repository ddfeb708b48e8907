/*
 * Fills the library of worlds and maps from an XML document and looks them up again. parseXML()
 * reads each world with its maps and at the end compares the keys of the whole document. Faults go
 * into one list and reading goes on, so a single run can report many. The maps of all worlds stand
 * in one deque in document order, and each World only points to its own. Map lookups by key or
 * name search that deque from the back.
 */
#include "world/MapLibrary.hpp"

#include "base/XmlFields.hpp"
#include "world/MapReader.hpp"

#include <algorithm>
#include <cstddef>
#include <iterator>
#include <ranges>
#include <set>
#include <utility>

namespace {

/// Notes a fault when the element's key is among those taken, and takes it.
void takeKey(const XmlNode& key, std::set<std::string>& taken, XmlFaults& faults) {
    if (!key || taken.insert(key.trimmedText()).second) return;
    faults.add(key, key.name() + " \"" + key.trimmedText() + "\" is used twice");
}

/// This reads the elements and not the maps, since a map with a broken layout is never made but still has its key.
void checkKeys(const XmlNode& document, XmlFaults& faults) {
    // One set of map keys serves all worlds, so two worlds may not share a key. Requirements are
    // compared only after all maps are read, so a map may require a later one.
    std::set<std::string> worldIds, mapKeys;
    std::vector<const XmlNode*> requirements;
    for (const XmlNode* world : document.children("world")) {
        takeKey(world->child("worldId"), worldIds, faults);
        for (const XmlNode* map : world->children("map")) {
            takeKey(map->child("debugName"), mapKeys, faults);
            std::ranges::copy(map->child("requirementList").children("requirement"), std::back_inserter(requirements));
        }
    }
    for (const XmlNode* required : requirements) {
        const std::string key = required->trimmedText();
        if (!mapKeys.contains(key)) faults.add(*required, "no map is called \"" + key + "\"");
    }
}

World readWorld(const XmlNode& element, XmlFaults& faults) {
    const XmlFields fields(element, faults);
    fields.allowOnly({"worldId", "worldName", "tileset", "purchaseable", "map"});
    fields.require({"worldId", "tileset"});
    if (fields.has("worldId") && fields.text("worldId").empty()) fields.refuse("worldId");
    const std::size_t count = element.children("map").size();
    // Map indices rest on this count. If the first world had 3 maps, the second would begin at
    // index 3, while the rule 1 * 4 + 0 gives 4.
    if (count != MAPS_PER_WORLD) {
        faults.add(
            element, "world has " + std::to_string(count) + " maps in place of " + std::to_string(MAPS_PER_WORLD));
    }
    return {
        .worldId = fields.text("worldId"),
        .worldName = fields.text("worldName"),
        .tileset = fields.text("tileset"),
        .purchaseable = fields.text("purchaseable") == "true",
    };
}

bool canTrap(const Map& map, const EnemyWave::Entry& entry) {
    const auto doors = map.pathStarts();
    // Doors are numbered from 1: with three doors, start 2 means doors[1]. A start of 0 or 5 names
    // none of them, so one trapping door is enough.
    if (entry.start >= 1 && entry.start <= std::ssize(doors))
        return map.canTrap(*doors[static_cast<std::size_t>(entry.start - 1)], entry.path);
    return std::ranges::any_of(doors, [&](const PathStartMapTile* door) { return map.canTrap(*door, entry.path); });
}

/// A branch may circle back to its crossroad. A monster that must always take it would keep the map from ending.
void checkFixedPaths(const Map& map, const XmlNode& waveList, XmlFaults& faults) {
    std::set<int> trapping;
    for (const EnemyWave& wave : map.waveList()) {
        for (const EnemyWave::Entry& entry : wave.pool) {
            if (entry.path > 0 && canTrap(map, entry)) trapping.insert(entry.path);
        }
    }
    for (const int path : trapping) faults.add(waveList, "path " + std::to_string(path) + " circles for ever");
}

/// The index of the last map that has this value, or -1.
int lastIndexOf(const std::deque<Map>& maps, const std::string& (Map::*field)() const, std::string_view value) {
    // An empty deque starts at -1 and skips the loop. Of two maps with the same value the later
    // one wins.
    int index = static_cast<int>(maps.size()) - 1;
    while (index >= 0 && (maps[static_cast<std::size_t>(index)].*field)() != value) --index;
    return index;
}

} // namespace

MapLibrary& MapLibrary::getInstance() {
    // The object is never destroyed, so it can still be used while the program shuts down.
    static auto& instance = *new MapLibrary;
    return instance;
}

void MapLibrary::parseXML(const XmlNode& document, const EnemyLibrary& enemies, XmlFaults& faults) {
    // Both lists go together, as the worlds point into the maps. Pointers to worlds or maps handed
    // out earlier do not outlive this call.
    _worlds.clear();
    _maps.clear();
    XmlFields(document, faults).allowOnly({"world"});
    for (const XmlNode* element : document.children("world")) {
        // The reference holds while this world's maps are added, because addMap() adds no worlds.
        // The next emplace_back() may move the world.
        World& world = _worlds.emplace_back(readWorld(*element, faults));
        for (const XmlNode* map : element->children("map")) addMap(world, *map, enemies, faults);
    }
    if (_worlds.empty()) faults.add(document, "there is no world");
    checkKeys(document, faults);
}

void MapLibrary::addMap(World& world, const XmlNode& element, const EnemyLibrary& enemies, XmlFaults& faults) {
    MapDefinition definition = readMapDefinition(element, enemies, faults);
    definition.worldName = world.worldName;
    definition.tileset = world.tileset;
    definition.hasTutorial = _maps.empty();
    const XmlNode& layout = element.child("layout");
    if (!layout) return;
    try {
        // If making the map throws, the deque is left as it was and push_back() is not reached, so
        // neither list holds a broken map. A deque does not move its elements when it grows at the
        // end, so the pointers in World::maps stay good.
        world.maps.push_back(&_maps.emplace_back(std::move(definition)));
        checkFixedPaths(_maps.back(), element.child("waveList"), faults);
    } catch (const LayoutError& error) {
        for (const LayoutError::Fault& fault : error.faults) faults.add(layout.line() + fault.line, fault.message);
    }
}

const World* MapLibrary::getWorld(std::string_view worldId) const {
    const auto found = std::ranges::find(_worlds, worldId, &World::worldId);
    return found == _worlds.end() ? nullptr : &*found;
}

std::vector<std::string> MapLibrary::worldDebugNames() const {
    std::vector<std::string> ids;
    for (const World& world : _worlds) ids.push_back(world.worldId);
    return ids;
}

const Map* MapLibrary::mapAt(int index) const {
    if (index < 0 || index >= mapCount()) return nullptr;
    return &_maps[static_cast<std::size_t>(index)];
}

const Map* MapLibrary::getMap(std::string_view debugName) const {
    return mapAt(lastIndexOf(_maps, &Map::debugName, debugName));
}

const Map* MapLibrary::getMapByName(std::string_view mapName) const {
    return mapAt(lastIndexOf(_maps, &Map::mapName, mapName));
}

std::vector<std::string> MapLibrary::mapDebugNames() const {
    std::vector<std::string> keys;
    for (const Map& map : _maps) keys.push_back(map.debugName());
    return keys;
}

int MapLibrary::getMapCounterByMapDebugName(std::string_view debugName) const {
    return std::max(lastIndexOf(_maps, &Map::debugName, debugName), 0);
}

int MapLibrary::getMapCounterByMapName(std::string_view mapName) const {
    return std::max(lastIndexOf(_maps, &Map::mapName, mapName), 0);
}

std::vector<std::string> MapLibrary::findMapsUnlocked(
    std::string_view finishedMap, std::span<const std::string> completedBefore) const {
    std::vector<std::string> completedNow(completedBefore.begin(), completedBefore.end());
    completedNow.emplace_back(finishedMap);
    std::vector<std::string> names;
    for (const Map& map : std::views::reverse(_maps)) {
        // Each map is asked with and without the finished one, so those that were open before are
        // left out.
        if (map.checkLockStatus(completedNow) && !map.checkLockStatus(completedBefore)) names.push_back(map.mapName());
    }
    return names;
}
