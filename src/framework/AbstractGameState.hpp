#pragma once

#include "base/Xml.hpp"
#include "platform/display/Container.hpp"

#include <string>
#include <string_view>

/// A screen, or a sub-screen that takes turns with others.
///
/// It is made once, hidden and empty, and then reused. Each use is display(), update() in every frame, pause() around
/// overlays, remove(), more updates until the closing transition has ended, and finally clear() and a GameStateEvent.
/// It is laid out in 640 by 480 units, whatever the window's size.
///
/// An operation that a screen does not override throws when it is called.
class AbstractGameState : public Container {
public:
    /// Builds and shows the screen. `init` names what to show first: a sub-screen, a tab, or the overlay to go back to.
    /// With `quick` there is no opening transition.
    virtual void display(std::string_view init = {}, bool quick = false);
    /// `offset` is the elapsed time in frames. It is usually 1, and more after a late frame.
    virtual void update(double offset);
    /// Called with true when an overlay opens above the screen, and with false when the overlay has gone.
    virtual void pause(bool pause = true, std::string_view init = {});
    /// Starts the closing transition. A paused screen leaves at once.
    virtual void remove(bool quick = false);
    /// Drops what display() has built.
    virtual void clear();
    /// Returns the screen to its initial look.
    virtual void reset();
    /// Called with the play area's new size in pixels, so that the screen can redraw its art.
    virtual void resize(int pixelWidth, int pixelHeight);
    /// Describes what the screen shows now, for restore(). A null element means that there is nothing to store.
    virtual XmlNode restoreXML() const;
    /// Called instead of display() with the result of restoreXML(), perhaps in a later run.
    virtual void restore(const XmlNode& record);

    /// The state name of the sub-screen that is shown now, or an empty text.
    virtual std::string subStateName() const { return {}; }

    /// The frames per second that the screen asks for.
    int frameRate() const { return _frameRate; }
    bool isOverlay() const { return _isOverlay; }
    const std::string& nextState() const { return _nextState; }
    bool paused() const { return _paused; }
    const std::string& stateName() const { return _stateName; }

protected:
    bool _paused = false;
    bool _isOverlay = false;
    /// True from display() until the screen has gone.
    bool isDisplayed = false;
    /// The closing transition has ended, and the next update leaves the screen.
    bool readyToExit = false;
    int _frameRate = 0;
    std::string _nextState, _stateName;
};
