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
    /// Advances the highlight's animation by `offset` frames.
    virtual void update(double offset) = 0;
    /// Shows the resting look at once.
    virtual void displayOffState() = 0;
    /// Shows the lit look at once.
    virtual void displayOverState() = 0;
    /// Deselects the button and shows its resting look.
    virtual void reset();

    /// An inactive button does not light up under the pointer, but it still sends CLICK.
    bool active() const { return _active; }
    virtual void setActive(bool active);
    /// A selected button stays lit.
    bool selected() const { return _selected; }
    void setSelected(bool selected) { _selected = selected; }

    /// Played when the mouse comes over it. Only buttons with a caption also play it under a finger.
    void setOverSound(int id) { _overSoundId = id; }
    void removeOverSound() { _overSoundId = -1; }
    /// Makes the button take taps this many units around its art. It replaces an earlier margin.
    void expandHitArea(double dx, double dy);
    /// Where the button takes taps, its margin included, in the units of its parent.
    Rect hitArea() const;

    /// The bounds are those of the art alone, without the hit margin and other children.
    Rect ownBounds() const override { return _art; }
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
    /// An invisible child that takes the taps.
    BitmapDisplay& _hitArea;
    bool _over = false, _pressed = false, _active = true, _selected = false;
    int _overSoundId = -1;
    Listenings _listenings;
};
