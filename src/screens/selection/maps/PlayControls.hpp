#pragma once

#include "platform/display/Container.hpp"
#include "screens/selection/maps/PlayMode.hpp"

class EnergyMeter;
class GamePlayOptionChooser;
class TextField;

/// What surrounds the play button: the choice between training and prizes, the energy meter and the cost of a map.
/// It is laid out in the units of the screen, and keeps the play mode in ProjectSettings up to date.
class PlayControls : public Container {
public:
    PlayControls();

    /// Call it in every frame, also while the meter is hidden: nothing else lets the character regain energy.
    void update();
    /// Shows the character's energy and the pet's cost as they are now.
    void refresh();
    /// The chooser makes room while the worlds slide past.
    void setSliding(bool isSliding);

    PlayOutcome outcome() const;
    /// Makes the coming game one for prizes only.
    void playForPrizes();

private:
    void addEnergyDisplays();
    void choiceChanged();
    void showCost();

    const bool _hasChoice;
    GamePlayOptionChooser& _chooser;
    Container& _energyDisplays = add<Container>();
    EnergyMeter* _meter = nullptr;
    TextField* _cost = nullptr;
    Listenings _listenings;
};
