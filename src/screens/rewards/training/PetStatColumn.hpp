#pragma once

#include "screens/rewards/training/PlayerStats.hpp"

#include <vector>

/// The six bars of the selected pet, from experience to power. Each is named by its label.
class PetStatColumn : public Container {
public:
    PetStatColumn();

    /// Shows the pet's values, and what it has gained since the gains were last cleared.
    void showValuesAndGains();
    /// Shows the pet's experience again. Its gain stays as it is.
    void showExperience();
    void update();

private:
    PlayerStats& _experience;
    std::vector<PlayerStats*> _stats;
    /// Whether the gains include a new level. The pet's own flag is cleared as soon as that has been celebrated.
    bool _hasNewLevel = false;
};
