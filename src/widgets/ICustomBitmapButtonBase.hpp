#pragma once

#include "platform/painting/Bitmap.hpp"

/// What a SimpleCustomBitmapButton looks like: two pictures of one size, drawn anew whenever they are asked for.
class ICustomBitmapButtonBase {
public:
    virtual ~ICustomBitmapButtonBase() = default;
    virtual Picture offState() const = 0;
    virtual Picture overState() const = 0; // Under the pointer.
    virtual double width() const = 0;      // Units.
    virtual double height() const = 0;
};
