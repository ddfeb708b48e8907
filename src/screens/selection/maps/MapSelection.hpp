#pragma once

#include "screens/common/FadingScreen.hpp"

/// The screen on which a map is chosen and started. It shows one world at a time, and opens where the user left it.
///
/// For the game it leaves `currentMapSelection` in MapLibrary and `sessionPrizesOnly` in ProjectSettings. It makes no
/// call to the service and spends no energy.
class MapSelection : public FadingScreen {
public:
    MapSelection();

private:
    class View;

    void build(std::string_view init) override;
    void step(double offset) override;
    void resumed(std::string_view init) override;
    void released() override;
    bool stepWayOut(double offset) override;
    void handOver(const std::string& name, const std::string& init, bool quick) override;
};
