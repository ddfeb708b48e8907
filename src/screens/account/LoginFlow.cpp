/*
 * Takes one login attempt at a time from the fields to its result, with _phase saying what is
 * allowed. submit() and signUp() start only from Input. A sign-up passes through SigningUp and,
 * once the page answers with a token, joins the password login in awaitLogin(). Failures go back
 * to Input through returnToForm() before the screen is told, and stop() drops the listeners, so
 * that a late answer changes nothing.
 */
#include "screens/account/LoginFlow.hpp"

#include "base/Strings.hpp"
#include "framework/GameStateManager.hpp"
#include "platform/device/Device.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/account/SignUpRules.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"

namespace {

/// A refusal with a lower code is about the name or the password, so the player can mend it on the form.
constexpr int FIRST_SERIOUS_CODE = 2000;
constexpr const char* NO_WEB_VIEW_MESSAGE =
    "This device can't show the sign-up page. Please sign up on our website, then log in here.";

/// The action key of a soft keyboard writes no character.
bool submits(const KeyEvent& key) {
    return key.character == U'\r' || key.character == 0;
}

} // namespace

LoginFlow::LoginFlow(ILoginFields& fields, Username username, LoginCallbacks callbacks, std::string_view submitCaption)
    : _fields(fields), _callbacks(std::move(callbacks)), _submitCaption(submitCaption) {
    // Comes first, because the next line reads the name back to decide on the lock.
    fields.setUsername(LoginInformation::getInstance().storedUsername());
    if (username == Username::Locked && !fields.username().empty()) fields.lockUsername();
    fields.displayFields();
    _keys = fields.on(EventType::KEY_DOWN, [this](const KeyEvent& key) {
        if (submits(key)) submit();
    });
}

void LoginFlow::takeKeyboard() {
    if (_phase != Phase::Input || ProjectSettings::getInstance().isTouchScreen) return;
    if (_fields.username().empty()) {
        _fields.focusUsername();
    } else {
        _fields.focusPassword();
    }
}

void LoginFlow::submit() {
    if (_phase != Phase::Input) return;
    if (!_fields.hasValidInput()) {
        _fields.focusErrorField();
        _callbacks.showForm(trim(_fields.errorText()));
        return;
    }
    // The listeners are in place before the login is sent, so even an immediate answer is heard.
    // The inputs are hidden by now but keep their texts, which the next line reads.
    awaitLogin(Credentials::Password);
    _handler.login(_fields.username(), _fields.password());
}

void LoginFlow::signUp() {
    if (_phase != Phase::Input) return;
    if (!BrackleRegistrationForm::isSupported()) {
        _callbacks.showForm(NO_WEB_VIEW_MESSAGE);
        return;
    }
    _signUpForm = std::make_shared<BrackleRegistrationForm>();
    _signUpAnswer = _signUpForm->on(StageWebViewDataEvent::DATA_RECEIVED, [this](const StageWebViewDataEvent& event) {
        takeSignUpAnswer(event.data);
    });
    _signUpForm->display(Device::current().stage());
    beginWaiting(Phase::SigningUp, WAITING_CAPTION);
}

void LoginFlow::takeSignUpAnswer(const std::string& answer) {
    if (!isSessionToken(answer)) {
        returnToForm();
        // A page without a token gives no message, but the callback must still come: it is what
        // makes the screen end its waiting display.
        _callbacks.showForm("");
        return;
    }
    awaitLogin(Credentials::Token);
    _handler.loginWithSessionToken(answer);
}

void LoginFlow::update(double offset) {
    if (_phase == Phase::SigningUp) _signUpForm->update(offset);
    // The caption given to beginWaiting() stays until the handler's text differs from the one
    // noted there. Each change is then reported once.
    if (_phase != Phase::LoggingIn || _handler.loadingStatusText() == _status) return;
    _status = _handler.loadingStatusText();
    _callbacks.showWaiting(_status);
}

void LoginFlow::stop() {
    _phase = Phase::Stopped;
    _call.forget();
    _signUpAnswer.end();
    _signUpForm = nullptr;
    _fields.hideFields();
    // hideFields() keeps the texts, so the password has to be cleared by itself.
    _fields.clearPassword();
}

void LoginFlow::beginWaiting(Phase phase, std::string_view caption) {
    _phase = phase;
    // What an earlier attempt left behind is no news.
    _status = _handler.loadingStatusText();
    _fields.hideFields();
    _callbacks.showWaiting(caption);
}

void LoginFlow::awaitLogin(Credentials credentials) {
    beginWaiting(Phase::LoggingIn, credentials == Credentials::Password ? _submitCaption : WAITING_CAPTION);
    _call.listenTo(
        _handler,
        {
            .complete = [this] { succeed(); },
            .refused = [this, credentials](const ServerComErrorEvent& refusal) { refuse(refusal, credentials); },
            .ioError =
                [this] {
                    returnToForm();
                    _callbacks.unreachable();
                },
            .failed = [this](const ServiceError& error) { fail(error); },
        });
}

void LoginFlow::succeed() {
    // A stored reward belongs to the session before this one.
    GameStateManager::getInstance().clearStoredState(REWARD_STATE);
    // The phase stays LoggingIn, so nothing can start a second attempt while the screen leaves.
    _callbacks.loggedIn();
}

void LoginFlow::refuse(const ServerComErrorEvent& refusal, Credentials credentials) {
    const ServiceError error = refusal.errorToShow();
    // A code of 1999 still ends as a message on the form, while 2000 goes to the error screen's
    // callback.
    if (error.code >= FIRST_SERIOUS_CODE) {
        fail(error);
        return;
    }
    const std::string general(ProjectSettings::getInstance().texts.message_registrationFormLoginError);
    // The service's own reason is shown only after a typed password. A refused token, or a refusal
    // without a text, gets the general message.
    const bool hasReason = credentials == Credentials::Password && !error.message.empty();
    returnToForm();
    _callbacks.showForm(hasReason ? error.message : general);
}

void LoginFlow::fail(const ServiceError& error) {
    // The screen may stay open, and the form then takes another try.
    returnToForm();
    // Must come last: if the screen leaves, it calls stop(), and a returnToForm() after that would
    // show the inputs again and accept another submit.
    _callbacks.failed(error);
}

void LoginFlow::returnToForm() {
    // Set before takeKeyboard(), which does nothing outside Input.
    _phase = Phase::Input;
    _fields.displayFields();
    takeKeyboard();
}
