#pragma once

#include "drawing/FrameDisplay.hpp"
#include "widgets/buttons/VectorCopyButton.hpp"

/// Sets the volume of music and effects together. With a mouse it is half transparent until the pointer is over it.
class VolumeBar : public Container {
public:
    enum class Form {
        /// One button that turns the sound off and on. It takes taps a little beyond its right and lower edges.
        Mobile,
        /// The same button with a bar beside it, along which the volume is dragged.
        Bar,
    };
    explicit VolumeBar(Form form);

    /// The size of what can be seen, without the margin for taps.
    double displayWidth() const;
    double displayHeight() const;

    /// Handles a tap or press at the pointer's present place.
    void checkClick();
    /// Call it once a frame.
    void update();

private:
    void addBar();
    void addTapPad();
    void toggleMute();
    void setVolume(double volume);
    void show();
    void followPointer();

    VectorCopyButton& _muteButton;
    VectorCopyButton& _soundButton;
    /// The mobile form has no bar.
    FrameDisplay* _bar = nullptr;

    double _volume;
    /// What unmuting goes back to, or 0 when the sound has never been on.
    double _volumeBeforeMute = 0;
    bool _isDragging = false;
    bool _isOver = false;
    Listenings _listenings;
};
