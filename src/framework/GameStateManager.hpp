#pragma once

#include "framework/AbstractGameState.hpp"
#include "framework/IUpdater.hpp"

#include <map>
#include <vector>

class Stage;

/// Knows all screens by name, shows one after the other or an overlay above a paused one, and moves the current one on
/// with each frame.
///
/// A screen that has gone sends a GameStateEvent; the next one is shown when that returns. Overlays go back with
/// goToPreviousState() or on with overlay().
class GameStateManager {
public:
    static constexpr std::string_view STORED_GAME_STATE = "storedGameState";

    static GameStateManager& getInstance();

    /// Adding the same screen twice does nothing. Adding another screen of the same name throws.
    void addState(std::shared_ptr<AbstractGameState> state);
    /// Also removes the screen from its parent.
    void removeState(AbstractGameState& state);
    bool hasState(std::string_view name) const { return _allGameStates.contains(name); }
    /// False also for a name that no screen has.
    bool isOverlay(std::string_view name) const { return hasState(name) && find(name)->isOverlay(); }
    /// Updaters run after the screen in every frame, the last one added first.
    void addUpdater(std::shared_ptr<IUpdater> updater);
    /// The stage's FRAME events drive the updates, and its frame rate follows the current screen.
    void setStage(Stage& stage);

    // `init` and `quick` go to the screen's display().
    void initializeState(std::string_view name, std::string_view init = {}, bool quick = false);
    /// Shows an overlay and pauses the full screen below it.
    void overlay(std::string_view name, std::string_view init = {}, bool quick = false);
    void goToPreviousState(std::string_view init = {}, bool quick = false);
    /// Goes straight back to the full screen, skipping an overlay that was registered to come back.
    void closeOverlay(std::string_view init = {}, bool quick = false);
    /// The next goToPreviousState() shows this overlay again, unless it or a full screen has been shown in between.
    void registerOverlayAsPreviousState(AbstractGameState& state, std::string_view init = {});

    /// Returns null before the first screen is shown.
    const AbstractGameState* currentState() const { return _currentState.get(); }
    /// The name of the last full screen before the current one, or an empty text.
    std::string previousStateName() const;
    int currentFrameRate() const { return _currentFrameRate; }
    /// Passes the size on to all screens.
    void resize(int pixelWidth, int pixelHeight);

    /// Stops all updates until restart().
    void stop();
    /// Resumes the updates. The time since stop() is skipped.
    void restart();

    // One screen can be stored and come back in a later run, even after a crash.
    void storeState(const AbstractGameState& state);
    bool hasRestoreForState(std::string_view name) const;
    /// Shows the stored screen. Does nothing unless the stored screen has this name.
    void restoreState(std::string_view name);
    /// Does nothing unless the stored screen has this name.
    void clearStoredState(std::string_view name);

    /// Converts elapsed time to frames. A result within 5 percent of 1 is returned as exactly 1.
    static double frameOffset(double milliseconds, double frameLength);

private:
    GameStateManager() = default;
    /// Throws for an unknown name.
    std::shared_ptr<AbstractGameState> find(std::string_view name) const;
    void listenTo(AbstractGameState& state);
    void stopListening(const AbstractGameState& state);
    void handleRemoved(AbstractGameState& state, const struct GameStateEvent& event);
    void makeCurrent(std::shared_ptr<AbstractGameState> state);
    void applyFrameRate();
    void tick();

    std::map<std::string, std::shared_ptr<AbstractGameState>, std::less<>> _allGameStates;
    std::map<const AbstractGameState*, Listenings> _listenings;
    std::vector<std::shared_ptr<IUpdater>> _allUpdaters;
    std::shared_ptr<AbstractGameState> _currentState;
    std::shared_ptr<AbstractGameState> _previousState; // Never an overlay.

    /// The overlay that the next goToPreviousState() shows, or null.
    std::shared_ptr<AbstractGameState> _tempPreviousState;
    /// The `init` that `_tempPreviousState` gets when it comes back.
    std::string _initReturnState;

    Stage* _stage = nullptr;
    /// This subscription has ended while the updates are stopped.
    Listening _frames;
    int _currentFrameRate = 24;
    double _previousTime = 0;
};
