#pragma once

#include "screens/common/FadingScreen.hpp"

/// The help overlay: how to play, the guardian guide, tips and power-ups, each on a tab.
///
/// It opens on the tab that `init` names, such as HELP_TOWERS. Any other text opens the first tab.
class Help : public FadingScreen {
public:
    Help();

private:
    class View;

    void build(std::string_view init) override;
    void step(double offset) override;
};
