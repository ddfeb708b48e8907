#pragma once

#include "base/Clock.hpp"
#include "platform/display/Stage.hpp"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

/// Turns the input of the mouse and of fingers into events on the display tree, both for a player and for a
/// walkthrough. Positions are in stage units.
///
/// The topmost visible object whose box contains the position is hit, even where it is transparent; objects below it
/// get no event. A click goes to the container around the object that was hit, so that a button may change its picture
/// while it is held. Swipes and pinches are recognised here, so they work alike on every machine.
///
/// Whoever taps twice means what was there at the first tap. When another object has taken its place meanwhile, the
/// second tap of a double tap is ignored: it ends like a press that the system has taken away. The containers around
/// the first object are no other objects, because they have heard the first tap too.
class Pointers {
public:
    /// Identifies a finger while it is down.
    using Contact = std::int64_t;
    /// The mouse is the only contact that has a position while it is not pressed.
    static constexpr Contact MOUSE = -1;

    Pointers(Stage& stage, const Clock& clock) : _stage(stage), _clock(clock) {}

    void press(Contact contact, Point place);
    void move(Contact contact, Point place);
    /// The position may be outside the window.
    void release(Contact contact, Point place);
    /// Reports that the mouse has left the window. It is ignored during a press.
    void leaveWindow();
    /// Reports that the system has taken the contacts away. It sends LEAVE, and RELEASE to the stage alone.
    void cancel();

    /// Sends ENTER and LEAVE when objects have moved under a resting pointer. The device calls this before each frame.
    void updateHover();

    /// Returns the object that a press at this place would hit, or the stage when there is none.
    std::shared_ptr<DisplayObject> objectAt(Point place) const;
    /// Whether a tap here and now would be ignored, as the second half of a double tap on what was here before.
    bool ignoresTap(Point place) const;

private:
    struct Press {
        Contact contact;
        Point place;
        double time;
        std::weak_ptr<DisplayObject> object, clickTarget;
        bool isIgnored;
        /// This turns false when the press becomes a swipe, or a finger moves in a pinch.
        bool isTap = true;
    };
    struct Tap {
        Point place;
        double time;
        /// The clicked object and all its parents, outwards.
        std::vector<std::weak_ptr<DisplayObject>> hearers;
    };
    struct Pinch {
        Contact second;
        Point firstPlace, place;
        double distance;
        std::weak_ptr<DisplayObject> object;
    };

    void moveTo(Point place, bool touch);
    /// Sends LEAVE and ENTER to the objects whose hover state changes. The object may be null.
    void setHovered(std::shared_ptr<DisplayObject> object);
    double playWidth() const;
    void noteTap(Point place, const std::shared_ptr<DisplayObject>& clicked);
    void findSwipe(Point place);
    void beginPinch(Contact second, Point place);
    void continuePinch();
    void endPinch();
    void dispatch(DisplayObject& object, PointerEvent& event) const;
    void dispatch(DisplayObject& object, EventKind<PointerEvent> kind, Bubbles bubbles = Bubbles::Yes) const;

    Stage& _stage;
    const Clock& _clock;
    bool _present = false, _touch = false;
    std::unique_ptr<Press> _press;
    /// The last tap that counted.
    std::optional<Tap> _lastTap;
    std::unique_ptr<Pinch> _pinch;
    /// The objects that contain the pointer, from the stage inwards.
    std::vector<std::weak_ptr<DisplayObject>> _inside;
    std::uint64_t _changesSeen = 0;
};
