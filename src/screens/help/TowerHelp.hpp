#pragma once

#include "screens/help/AbstractHelpSection.hpp"

#include <string_view>

class SchoolPage;

/// The guardian guide: a row of icons that chooses between the pet and the eleven schools, and the page below it.
/// Each icon is named by its school, or "pet". Everything can be read, whatever the player owns.
class TowerHelp : public AbstractHelpSection {
public:
    TowerHelp();

    void update() override;

private:
    void addIcon(int index);
    void selectTower(int index);

    DisplayObject& _petPage;
    SchoolPage& _schoolPage;
    DisplayObject& _marker;
    int _selected = -1;
    Listenings _taps;
};
