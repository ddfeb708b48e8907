#pragma once

#include "drawing/ArtDisplay.hpp"

/// The background of the menus, as large as the screen: piles of snacks around a white panel that stands on the lower
/// edge.
class MenuBackgroundDisplay : public ArtDisplay {
public:
    /// The panel of the map selection.
    static constexpr int WIDE = 614;

    explicit MenuBackgroundDisplay(int menuWidth = 590);

    /// Draws the background into the cache. It takes several frames, so do it while nothing moves.
    static void drawAhead(int menuWidth);
};
