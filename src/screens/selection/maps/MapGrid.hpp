#pragma once

#include "platform/display/Container.hpp"
#include "platform/painting/Bitmap.hpp"
#include "world/MapLibrary.hpp"

#include <array>
#include <functional>
#include <map>

class MapPreview;

/// Whether the player has completed the maps that this one requires, or the switch that unlocks all maps is on.
bool isMapUnlocked(const Map& map);

/// The four previews of a world, two by two. They are named "map1" to "map4".
class MapGrid : public Container {
public:
    static constexpr double WIDTH = 336;
    static constexpr double HEIGHT = 270;

    /// The callback is told the place, 0 to 3, of a preview that was tapped.
    explicit MapGrid(const std::function<void(int place)>& tapped);

    /// Shows the maps with the player's locks, medals and upgrades, or the offer when the world is not bought.
    void showWorld(const World& world);
    /// Draws one more of the pictures that this world needs. Calling it in the frames before showWorld() spreads the
    /// work over them.
    void prepareWorld(const World& world);
    MapPreview& preview(int place) const;
    void deselect();
    void update(double offset);

private:
    bool hasPicture(const Map& map) const;
    Picture pictureOf(const Map& map);

    std::array<MapPreview*, MAPS_PER_WORLD> _previews {};
    std::map<const Map*, Picture> _pictures;
    Listenings _taps;
};
