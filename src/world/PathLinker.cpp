/*
 * Links road tiles into a directed network from the doors to the bowl and reports where that
 * fails. All tiles must go in through add() before link(), whose steps build on each other:
 * walkFrom() follows the codes from each door and fills in the next and previous tiles,
 * countDistances() goes back along the previous tiles, and the last loop judges the tiles by what
 * these two left in them. An empty list of faults means success.
 */
#include "world/PathLinker.hpp"

#include <algorithm>
#include <queue>

struct PathLinker::Direction {
    char letter;
    /// The letter of a neighbour on this side that points back.
    char opposite;
    int columns;
    int rows;

    /// Doors and crossroads look at their neighbours in this order.
    static const Direction ALL[4];
};

const PathLinker::Direction PathLinker::Direction::ALL[4] {
    {.letter = 'r', .opposite = 'l', .columns = 1, .rows = 0},
    {.letter = 'd', .opposite = 'u', .columns = 0, .rows = 1},
    {.letter = 'u', .opposite = 'd', .columns = 0, .rows = -1},
    {.letter = 'l', .opposite = 'r', .columns = -1, .rows = 0},
};

namespace {

constexpr const char* DISCONNECTED = "MapLayout.connectMainPath - there is a disconnect in the map path preventing the "
                                     "path from connecting to the end: ";

std::string placeOf(const PathMapTile& tile) {
    return "column " + std::to_string(tile.column()) + ", row " + std::to_string(tile.row());
}

} // namespace

void PathLinker::add(PathMapTile& tile, std::string_view code, int line) {
    _roads.push_back({.tile = &tile, .code = std::string(code), .line = line});
}

std::vector<LayoutError::Fault> PathLinker::link(std::string_view debugName) {
    for (Road& road : _roads) {
        if (road.tile->kind() == TileKind::Door) walkFrom(road);
    }
    countDistances();

    const std::string disconnected = DISCONNECTED + std::string(debugName);
    std::vector<LayoutError::Fault> deadEnds, circles, leftOver;
    for (const Road& road : _roads) {
        const PathMapTile& tile = *road.tile;
        if (tile.kind() == TileKind::Bowl) continue;
        // This test comes first, as a tile that was not reached has no next tiles either and would
        // look like a dead end.
        if (!road.reached) {
            leftOver.push_back({road.line, "no door leads to the road at " + placeOf(tile)});
        } else if (tile._next.empty()) {
            deadEnds.push_back({road.line, disconnected + " (" + placeOf(tile) + ")"});
        } else if (tile._distanceToEnd == 0) {
            circles.push_back({road.line, disconnected + " (a circle from " + placeOf(tile) + ")"});
        }
    }
    // One gap cuts off every tile before it and behind it, so only the cause is named.
    if (!deadEnds.empty()) return deadEnds;
    // All tiles that can only end in a circle have distance 0, so just the first is named.
    if (!circles.empty()) return {circles.front()};
    return leftOver;
}

PathLinker::Road* PathLinker::at(int column, int row) {
    const auto found = std::ranges::find_if(
        _roads, [&](const Road& road) { return road.tile->column() == column && road.tile->row() == row; });
    return found == _roads.end() ? nullptr : &*found;
}

PathLinker::Road* PathLinker::neighbour(const Road& road, const Direction& direction) {
    return at(road.tile->column() + direction.columns, road.tile->row() + direction.rows);
}

PathLinker::Road* PathLinker::findBranch(const Road& crossroad, char digit) {
    for (const Direction& direction : Direction::ALL) {
        Road* road = neighbour(crossroad, direction);
        // A neighbour that points back leads into the crossroad and is no branch: on the right
        // side, l2 is skipped while r2 is branch 2.
        if (!road || road->tile->kind() == TileKind::Door || road->code.front() == direction.opposite) continue;
        if (road->code.size() > 1 && road->code[1] == digit) return road;
    }
    return nullptr;
}

std::vector<PathLinker::Road*> PathLinker::findNext(const Road& road) {
    if (road.tile->isCrossroad()) {
        std::vector<Road*> branches;
        // Stops at the first missing digit: with roads 1 and 3, only branch 1 is linked. The order
        // matters, as getNextTile() takes index 0 for branch 1.
        for (char digit = '1'; Road* branch = findBranch(road, digit); ++digit) branches.push_back(branch);
        return branches;
    }
    // A door opens to the first side that has a road. The bowl's letter is no direction, so nothing follows it.
    for (const Direction& direction : Direction::ALL) {
        if (road.tile->kind() != TileKind::Door && road.code.front() != direction.letter) continue;
        if (Road* next = neighbour(road, direction)) return {next};
    }
    return {};
}

void PathLinker::walkFrom(Road& road) {
    if (road.reached) return;
    // Marked before the recursion, so a circle ends here instead of going round for ever.
    road.reached = true;
    for (Road* next : findNext(road)) {
        road.tile->_next.push_back(next->tile);
        // Done even if the next tile was reached before, so a meeting point gets all its previous
        // tiles.
        next->tile->_previous.push_back(road.tile);
        walkFrom(*next);
    }
}

// A breadth-first search backwards from the bowl gives every tile its shortest way.
void PathLinker::countDistances() {
    std::queue<const PathMapTile*> counted;
    for (const Road& road : _roads) {
        if (road.tile->kind() == TileKind::Bowl) counted.push(road.tile);
    }
    for (; !counted.empty(); counted.pop()) {
        const PathMapTile& tile = *counted.front();
        for (const PathMapTile* previous : tile._previous) {
            // The search meets a tile first by its shortest way, so the first count stands: a
            // crossroad whose branches begin 4 and 6 steps from the bowl gets 5.
            if (previous->_distanceToEnd > 0) continue;
            // The previous tiles are held as const, so the tile is fetched by its place to be
            // written.
            at(previous->column(), previous->row())->tile->_distanceToEnd = tile._distanceToEnd + 1;
            counted.push(previous);
        }
    }
}
