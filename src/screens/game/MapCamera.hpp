#pragma once

#include "platform/display/Container.hpp"

#include <functional>
#include <optional>

/// The layer that holds the map, and that fingers pan and zoom. The map always covers the whole screen.
///
/// The layer takes the taps that hit none of its children.
class MapCamera : public Container {
public:
    static constexpr double MAX_ZOOM = 3;

    /// A tap on the map only opens or closes a menu.
    MapCamera() { setTakesEveryTap(true); }

    /// Listens to the stage's fingers. The callback says whether the press so far has been a pan or a pinch, whose
    /// release must not count as a tap.
    void followFingers(Container& stage, std::function<void(bool isGesture)> gestureChanged);
    /// While the controls are off, fingers move nothing and the zoom eases back.
    void setControlsActive(bool active) { _areControlsActive = active; }
    /// Eases the zoom back until the whole map shows, or until the next pinch.
    void zoomOut() { _isZoomingOut = true; }
    /// Call it once a frame.
    void update();

    bool isHitAt(Point place) const override;

private:
    /// The point of the map that a pinch holds, and where on the screen it stays.
    struct Pinch {
        Point onMap;
        Point onScreen;
    };

    void beginPan(Point stagePoint);
    void pan(Point stagePoint);
    void pinch(const PinchEvent& event);
    /// Moves the layer as near to this place as it can go without leaving a gap.
    void moveTo(Point place);

    bool _areControlsActive = true;
    bool _isZoomingOut = false;
    std::optional<Pinch> _pinch;
    /// The point of the map at which the finger went down. It is empty while no finger pans.
    std::optional<Point> _panAnchor;
    Point _panned;
    std::function<void(bool)> _gestureChanged;
    Listenings _listenings;
};
