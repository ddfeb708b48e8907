#pragma once

/// Moved on once a frame, after the screen that is shown: see GameStateManager::addUpdater.
class IUpdater {
public:
    virtual ~IUpdater() = default;
    virtual void update(double offset) = 0; // In frames, as for screens.
};
