#pragma once

#include "battle/BattleObserver.hpp"
#include "screens/game/GamePhase.hpp"
#include "screens/game/SessionCheck.hpp"

/// The waves. It runs the battle and acts on what the player asks for in the heads-up display: pause, double speed and
/// the power-ups. It ends when the battle does, when the player leaves or restarts, or when the session is lost.
class GamePlay final : public GamePhase, private BattleObserver {
public:
    explicit GamePlay(Game& game);

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void resumed(std::string_view init) override;
    void leaving() override;
    void released() override;

    void waveLaunched(int wave) override;
    void waveCompleted(int wave) override;

    void setCallbacks();
    void togglePause();
    /// Pauses a running fight whose player is at another window.
    void waitForPlayer();
    /// Returns whether a tap on the map is taken by the instant upgrade or the prompt, and so opens no menu.
    bool interceptTap(Point point);

    void beginInstantUpgrade();
    void applyInstantUpgrade(Point point);
    void showInstantUpgrade(bool isWaiting);

    /// Whether the player can set off the first super attack, and has somebody to hit with it.
    bool isSuperAttackPromptDue() const;
    void showSuperAttackPrompt();
    void endSuperAttackPrompt();

    SessionCheck _sessionCheck;
};
