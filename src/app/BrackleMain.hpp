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
    Container& _mainDisplayContainer; // 640 by 480 units: what is in here need not know the window's size.
    MobileCover& _cover;
    Listening _resizing, _keys;
};
