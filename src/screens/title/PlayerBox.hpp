#pragma once

#include "screens/common/EnergyMeter.hpp"
#include "screens/title/SchoolBox.hpp"

struct CharacterData;

/// The card of a character: name, school, energy and level.
class PlayerBox : public SchoolBox {
public:
    PlayerBox();

    /// Fills the box and selects it.
    void showCharacter(const CharacterData& character);
    /// A negative energy is unknown. It shows as 0, and the maximum stays.
    void setPlayerEnergy(int energy, int maxEnergy);
    /// Call it once a frame. While the box is selected, it keeps the meter and with it the regeneration going.
    void update();

private:
    EnergyMeter& _energy = face().add<EnergyMeter>(0, 5);
    TextField& _level = addLine();
};
