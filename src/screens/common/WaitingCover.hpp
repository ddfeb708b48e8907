#pragma once

#include "widgets/LoadingDisplay.hpp"
#include "widgets/Veil.hpp"

#include <string_view>

/// Dims the screen, takes its taps, and says in its middle what the player is waiting for.
class WaitingCover : public Container {
public:
    explicit WaitingCover(std::string_view caption);

    void setCaption(std::string_view caption);
    /// Call it once a frame. A hidden cover rests.
    void update();

private:
    Veil& _veil = add<Veil>();
    LoadingDisplay& _loading = add<LoadingDisplay>();
};
