#pragma once

#include "platform/display/Container.hpp"
#include "platform/display/Shape.hpp"
#include "widgets/CustomButtonDescriptor.hpp"
#include "widgets/ICustomBitmapButtonBase.hpp"

/// The art of a button with a caption: a pill in the colours of its descriptor, at rest and lit.
///
/// Sizes are units; heights are held within 25 to 100. Without a width the pill follows its caption, unless the caption
/// follows the pill: it is then 100 wide.
class BrackleBitmapButtonBase : public ICustomBitmapButtonBase {
public:
    explicit BrackleBitmapButtonBase(const CustomButtonDescriptor& descriptor, double width = 0, double height = 0);

    Picture offState() const override { return drawWithHighlight(0); }
    Picture overState() const override { return drawWithHighlight(1); }
    double width() const override { return _width; }
    double height() const override { return _height; }

private:
    Rect drawPlate(const CustomButtonDescriptor& colors); // Tells where its face is.
    void drawCaption(const class Caption& caption, std::uint32_t contour);
    void drawGloss(const Rect& face);
    Picture drawWithHighlight(double alpha) const;

    int _width, _height;
    double _growth = 0; // 0 for the lowest pills, 1 for the highest: what surrounds the face grows with them.
    Container _art;
    std::shared_ptr<Shape> _overHighlight = std::make_shared<Shape>();
};
