#pragma once

#include "drawing/IRedrawable.hpp"
#include "widgets/buttons/IButton.hpp"
#include "widgets/buttons/ICustomBitmapButtonBase.hpp"

#include <string_view>

/// A button with a caption: its lit picture fades in and out over the dark one. Grey while it is inactive.
class SimpleCustomBitmapButton : public IButton, public IRedrawable {
public:
    explicit SimpleCustomBitmapButton(const ICustomBitmapButtonBase& art);
    /// Makes the button of that definition, with the id as its name. Sizes are as for BrackleBitmapButtonBase.
    explicit SimpleCustomBitmapButton(std::string_view id, double width = 0, double height = 0);

    void update(double offset) override;
    void displayOffState() override { fadeTo(0); }
    void displayOverState() override { fadeTo(100); }
    void setActive(bool active) override;
    /// Only a button that was made from its id can do this.
    void redraw() override;

    /// Replaces the art, for another caption, size or colour.
    void setNewDisplay(const ICustomBitmapButtonBase& art);
    /// The share of the remaining fade that is done in each frame.
    double fadeRate() const { return _fadeRate; }
    void setFadeRate(double rate) { _fadeRate = rate; }

private:
    void showArt(const ICustomBitmapButtonBase& art);
    void fadeTo(int percent);
    void showState();

    std::shared_ptr<BitmapDisplay> _offDisplay = std::make_shared<BitmapDisplay>();
    std::shared_ptr<BitmapDisplay> _overDisplay = std::make_shared<BitmapDisplay>();
    /// Draws the art of a button that was made from its id, and is null for any other.
    std::function<void()> _drawArt;
    Picture _offData;
    /// The grey picture is drawn when it is first needed.
    Picture _disabledData;
    /// The opacity of the lit picture, in percent.
    int _fader = 0;
    double _fadeRate = 0.25;
};
