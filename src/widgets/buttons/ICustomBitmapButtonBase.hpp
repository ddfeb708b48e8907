#pragma once

#include "platform/painting/Bitmap.hpp"

/// What a SimpleCustomBitmapButton looks like: two pictures of one size, drawn anew whenever they are asked for.
class ICustomBitmapButtonBase {
public:
    virtual ~ICustomBitmapButtonBase() = default;
    virtual Picture offState() const = 0;
    /// The look of the button under the pointer.
    virtual Picture overState() const = 0;
    virtual double width() const = 0; // Units.
    virtual double height() const = 0;
};
