#pragma once

#include "screens/game/GamePhase.hpp"

/// Shows the result over the frozen map, and stores a win at once. After the last Next it reports the used power-ups
/// and leaves for the rewards. A replay takes the win back.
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
    void storeWin();
    void takeBackWin();
    /// Sets the map and the score that the reports to the service name.
    void noteGameToReport();
    void fadeOutWell();
    void fadeOutWithError(int code, std::string_view message);
    void leaveAfterFade();
};
