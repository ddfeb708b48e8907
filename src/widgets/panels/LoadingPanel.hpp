#pragma once

#include "widgets/panels/DialogueBacking.hpp"
#include "widgets/panels/LoadingDisplay.hpp"

#include <string_view>

/// A LoadingDisplay on a white panel in the middle of the screen, readable above anything.
class LoadingPanel : public Container {
public:
    LoadingPanel();

    /// A longer text widens the panel. It never becomes narrower again, so that it does not twitch between two texts.
    void setText(std::string_view text);
    /// Call this once per frame.
    void update() { _loading.update(); }

private:
    DialogueBacking& _backing;
    LoadingDisplay& _loading;
};
