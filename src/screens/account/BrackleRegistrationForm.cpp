#include "screens/account/BrackleRegistrationForm.hpp"

#include "base/Numbers.hpp"
#include "base/PlayArea.hpp"
#include "platform/device/Device.hpp"
#include "platform/display/Shape.hpp"
#include "screens/account/SignUpRules.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <cmath>

namespace {

constexpr double BAR_HEIGHT = 60;
constexpr double FORM_BUTTON_WIDTH = 140;
constexpr double FORM_BUTTON_HEIGHT = 40;
constexpr const char* NO_TOKEN = "null";
/// Takes the place of a page that never came.
constexpr std::string_view FAILURE_PAGE = R"(<!DOCTYPE html><title>Not loaded</title>
    <body style="margin-top: 25vh; font: bold 4vw 'Comic Neue', sans-serif; text-align: center">
    The sign-up page can't be loaded.
    <p>Please check your connection,<br>then close this page and try again.)";
constexpr std::string_view TOKEN_READER = R"(
    function getTokenValue() {
        const element = document.getElementById('token');
        return element ? element.value : null;
    })";

} // namespace

BrackleRegistrationForm::BrackleRegistrationForm()
    : _registrationPath(ProjectSettings::getInstance().mobileRegistrationURL) {
    _closeBar->add<Shape>().addRectangle({0, 0, PLAY_WIDTH, BAR_HEIGHT}, Paint::flat(0x000000));
    IButton& button = _buttons.add(
        *_closeBar, "registration_close", FORM_BUTTON_WIDTH, FORM_BUTTON_HEIGHT, [this] { close(); }, SILENT_BUTTON);
    center(button, {SCREEN_CENTER.x, BAR_HEIGHT / 2});
}

BrackleRegistrationForm::~BrackleRegistrationForm() {
    _closeBar->removeFromParent();
}

void BrackleRegistrationForm::display(Stage& stage) {
    _webView = std::make_shared<CommunicationStageWebView>();
    stage.addChild(_closeBar);
    layOut(stage);
    _resizing = stage.on(EventType::RESIZE, [this, &stage] { layOut(stage); });

    const std::string& platform = ProjectSettings::getInstance().platform;
    WebView& page = _webView->page();
    // A later failure leaves the page before it on the screen.
    _failing = page.on(EventType::IO_ERROR, [&page] {
        if (page.location().empty()) page.loadText(FAILURE_PAGE);
    });
    page.setVisible(true);
    page.load(signUpAddress(_registrationPath, Device::current().uniqueId(), platform));
    page.focus();
}

void BrackleRegistrationForm::hide() {
    _resizing.end();
    _closeBar->removeFromParent();
    if (_webView) _webView->page().setVisible(false);
}

// The bar lies on the stage itself, where a unit is a pixel, so it is the one thing here that has a scale.
void BrackleRegistrationForm::layOut(const Stage& stage) {
    const double scale = displayScale();
    const double width = std::floor(PLAY_WIDTH * scale);
    const double pageHeight = stage.pixelHeight() - std::floor(BAR_HEIGHT * scale);
    const Point corner = stage.corner();
    const double left = corner.x + halved(stage.pixelWidth() - width);

    _closeBar->setScale(scale);
    _closeBar->setPosition(left, corner.y + pageHeight);
    redrawAll(*_closeBar);
    _webView->page().setArea({left, corner.y, width, pageHeight});
}

void BrackleRegistrationForm::close() {
    hide();
    send(EventType::COMPLETE);
    if (!showsSignUpSite()) {
        answer(NO_TOKEN);
        return;
    }
    _reading = _webView->on(StageWebViewDataEvent::DATA_RECEIVED, [this](const StageWebViewDataEvent& event) {
        // The page may have moved on since it was asked.
        answer(showsSignUpSite() ? event.data : NO_TOKEN);
    });
    _webView->page().runScript(TOKEN_READER);
    _webView->executeJavascriptPageCallback("getTokenValue()");
}

void BrackleRegistrationForm::answer(const std::string& data) {
    _reading.end();
    _webView->page().dispose();
    send(StageWebViewDataEvent(data));
}

bool BrackleRegistrationForm::showsSignUpSite() const {
    return isSignUpSite(_webView->page().location(), _registrationPath);
}
