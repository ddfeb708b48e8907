#pragma once

#include "framework/AbstractGameState.hpp"
#include "framework/Fader.hpp"
#include "platform/device/Timer.hpp"
#include "platform/display/BitmapDisplay.hpp"

/// The first splash: the maker's logo on white, for two seconds. It is shown once and then unregisters itself.
class LogoState : public AbstractGameState {
public:
    LogoState();
    void display(std::string_view init, bool quick) override;
    void update(double offset) override;
    void remove(bool quick) override;
    void resize(int pixelWidth, int pixelHeight) override;
    void clear() override;

private:
    void drawPage();
    void leave();

    enum class Mode { Hold, FadeIn, FadeOut };
    Mode _updateMode = Mode::Hold;
    Fader _fader {GAME_MODE_FADE_TARGET}; // The first update shows it whole.
    Timer _logoTimer;
    Listening _logoTime;
    BitmapDisplay& _page; // Without a picture until it is displayed.
};
