#pragma once

#include "base/Xml.hpp"
#include "platform/display/Container.hpp"

#include <string>
#include <string_view>

/// A screen, or a part of one that takes turns with others.
///
/// It is made once, hidden and empty, and used again and again: display(), update() each frame while it is the one that
/// is shown, pause() around overlays, remove(), some more updates until its way out has ended, then clear() and a
/// GameStateEvent. It lays itself out in units, 640 by 480, whatever the window's size.
///
/// A screen supplies the operations that are asked of it; the others throw with their name.
class AbstractGameState : public Container {
public:
    /// Builds and shows it. `init` names what to show first: a part of it, a tab, or the overlay to go back to.
    virtual void display(std::string_view init = {}, bool quick = false); // Quick: without its opening transition.
    virtual void update(double offset); // In frames: 1 as a rule, more after a late frame.
    virtual void pause(bool pause = true, std::string_view init = {}); // An overlay lies above it, or has gone again.
    virtual void remove(bool quick = false);              // Begins its way out; a paused screen leaves at once.
    virtual void clear();                                 // Drops what display() has built.
    virtual void reset();                                 // Back to its first look.
    virtual void resize(int pixelWidth, int pixelHeight); // The play area has so many pixels now: art may be redrawn.
    virtual XmlNode restoreXML() const;                   // What it shows now, or no element.
    virtual void restore(const XmlNode& record);          // In place of display(), perhaps in a later run.

    /// The state name of the sub-screen that is shown now, or an empty text.
    virtual std::string subStateName() const { return {}; }

    int frameRate() const { return _frameRate; } // Frames a second that it asks for.
    bool isOverlay() const { return _isOverlay; }
    const std::string& nextState() const { return _nextState; }
    bool paused() const { return _paused; }
    const std::string& stateName() const { return _stateName; }

protected:
    bool _paused = false;
    bool _isOverlay = false;
    bool isDisplayed = false; // From display() until it has gone.
    bool readyToExit = false; // Its way out has ended; the next update leaves.
    int _frameRate = 0;
    std::string _nextState, _stateName;
};
