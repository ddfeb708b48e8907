/*
 * Turns the text of a map into a grid of tiles and answers questions about that grid. The
 * constructor first splits the text into cells and collects the faults of rows, doors and bowls,
 * which it throws together. Only then does it make a tile for each cell and let a PathLinker join
 * the road tiles, which may end in a second LayoutError. The lookups rely on the tiles standing
 * row by row with no gap, and canTrap() follows the finished links.
 */
#include "world/MapLayout.hpp"

#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "settings/ProjectSettings.hpp"
#include "world/PathLinker.hpp"

#include <algorithm>
#include <cstddef>
#include <set>
#include <utility>

namespace {

constexpr int COLUMNS = ProjectSettings::columns();
constexpr int ROWS = ProjectSettings::rows();
constexpr int TILE_SIZE = ProjectSettings::tileSize();
constexpr int LEFT = ProjectSettings::tilesLeftX();
constexpr int TOP = ProjectSettings::tilesTopY();

constexpr std::string_view FIRST_LETTERS = "x123456789rdulcse";
constexpr const char* DOOR_UNNUMBERED =
    "MapLayout.orderPathStarts: there are multiple start tiles and at least one is unnumbered.";
constexpr const char* DOOR_MISNUMBERED =
    "MapLayout.orderPathStarts: there is a problem with the way the start tiles are numbered.";

using Faults = std::vector<LayoutError::Fault>;

/// One field of the layout text.
struct Cell {
    std::string code;
    int column;
    int row;
    int line;
};

std::string describe(const Faults& faults) {
    std::string text;
    for (const LayoutError::Fault& fault : faults) {
        if (!text.empty()) text += '\n';
        text += fault.message;
    }
    return text;
}

void throwIfAny(Faults faults) {
    if (!faults.empty()) throw LayoutError(std::move(faults));
}

void readRow(const std::vector<std::string>& codes, int row, int line, std::vector<Cell>& cells, Faults& faults) {
    if (codes.size() < COLUMNS) {
        faults.push_back(
            {line,
             "row " + std::to_string(row) + " has " + std::to_string(codes.size()) + " tiles in place of "
                 + std::to_string(COLUMNS)});
    }
    for (int column = 0; column < COLUMNS && column < std::ssize(codes); ++column) {
        const std::string& code = codes[static_cast<std::size_t>(column)];
        // The test for an empty code comes first, since front() needs a letter. Later steps call
        // front() on each cell without asking again.
        if (code.empty() || FIRST_LETTERS.find(code.front()) == std::string_view::npos) {
            faults.push_back(
                {line,
                 "\"" + code + "\" at column " + std::to_string(column) + ", row " + std::to_string(row)
                     + " is no tile"});
            continue;
        }
        cells.push_back({code, column, row, line});
    }
}

/// Returns the cells row by row.
std::vector<Cell> readCells(std::string text, Faults& faults) {
    std::erase_if(text, [](char letter) { return letter == ' ' || letter == '\t' || letter == '\r'; });
    const std::vector<std::string> lines = split(text, "\n");
    std::vector<Cell> cells;
    int row = 0;
    for (int line = 0; line < std::ssize(lines) && row < ROWS; ++line) {
        const std::vector<std::string> codes = split(lines[static_cast<std::size_t>(line)], ",");
        // A line without a comma, such as a blank one, is no row, but it still counts as a line,
        // so faults keep the line numbers of the text.
        if (codes.size() > 1) readRow(codes, row++, line, cells, faults);
    }
    if (row < ROWS)
        faults.push_back({0, "the layout has " + std::to_string(row) + " rows in place of " + std::to_string(ROWS)});
    return cells;
}

std::vector<Cell> cellsWith(char firstLetter, std::vector<Cell> cells) {
    std::erase_if(cells, [&](const Cell& cell) { return cell.code.front() != firstLetter; });
    return cells;
}

/// Returns the doors by their numbers. A single door needs none.
std::vector<Cell> orderDoors(const std::vector<Cell>& doors, Faults& faults) {
    if (doors.empty()) faults.push_back({0, "the layout has no door"});
    if (doors.size() < 2) return doors;

    // A slot whose code is empty is still free. As each number must lie in 1 to n and find its
    // slot free, n doors without a fault fill all n slots. With s1, s3 and s3, the second s3 finds
    // ordered[2] taken; ordered[1] stays empty, but the constructor throws before it is used.
    std::vector<Cell> ordered(doors.size());
    for (const Cell& door : doors) {
        const auto number = static_cast<std::size_t>(std::max(parseInt(door.code.substr(1)), 0));
        if (door.code.size() == 1) {
            faults.push_back({door.line, DOOR_UNNUMBERED});
        } else if (number < 1 || number > doors.size() || !ordered[number - 1].code.empty()) {
            faults.push_back({door.line, DOOR_MISNUMBERED});
        } else {
            ordered[number - 1] = door;
        }
    }
    return ordered;
}

std::unique_ptr<PathMapTile> makeRoad(const Cell& cell) {
    switch (cell.code.front()) {
    case 's': return std::make_unique<PathStartMapTile>(cell.column, cell.row);
    case 'e': return std::make_unique<PathEndMapTile>(cell.column, cell.row);
    case 'c': return std::make_unique<PathMapTile>(TileKind::Crossroad, cell.column, cell.row);
    default: return std::make_unique<PathMapTile>(TileKind::Path, cell.column, cell.row);
    }
}

std::unique_ptr<AbstractMapTile> makeTile(const Cell& cell, PathLinker& linker) {
    const char letter = cell.code.front();
    if (letter == 'x') return std::make_unique<EmptyMapTile>(cell.column, cell.row, 0);
    if (letter >= '1' && letter <= '9') return std::make_unique<EmptyMapTile>(cell.column, cell.row, letter - '0');
    std::unique_ptr<PathMapTile> road = makeRoad(cell);
    // The linker keeps a bare pointer. Moving the unique_ptr into the list does not move the tile,
    // so the pointer stays good.
    linker.add(*road, cell.code, cell.line);
    return road;
}

using Roads = std::set<const PathMapTile*>;

/// Adds the tile and all to which a monster may come from there. Where its branch is missing, it may take any.
void addRoadsAhead(const PathMapTile& tile, int branch, Roads& roads) {
    // A tile seen before ends the walk, so a circle in the road does not recurse for ever.
    if (!roads.insert(&tile).second) return;
    const int count = tile.numberOfNextTiles();
    // Branch 2 on a crossroad with three branches leads only to index 1. On a plain tile, which
    // has one next tile, 2 is out of range and the walk takes that one. Branch 0 takes all.
    const bool hasNoChoice = branch >= 1 && branch <= count;
    for (int next = 1; next <= count; ++next) {
        if (!hasNoChoice || next == branch) addRoadsAhead(*tile.getNextTile(next - 1), branch, roads);
    }
}

Roads roadsAhead(const PathMapTile& tile, int branch) {
    Roads roads;
    addRoadsAhead(tile, branch, roads);
    return roads;
}

} // namespace

// The base class is built before the member, so describe() reads the faults before they are moved
// away.
LayoutError::LayoutError(std::vector<Fault> found) : std::runtime_error(describe(found)), faults(std::move(found)) {}

MapLayout::MapLayout(std::string_view text, std::string_view debugName) {
    Faults faults;
    const std::vector<Cell> cells = readCells(std::string(text), faults);
    const std::vector<Cell> doors = orderDoors(cellsWith('s', cells), faults);
    const std::vector<Cell> bowls = cellsWith('e', cells);
    if (bowls.empty()) faults.push_back({0, "the layout has no bowl"});
    if (bowls.size() > 1) faults.push_back({bowls[1].line, "the layout has more than one bowl"});
    // Past this line there is a cell for each place in the grid, in order, and exactly one bowl.
    // The steps below index and cast without further checks.
    throwIfAny(std::move(faults));

    PathLinker linker;
    for (const Cell& cell : cells) _tiles.push_back(makeTile(cell, linker));
    throwIfAny(linker.link(debugName));

    for (const Cell& door : doors) {
        _pathStarts.push_back(static_cast<const PathStartMapTile*>(getGridSpot(door.column, door.row)));
    }
    _pathEnd = static_cast<const PathEndMapTile*>(getGridSpot(bowls.front().column, bowls.front().row));
}

bool MapLayout::canTrap(const PathStartMapTile& door, int branch) const {
    // Only crossroads need the test: the linker has refused roads with no way to the bowl, so a
    // circle must have a crossroad where the fixed branch misses the way out. If branch 1 leads
    // back to its crossroad and branch 2 to the bowl, the result is true for 1 and false for 2.
    return std::ranges::any_of(roadsAhead(door, branch), [&](const PathMapTile* tile) {
        return tile->isCrossroad() && !roadsAhead(*tile, branch).contains(_pathEnd);
    });
}

bool MapLayout::hasGridSpot(double x, double y) {
    return x > LEFT && x < LEFT + COLUMNS * TILE_SIZE && y > TOP && y < TOP + ROWS * TILE_SIZE;
}

int MapLayout::xToColumn(double x) {
    return toInt((x - LEFT) / TILE_SIZE);
}

int MapLayout::yToRow(double y) {
    return toInt((y - TOP) / TILE_SIZE);
}

const AbstractMapTile* MapLayout::getGridSpot(int column, int row) const {
    // Each axis is checked by itself. With 18 columns, column 18 of row 0 would otherwise give
    // index 18, the first tile of row 1.
    if (column < 0 || column >= COLUMNS || row < 0 || row >= ROWS) return nullptr;
    const int index = row * COLUMNS + column;
    return _tiles[static_cast<std::size_t>(index)].get();
}

bool MapLayout::isBuildable(int column, int row) const {
    const AbstractMapTile* tile = getGridSpot(column, row);
    return tile && !tile->isPath();
}
