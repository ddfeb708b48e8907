#pragma once

#include "app/MobileAppInitializer.hpp"
#include "app/MobileCover.hpp"
#include "platform/display/Stage.hpp"

/// The root of everything that is shown. Making it starts the game; from then on it only fits the game into the window.
///
/// It keeps, from back to front, the layer of the bitmap cache, the screens, the bars beside them, and whatever opens
/// above all.
class BrackleMain : public Container {
public:
    explicit BrackleMain(Stage& stage);

private:
    void readDevice();
    void readRecords();
    void prepareCache();
    void addScreens();
    void addDialog();
    void resize();

    Stage& _stage;
    MobileAppInitializer _mobileAppInitializer;
    /// This holds the screens. It is scaled to the window, so its children are laid out in 640 by 480 units.
    Container& _mainDisplayContainer;
    MobileCover& _cover;
    Listening _resizing, _keys;
};
