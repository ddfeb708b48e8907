#pragma once

class Battle;
class Battlefield;
class Container;
class GameUI;

/// What the game screen gives to its phases. The battle, the battlefield and the heads-up display exist only while the
/// screen is shown.
///
/// A phase is a FadingScreen inside the map's layer, and ends by leaving for the name of another phase or of a screen.
/// It updates the battlefield and the heads-up display itself. It must take its callbacks off the display in
/// released(), not in a destructor: its view may live on until the next phase has set its own.
class IGameHost {
public:
    virtual Battle& battle() const = 0;
    virtual Battlefield& battlefield() const = 0;
    virtual GameUI& gameUI() const = 0;
    /// The layer that pans and zooms. Its units are those of the map.
    virtual Container& zoomLayer() const = 0;
    /// Every press and release on the map, a phase or the heads-up display bubbles up to this object. Those on the
    /// dialog or on an overlay do not.
    virtual Container& tapSurface() const = 0;

    /// While the controls are off, fingers neither pan nor pinch, and the zoom eases back.
    virtual void setPanControlsActive(bool active) = 0;
    /// Eases the zoom back once, so that a text in the map's layer comes into sight. The controls stay as they are.
    virtual void zoomOut() = 0;
    /// While this is false, a map with the tutorial explains the super attack when its gauge is full.
    virtual bool tutorialSkipped() const = 0;
    virtual void setTutorialSkipped(bool skipped) = 0;
    /// Sets the flag in the settings, and stores it on the device.
    virtual void setPowerUpTutorialCompleted(bool completed) = 0;

protected:
    ~IGameHost() = default;
};
