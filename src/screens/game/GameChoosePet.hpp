#pragma once

#include "screens/game/GamePhase.hpp"

/// A player without a pet chooses a built-in one for this map, from cards that lie over it.
class GameChoosePet final : public GamePhase {
public:
    explicit GameChoosePet(Game& game);

private:
    struct View;

    void build(std::string_view init) override;
    void step(double offset) override;
    bool stepWayOut(double offset) override;
    void released() override;

    void addCards(Container& choices);
    void addViewMapButton(View& view);
    void pick(std::string_view artName);
};
