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

    void addState(std::shared_ptr<AbstractGameState> state); // Twice does no harm; two of one name are an error.
    void removeState(AbstractGameState& state);              // Also takes it off the display.
    bool hasState(std::string_view name) const { return _allGameStates.contains(name); }
    /// False also for a name that no screen has.
    bool isOverlay(std::string_view name) const { return hasState(name) && find(name)->isOverlay(); }
    void addUpdater(std::shared_ptr<IUpdater> updater); // The last one added is updated first.
    void setStage(Stage& stage);                        // Whose frames count, and whose frame rate follows the screens.

    // `init` and `quick` go to the screen's display().
    void initializeState(std::string_view name, std::string_view init = {}, bool quick = false);
    void overlay(std::string_view name, std::string_view init = {}, bool quick = false); // The screen below is paused.
    void goToPreviousState(std::string_view init = {}, bool quick = false);
    void closeOverlay(std::string_view init = {}, bool quick = false); // Straight back to the full screen.
    /// The next goToPreviousState() shows this overlay again, unless a full screen has come first.
    void registerOverlayAsPreviousState(AbstractGameState& state, std::string_view init = {});

    const AbstractGameState* currentState() const { return _currentState.get(); } // None before the first.
    std::string previousStateName() const; // Of the last full screen before the current one, or "".
    int currentFrameRate() const { return _currentFrameRate; }
    void resize(int pixelWidth, int pixelHeight); // Tells all screens.

    void stop();    // No screen moves on
    void restart(); // until this; the time between counts for nothing.

    // One screen can be stored and come back in a later run, even after a crash.
    void storeState(const AbstractGameState& state);
    bool hasRestoreForState(std::string_view name) const;
    void restoreState(std::string_view name); // These two do nothing when another screen is stored, or none.
    void clearStoredState(std::string_view name);

    /// How many frames have gone by. A hair more or less than one counts as one.
    static double frameOffset(double milliseconds, double frameLength);

private:
    GameStateManager() = default;
    std::shared_ptr<AbstractGameState> find(std::string_view name) const; // Throws when there is none.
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
    std::shared_ptr<AbstractGameState> _previousState;     // Never an overlay.
    std::shared_ptr<AbstractGameState> _tempPreviousState; // An overlay that wants to come back, once,
    std::string _initReturnState;                          // and what it shows then.

    Stage* _stage = nullptr;
    Listening _frames; // Over while the game stands still.
    int _currentFrameRate = 24;
    double _previousTime = 0;
};
