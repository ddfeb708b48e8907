#pragma once

#include "drawing/ArtDisplay.hpp"
#include "hud/HintText.hpp"

#include <memory>

/// The frame that marks a tile, and the hint that suggests a first tile to a new player. Both lie on the map's layer
/// while they are shown, and leave it with this object.
class TileCursor {
public:
    explicit TileCursor(Container& mapLayer);
    ~TileCursor();
    TileCursor(const TileCursor&) = delete;
    TileCursor& operator=(const TileCursor&) = delete;

    /// Marks the tile with this corner. That ends a suggestion.
    void place(Point tile);
    void hide() { _frame->removeFromParent(); }

    /// After three seconds of updates the tile is marked and the hint flies in above it.
    void suggest(Point tile);
    /// Starts those three seconds again, if there is a suggestion.
    void restartSuggestion();
    void endSuggestion();
    /// Call it once a frame.
    void update();

private:
    void attach();

    Container& _mapLayer;
    std::shared_ptr<ArtDisplay> _frame;
    /// It is null while nothing is suggested.
    std::shared_ptr<HintText> _hint;
    int _updatesUntilHint = 0;
};
