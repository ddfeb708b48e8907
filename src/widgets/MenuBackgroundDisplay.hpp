#pragma once

#include "drawing/ArtDisplay.hpp"

/// The background of the menus, as large as the screen: piles of snacks around a white panel that stands on the lower
/// edge.
class MenuBackgroundDisplay : public ArtDisplay {
public:
    explicit MenuBackgroundDisplay(int menuWidth = 590);
};
