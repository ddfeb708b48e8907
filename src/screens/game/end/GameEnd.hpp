#pragma once

#include "screens/game/GamePhase.hpp"

/// Shows the result over the frozen map. After the last Next it reports the used power-ups, stores the result and
/// leaves for the rewards. A replay stores nothing; every other way out stores the result exactly once.
class GameEnd final : public GamePhase {
public:
    explicit GameEnd(Game& game);

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void leaving() override;
    void released() override;

    void addButtons(View& view);
    void moveNext();
    void showLoading(std::string_view caption);
    void reportUsedItems();
    /// Tells the service the result, for a game after which no reward screen will.
    void saveProgress();
    void storeResult();
    void fadeOutWell();
    void fadeOutWithError(int code, std::string_view message);
    void leaveAfterFade();
};
