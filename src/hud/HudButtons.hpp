#pragma once

#include "hud/VolumeBar.hpp"
#include "widgets/TextRing.hpp"

#include <string_view>

/// The buttons along the edges of the screen, and the map's name. This only lays them out and animates them: GameUI
/// decides which of them are shown and what a tap does.
class HudButtons : public Container {
public:
    /// At first only the buttons in the top right corner are shown.
    explicit HudButtons(std::string_view mapName);

    VolumeBar& volume;
    IButton& replay;
    IButton& speedUp;
    IButton& pause;
    IButton& help;
    IButton& go;
    IButton& exit;
    TextRing& mapNameRing;

    /// The button that takes a tap at this point, or null.
    DisplayObject* buttonAt(Point point) const;

    /// Shows or hides volume, replay, speed-up and pause.
    void showCorner(bool show);
    /// A paused game has a play icon on the pause button, and shows exit, help and the map's name.
    void showPaused(bool paused);
    /// Call it once a frame.
    void update();

private:
    IButton& addButton(std::string_view name, const std::shared_ptr<Clip>& art);
    void layOutCorner();
    void layOutBottom();

    BitmapDisplay& _pauseIcon;
    BitmapDisplay& _playIcon;
};
