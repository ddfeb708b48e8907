#pragma once

#include "platform/display/Container.hpp"

/// What covers the first map when the gauge of the super attack is full for the first time: Quillby asks the player to
/// set it off. The play phase stops the battle meanwhile, and takes the prompt away again.
class TutorialMegabomb : public Container {
public:
    TutorialMegabomb();
};
