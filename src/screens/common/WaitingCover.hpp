#pragma once

#include "widgets/Veil.hpp"
#include "widgets/panels/LoadingPanel.hpp"

#include <string_view>

/// Dims the screen, takes its taps, and says in its middle what the player is waiting for.
class WaitingCover : public Container {
public:
    explicit WaitingCover(std::string_view caption) { setCaption(caption); }

    void setCaption(std::string_view caption) { _loading.setText(caption); }
    /// Call it once a frame. A hidden cover rests.
    void update() {
        if (visible()) _loading.update();
    }

private:
    Veil& _veil = add<Veil>();
    LoadingPanel& _loading = add<LoadingPanel>();
};
