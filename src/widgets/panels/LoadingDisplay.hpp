#pragma once

#include "drawing/FrameDisplay.hpp"
#include "drawing/animation/VectorBitmapAnimator.hpp"
#include "platform/display/Container.hpp"
#include "platform/text/TextField.hpp"

/// Tells what the player waits for, above a bowl that is stirred meanwhile.
class LoadingDisplay : public Container {
public:
    /// The text is "..." at first.
    explicit LoadingDisplay(double size = 1);

    const std::string& text() const { return _caption.text(); }
    /// This changes the display's size, so centre it again.
    void setText(std::string_view text);
    std::uint32_t textColor() const { return _caption.defaultFormat().rgb; }
    void setTextColor(std::uint32_t rgb);
    /// Call this once per frame.
    void update();

private:
    void layOut();

    TextField& _caption;
    FrameDisplay& _icon;
    VectorBitmapAnimator _animator;
};
