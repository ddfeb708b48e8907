#pragma once

#include "platform/display/Container.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

#include <vector>

class TextField;
class TowerDefinition;

/// The guide's page about one school: its description, a button for each level, and the figures of the chosen level.
/// The buttons are named "level1" to "level5".
class SchoolPage : public Container {
public:
    SchoolPage();

    /// Shows the school at its first level. The definition must outlive the page.
    void showSchool(const TowerDefinition& definition);
    void update() { _buttons.update(1); }

private:
    struct Level {
        IButton& button;
        /// Holds the guardian's picture.
        Container& portrait;
    };

    void addLevelButton(int level);
    void showLevel(int level);
    void showStats(int level);
    void showSpecials(int level);

    const TowerDefinition* _definition = nullptr;
    ButtonGroup _buttons;
    std::vector<Level> _levels;
    TextField* _description = nullptr;
    /// Holds all that changes with the level.
    Container* _figures = nullptr;
};
