#pragma once

#include "battlefield/figures/TowerView.hpp"

/// A guardian on its shadow. While it is built it is a figure of light under a magic circle with a sweeping timer.
class GuardianView : public TowerView {
public:
    GuardianView(SheetStore& sheets, const TowerDefinition& definition, int level);

private:
    void dress(const Tower& tower, double step) override;
    /// Shows this level, and asks for the art of the next, so that it is drawn before it is needed.
    void takeLevel(const TowerDefinition& definition, int level);

    Sprite& _light;
    Sprite& _timer;
    Sprite& _circle;
    int _level = 0;
};
