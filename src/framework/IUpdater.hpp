#pragma once

/// An object that is updated in every frame, after the current screen. See GameStateManager::addUpdater.
class IUpdater {
public:
    virtual ~IUpdater() = default;
    /// `offset` is the elapsed time in frames.
    virtual void update(double offset) = 0;
};
