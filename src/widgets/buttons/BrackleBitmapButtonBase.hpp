#pragma once

#include "platform/display/Container.hpp"
#include "platform/display/Shape.hpp"
#include "widgets/buttons/CustomButtonDescriptor.hpp"
#include "widgets/buttons/ICustomBitmapButtonBase.hpp"

/// The art of a button with a caption: a pill in the colours of its descriptor, both at rest and lit.
///
/// Sizes are in units, and a given height is clamped to the range 25 to 100. With a width of 0 the pill is as wide as
/// its caption needs, or 100 wide when the descriptor has no text size.
class BrackleBitmapButtonBase : public ICustomBitmapButtonBase {
public:
    explicit BrackleBitmapButtonBase(const CustomButtonDescriptor& descriptor, double width = 0, double height = 0);

    Picture offState() const override { return drawWithHighlight(0); }
    Picture overState() const override { return drawWithHighlight(1); }
    double width() const override { return _width; }
    double height() const override { return _height; }

private:
    /// Returns the area of the pill's face.
    Rect drawPlate(const CustomButtonDescriptor& colors);
    void drawCaption(const class Caption& caption, std::uint32_t contour);
    void drawGloss(const Rect& face);
    Picture drawWithHighlight(double alpha) const;

    int _width, _height;
    /// This goes from 0 for the lowest pill to 1 for the highest. Borders and margins grow with it.
    double _growth = 0;
    Container _art;
    std::shared_ptr<Shape> _overHighlight = std::make_shared<Shape>();
};
