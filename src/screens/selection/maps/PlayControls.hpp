#pragma once

#include "platform/display/Container.hpp"
#include "screens/selection/maps/PlayMode.hpp"

class EnergyMeter;
class GamePlayOptionChooser;
class TextField;

/// What surrounds the play button: the choice between training and prizes, the energy meter and the cost of a map.
/// It is laid out in the units of the screen, and keeps the player's choice in ProjectSettings.
class PlayControls : public Container {
public:
    /// It shows nothing of the player before the first refresh().
    PlayControls();

    /// Call it in every frame, also while the meter is hidden: nothing else lets the character regain energy.
    void update();
    /// Shows what the player has and may choose now. An overlay may have changed all of it, even who is logged in.
    void refresh();
    /// The chooser makes room while the worlds slide past.
    void setSliding(bool isSliding);

    PlayOutcome outcome() const;
    /// Chooses prizes for the player.
    void choosePrizes();

private:
    void addEnergyDisplays();
    void choiceChanged();
    void showEnergy();
    void showCost();

    GamePlayOptionChooser& _chooser;
    Container& _energyDisplays = add<Container>();
    EnergyMeter* _meter = nullptr;
    TextField* _cost = nullptr;
    Listenings _listenings;
};
