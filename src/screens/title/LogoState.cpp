#include "screens/title/LogoState.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "framework/GameStateEvent.hpp"
#include "framework/GameStateManager.hpp"
#include "platform/display/Shape.hpp"
#include "platform/painting/Draw.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"

LogoState::LogoState() : _logoTimer(ProjectSettings::fmLogoDisplayLength() * 1000, false), _page(add<BitmapDisplay>()) {
    // As long as the next screen isn't built, this one stays.
    _logoTime = _logoTimer.on(EventType::TIMER, [this] {
        if (GameStateManager::getInstance().hasState(_nextState)) remove(false);
    });
    _frameRate = ProjectSettings::defaultSystemFrameRate();
    _stateName = LOGO_STATE;
    _nextState = LOGO_SECOND_STATE;
    setAlpha(0);
    setVisible(false);
}

void LogoState::display(std::string_view, bool) {
    drawPage();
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
    if (isDisplayed) drawPage(); // Sharp at any size.
}

void LogoState::clear() {
    _page.setBitmap(nullptr);
}

void LogoState::drawPage() {
    constexpr int WIDTH = ProjectSettings::defaultWidth(), HEIGHT = ProjectSettings::defaultHeight();
    const std::shared_ptr<Clip> logo = BrackleLibraryProxy::getInstance().fenmarchLogo();
    logo->setPosition((WIDTH - logo->width()) / 2, (HEIGHT - logo->height()) / 2);
    Container page;
    page.add<Shape>().addRectangle({0, 0, WIDTH, HEIGHT}, Paint::flat(0xFFFFFF));
    page.addChild(logo);
    // One picture, so that nothing shines through the logo while it fades.
    _page.setBitmap(draw(page, {.density = ProjectSettings::getInstance().projectScale()}));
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
