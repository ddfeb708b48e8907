#pragma once

#include "screens/title/SchoolBox.hpp"

/// The card of a pet: name, picture, school, species and level. It is 175 by 190 units.
class PetBox : public SchoolBox {
public:
    PetBox();

    /// Fills the box with the pet that the player has selected, and selects it. Call it again when the pet has changed.
    void showSelectedPet();

private:
    Container& _picture = face().add<Container>();
    TextField& _species = addLine();
    TextField& _level = addLine();
};
