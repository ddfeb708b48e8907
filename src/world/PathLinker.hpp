#pragma once

#include "world/MapLayout.hpp"
#include "world/MapTiles.hpp"

#include <string>
#include <string_view>
#include <vector>

/// Links the road tiles of a layout and counts their steps to the bowl. Only MapLayout uses it.
class PathLinker {
public:
    /// Adds a tile with its code, and the line of the layout text on which it stands.
    void add(PathMapTile& tile, std::string_view code, int line);

    /// Follows the roads from all doors, and returns what is wrong with them.
    std::vector<LayoutError::Fault> link(std::string_view debugName);

private:
    struct Road {
        PathMapTile* tile;
        std::string code;
        int line;
        bool reached = false;
    };
    struct Direction;

    Road* at(int column, int row);
    Road* neighbour(const Road& road, const Direction& direction);
    Road* findBranch(const Road& crossroad, char digit);
    std::vector<Road*> findNext(const Road& road);
    void walkFrom(Road& road);
    void countDistances();

    std::vector<Road> _roads;
};
