#pragma once

#include "drawing/IRedrawable.hpp"
#include "platform/display/Container.hpp"
#include "platform/painting/Bitmap.hpp"

#include <functional>
#include <string>
#include <string_view>

class FrameDisplay;
class TextField;
class VectorBitmapMatchMover;

/// What a preview shows of a map.
struct MapDisplay {
    /// Gives a picture of the preview's size. It is called again for each new drawing scale.
    std::function<Picture()> picture;
    std::string name {};
    int score = 0;
    /// "gold", "silver" or "bronze". Without a medal the score is not shown.
    std::string_view medal {};
    bool hasEpicUpgrade = false;
    bool hasMegaUpgrade = false;
};

/// A map's thumbnail with its medal and its pet upgrade. When it is selected it hops, unrolls a banner with the map's
/// name and shows the best score. Its owner listens for taps.
class MapPreview : public Container, public IRedrawable {
public:
    static constexpr double WIDTH = 160;
    static constexpr double HEIGHT = 120;

    MapPreview();

    void setMapDisplay(const MapDisplay& display);
    bool selected() const { return _banner.visible(); }
    /// Selecting it starts the hop and the banner anew.
    void setSelected(bool selected);
    /// Hops once more, and changes nothing else.
    void bounce();
    void update(double offset);
    void redraw() override;

private:
    void addScoreRow();
    void showMarks(const MapDisplay& display);
    void showBanner();

    std::function<Picture()> _picture;
    VectorBitmapMatchMover& _mover;
    Container& _scoreRow = add<Container>();
    TextField* _score = nullptr;
    /// Holds the upgrade mark and the medal.
    Container& _marks = add<Container>();
    Container& _banner = add<Container>();
    FrameDisplay& _bannerPicture;
    TextField& _name;
    double _bannerFrame = 0;
    bool _hasScore = false;
};
