#pragma once

#include "platform/display/BitmapDisplay.hpp"
#include "platform/display/Container.hpp"

#include <vector>

/// What all buttons have in common: they light up under the pointer, at once when they are pressed, and while they are
/// selected.
///
/// A button answers no taps itself. Its screen listens for clicks on it and updates it once a frame:
///
///     _listenings.on(*button, EventType::CLICK, [this] { leave(); });
class IButton : public Container {
public:
    virtual void update(double offset) = 0; // In frames. Goes on from whatever is shown.
    virtual void displayOffState() = 0;     // At once.
    virtual void displayOverState() = 0;    // At once.
    virtual void reset();                   // No longer selected, and dark.

    bool active() const { return _active; } // An inactive one stays dark under the pointer; clicks on it still arrive.
    virtual void setActive(bool active);
    bool selected() const { return _selected; } // A selected one stays lit.
    void setSelected(bool selected) { _selected = selected; }

    /// Played when the mouse comes over it. Only buttons with a caption also play it under a finger.
    void setOverSound(int id) { _overSoundId = id; }
    void removeOverSound() { _overSoundId = -1; }
    void expandHitArea(double dx, double dy); // Takes taps so many units around its art, in place of an earlier margin.
    /// Where the button takes taps, its margin included, in the units of its parent.
    Rect hitArea() const;

    Rect ownBounds() const override { return _art; } // Of its art alone, whatever is put on it.
    void paintInto(PaintList& list, const Matrix& place, double alpha) const override;

protected:
    IButton();
    virtual bool soundsUnderFingers() const { return true; }
    bool isLit() const { return _selected || (_active && _over); }
    void setArtSize(double width, double height);

private:
    void setPressed(bool pressed);

    Rect _art;
    double _marginX = 0, _marginY = 0;
    BitmapDisplay& _hitArea; // Takes the taps; nothing can be seen of it.
    bool _over = false, _pressed = false, _active = true, _selected = false;
    int _overSoundId = -1;
    Listenings _listenings;
};
