#pragma once

#include "base/Clock.hpp"
#include "platform/display/Stage.hpp"

#include <cstdint>
#include <memory>
#include <vector>

/// Turns what the mouse and the fingers do into events on the display tree. Everything that points comes in here,
/// whether a person does it or a walkthrough. Places are stage units.
///
/// The topmost visible object whose box holds the place is hit, transparent or not, and what lies below hears nothing.
/// A click goes to the container around the object hit, so that a button may change its picture while it is held.
/// Swipes and pinches are found in the movements of the contacts, the same way on every machine.
class Pointers {
public:
    using Contact = std::int64_t;        // Which finger; each has a number of its own while it is down.
    static constexpr Contact MOUSE = -1; // The one that is also there when it does not press.

    Pointers(Stage& stage, const Clock& clock) : _stage(stage), _clock(clock) {}

    void press(Contact contact, Point place);
    void move(Contact contact, Point place);
    void release(Contact contact, Point place); // Also outside the window.
    void leaveWindow();                         // The mouse is over something else now.
    void cancel(); // The system has taken the contacts away: releases without clicks, and everything is left.

    /// Tells enter and leave when the objects have moved under a resting pointer. Called before each frame.
    void updateHover();

    /// Returns the object that a press at this place would hit, or the stage when there is none.
    std::shared_ptr<DisplayObject> objectAt(Point place) const;

private:
    struct Press {
        Contact contact;
        Point place;
        double time;
        std::weak_ptr<DisplayObject> object, clickTarget;
        bool isTap = true; // Until it has become a swipe, or a finger has moved in a pinch.
    };
    struct Pinch {
        Contact second;
        Point firstPlace, place;
        double distance;
        std::weak_ptr<DisplayObject> object;
    };

    void moveTo(Point place, bool touch);
    void showInside(std::shared_ptr<DisplayObject> object); // Tells leave and enter where that is a change.
    double playWidth() const;
    void findSwipe(Point place);
    void beginPinch(Contact second, Point place);
    void goOnPinching();
    void endPinch();
    void tell(DisplayObject& object, PointerEvent& event) const;
    void tell(DisplayObject& object, EventKind<PointerEvent> kind, Bubbles bubbles = Bubbles::Yes) const;

    Stage& _stage;
    const Clock& _clock;
    bool _present = false, _touch = false;
    std::unique_ptr<Press> _press;
    std::unique_ptr<Pinch> _pinch;
    std::vector<std::weak_ptr<DisplayObject>> _inside; // All that have the pointer in them, from the stage inwards.
    std::uint64_t _changesSeen = 0;
};
