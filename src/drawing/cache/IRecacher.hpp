#pragma once

/// Draws again the pictures that the game expects in the bitmap cache without checking.
class IRecacher {
public:
    virtual ~IRecacher() = default;
    /// Called after the cache was emptied because the drawing scale has changed.
    virtual void recache() = 0;
};
