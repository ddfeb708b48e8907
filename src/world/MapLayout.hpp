#pragma once

#include "world/MapTiles.hpp"

#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

/// A layout text that cannot be played. what() has one line for each fault.
struct LayoutError : std::runtime_error {
    struct Fault {
        /// The line of the layout text, from 0.
        int line;
        std::string message;
    };

    explicit LayoutError(std::vector<Fault> found);

    std::vector<Fault> faults;
};

/// The 18 by 12 tiles of a map, with the roads linked from every door to the bowl. See docs/maps.md for the text.
class MapLayout {
public:
    /// Throws a LayoutError when the text breaks the grammar or a road does not lead to the bowl.
    MapLayout(std::string_view text, std::string_view debugName);

    /// Whether the point lies strictly inside the grid.
    static bool hasGridSpot(double x, double y);
    /// Points less than a tile left of the grid also give 0, so ask hasGridSpot() first.
    static int xToColumn(double x);
    /// Points less than a tile above the grid also give 0, so ask hasGridSpot() first.
    static int yToRow(double y);

    /// Returns null outside the grid.
    const AbstractMapTile* getGridSpot(int column, int row) const;
    /// Whether there is ground to build on. It is false outside the grid.
    bool isBuildable(int column, int row) const;

    /// The doors, door 1 first.
    std::span<const PathStartMapTile* const> pathStarts() const { return _pathStarts; }
    const PathEndMapTile& pathEnd() const { return *_pathEnd; }
    /// Whether a monster from this door can be caught in a circle for ever, when it takes that branch (from 1) at every
    /// crossroad that has it.
    bool canTrap(const PathStartMapTile& door, int branch) const;

private:
    /// The tiles, row by row.
    std::vector<std::unique_ptr<AbstractMapTile>> _tiles;
    std::vector<const PathStartMapTile*> _pathStarts;
    const PathEndMapTile* _pathEnd = nullptr;
};
