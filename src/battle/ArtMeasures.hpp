#pragma once

#include <functional>
#include <map>
#include <string>

struct EnemyDefinition;

/// What the rules need to know of the pictures. The defaults are those of the game's own art; a test compares them.
struct ArtMeasures {
    struct Figure {
        /// A shot starts over the middle of the picture.
        int width;
        /// The length of the animation "attack_left". When it ends, the guardian lets go of its target.
        int attackFrames;
    };

    Figure guardian {.width = 48, .attackFrames = 13};
    Figure pet {.width = 64, .attackFrames = 14};
    int shotWidth = 20;
    /// The width of each monster's picture at scale 1, by the name of its art.
    std::map<std::string, int, std::less<>> enemyWidths = ownEnemyWidths();

    /// How wide a crater sees the monster: as its scaled picture, and at least a tile.
    double widthOf(const EnemyDefinition& enemy) const;

private:
    static std::map<std::string, int, std::less<>> ownEnemyWidths();
};
