#pragma once

#include "world/Map.hpp"

#include <deque>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class EnemyLibrary;
class XmlFaults;
class XmlNode;

/// A map's index over all worlds is its world's index times this, plus its place in the world.
inline constexpr int MAPS_PER_WORLD = 4;

struct World {
    std::string worldId {};
    std::string worldName {};
    std::string tileset {};
    /// Whether the world is sold as a map pack.
    bool purchaseable = false;
    /// The library owns the maps.
    std::vector<const Map*> maps {};
};

/// The worlds and their maps, and which map is being played. The game's own library is filled by loadDefinitions().
/// What depends on a player's purchases and records is in player/maps.
class MapLibrary {
public:
    static MapLibrary& getInstance();

    /// Takes the worlds of a document in place of those it had. The waves point into the enemy library, which must
    /// outlive this one.
    void parseXML(const XmlNode& document, const EnemyLibrary& enemies, XmlFaults& faults);
    bool loaded() const { return !_maps.empty(); }

    const std::vector<World>& worlds() const { return _worlds; }
    /// Returns null for an unknown id.
    const World* getWorld(std::string_view worldId) const;
    std::vector<std::string> worldDebugNames() const;

    int mapCount() const { return static_cast<int>(_maps.size()); }
    /// Returns null for an index that no map has.
    const Map* mapAt(int index) const;
    /// Returns null for an unknown key.
    const Map* getMap(std::string_view debugName) const;
    /// Finds a map by the name that players see. Returns null for an unknown name.
    const Map* getMapByName(std::string_view mapName) const;
    std::vector<std::string> mapDebugNames() const;
    /// The index of the map, or 0 for an unknown key.
    int getMapCounterByMapDebugName(std::string_view debugName) const;
    /// The index of the last map with this name, or 0 when there is none.
    int getMapCounterByMapName(std::string_view mapName) const;

    /// The names (not the keys) of the maps that open when this one is completed, the last map first.
    std::vector<std::string> findMapsUnlocked(
        std::string_view finishedMap, std::span<const std::string> completedBefore) const;

    /// The index of the map to play.
    int currentMapSelection = 0;
    const Map* currentMap() const { return mapAt(currentMapSelection); }
    /// The key of the map whose game ended last.
    std::string lastPlayedMap;
    /// Whether that game ended with food in the bowl.
    bool lastPlayedMapComplete = false;

private:
    void addMap(World& world, const XmlNode& element, const EnemyLibrary& enemies, XmlFaults& faults);

    std::vector<World> _worlds;
    std::deque<Map> _maps;
};
