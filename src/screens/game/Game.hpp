#pragma once

#include "screens/common/HostScreen.hpp"
#include "screens/phase/IGameHost.hpp"

#include <string>
#include <string_view>

class Map;

/// The screen on which the current map of the MapLibrary is played. It owns the battle, the battlefield and the
/// heads-up display, and lets its phases take turns:
///
///     start, tutorial, pet choice, pet placement, planning, play, end; from play and end: restart, pet placement
class Game final : public HostScreen, public IGameHost {
public:
    Game();

    Battle& battle() const override;
    Battlefield& battlefield() const override;
    GameUI& gameUI() const override;
    Container& zoomLayer() const override;
    Container& tapSurface() const override;
    const Map& map() const;

    void setPanControlsActive(bool active) override;
    void zoomOut() override;
    bool tutorialSkipped() const override { return _tutorialSkipped; }
    void setTutorialSkipped(bool skipped) override { _tutorialSkipped = skipped; }
    void setPowerUpTutorialCompleted(bool completed) override;

    /// One step of lifting the black cover. It returns true, and takes no step, once the cover is gone.
    bool fadeUp(double offset);
    /// One step of lowering the black cover. It returns true, and takes no step, once the screen is black.
    bool fadeDown(double offset);
    void shake(double strength = 1);

    /// Makes the error screen show this error, log the player out and offer only the way to the title.
    static void recordFatalError(int code, std::string_view message);
    void handleGameSessionExpired(int code, const std::string& message) override;

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void resumed(std::string_view init) override;
    void subScreenLeft(const GameStateEvent& handOver) override;
    void leaving() override;
    bool stepWayOut(double offset) override;
    void released() override;

    /// Reports the used power-ups and then that the map was given up, and leaves for the map selection.
    void quitMap();
    void sendQuitNotice();
    View& view() const;

    /// How opaque the black cover is. A map begins with what the last one has left.
    Fader _coverFader {GAME_MODE_FADE_TARGET};
    bool _tutorialSkipped = false;
};
