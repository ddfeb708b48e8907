#include "screens/title/LogoState.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "framework/GameStateEvent.hpp"
#include "framework/GameStateManager.hpp"
#include "framework/ProjectSettings.hpp"
#include "framework/ScreenNames.hpp"
#include "platform/Draw.hpp"

LogoState::LogoState()
    : _logoTimer(ProjectSettings::fmLogoDisplayLength() * 1000, false),
      _logoTime(_logoTimer.on(EventType::TIMER, [this](Event&) { remove(false); })), _background(add<BitmapDisplay>()),
      _logo(add<BitmapDisplay>()) {
    _frameRate = ProjectSettings::defaultSystemFrameRate();
    _stateName = LOGO_STATE;
    _nextState = LOGO_SECOND_STATE;
    setAlpha(0);
    setVisible(false);
}

void LogoState::display(std::string_view, bool) {
    _background.setBitmap(std::make_shared<Bitmap>(1, 1, 1, 0xFFFFFFFF));
    _background.setWidth(ProjectSettings::defaultWidth());
    _background.setHeight(ProjectSettings::defaultHeight());
    drawLogo();
    isDisplayed = true;
    setVisible(true);
    _updateMode = Mode::FadeIn;
}

void LogoState::update(double offset) {
    if (_updateMode == Mode::FadeIn) {
        setAlpha(_fader.fadeIn(offset));
        if (!_fader.isIn()) return;
        _updateMode = Mode::Hold;
        _logoTimer.start();
    } else if (_updateMode == Mode::FadeOut) {
        setAlpha(_fader.fadeOut(offset));
        if (_fader.isOut()) leave();
    }
}

void LogoState::remove(bool) {
    _updateMode = Mode::FadeOut;
}

void LogoState::resize(int, int) {
    if (isDisplayed) drawLogo(); // Sharp at any size.
}

void LogoState::clear() {
    _background.setBitmap(nullptr);
    _logo.setBitmap(nullptr);
}

void LogoState::drawLogo() {
    const std::shared_ptr<Clip> art = BrackleLibraryProxy::getInstance().fenmarchLogo();
    _logo.setBitmap(draw(*art, {.density = ProjectSettings::getInstance().projectScale()}));
    _logo.setPosition(
        (ProjectSettings::defaultWidth() - _logo.width()) / 2, (ProjectSettings::defaultHeight() - _logo.height()) / 2);
}

void LogoState::leave() {
    _updateMode = Mode::Hold;
    isDisplayed = false;
    setVisible(false);
    clear();
    GameStateEvent removed(GameStateEvent::REMOVED, _nextState);
    send(removed); // The next screen is shown when this returns.
    GameStateManager::getInstance().removeState(*this);
}
