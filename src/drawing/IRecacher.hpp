#pragma once

/// Draws again what everybody expects to find in the bitmap cache without asking.
class IRecacher {
public:
    virtual ~IRecacher() = default;
    virtual void recache() = 0; // The cache has just been emptied, since the drawing scale has changed.
};
