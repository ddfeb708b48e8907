#pragma once

#include "screens/tutorial/AbstractTutorialSection.hpp"

#include <string_view>

class Signpost;

/// The step in which a player without a pet picks one of three substitutes. It stays selected after the tutorial.
class TutorialPetTowerSubstitute : public AbstractTutorialSection {
public:
    explicit TutorialPetTowerSubstitute(IGameHost& game);

    /// Drops the substitute.
    void restoreToInitialState() override;

private:
    void build() override;
    void step() override;
    void tapped(Point tap) override;
    void pick(std::string_view pet);

    Signpost* _signpost = nullptr;
};
