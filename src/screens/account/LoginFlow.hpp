#pragma once

#include "screens/account/BrackleRegistrationForm.hpp"
#include "screens/account/ILoginFields.hpp"
#include "service/ServiceCall.hpp"
#include "service/sequences/LoginHandler.hpp"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

/// What a screen with login fields has to show. All callbacks are needed.
struct LoginCallbacks {
    /// A login or the sign-up page is under way. It is called again whenever the caption changes.
    std::function<void(std::string_view caption)> showWaiting;
    /// The form is to be seen again, with this message above it. The message is markup, and may be empty.
    std::function<void(const std::string& message)> showForm;
    std::function<void()> loggedIn;
    /// The service could not be reached.
    std::function<void()> unreachable;
    /// The login has failed with an error for the error screen.
    std::function<void(const ServiceError& error)> failed;
};

/// Everything that happens between a screen's login fields and being logged in, by password or by signing up.
///
/// Make it a member of the screen's view, behind the fields. It submits on Enter, and hides and shows the inputs. Only
/// one attempt runs at a time.
class LoginFlow {
public:
    enum class Username { Free, Locked };
    static constexpr std::string_view WAITING_CAPTION = "Logging In";

    /// Presets the stored user name. Without one the name is never locked, or nobody could log in.
    /// The caption is shown after submit(), until the login has news of its own.
    LoginFlow(
        ILoginFields& fields, Username username, LoginCallbacks callbacks,
        std::string_view submitCaption = WAITING_CAPTION);

    /// Checks the fields and logs in with them.
    void submit();
    /// Opens the sign-up page, and logs in with its token once it is closed. Without a web view it says so on the form.
    void signUp();
    /// Gives the keyboard to the name, or to the password when there is a name. Call this once the form can be seen;
    /// after a failed attempt it happens by itself. On a touch screen it does nothing, because the soft keyboard would
    /// cover the form.
    void takeKeyboard();
    /// Call this in each frame.
    void update(double offset);
    /// Call this when the screen begins to leave. No callback follows, but a login that was sent goes on.
    void stop();

    /// Whether a login or the sign-up page is under way.
    bool isBusy() const { return _phase == Phase::SigningUp || _phase == Phase::LoggingIn; }
    /// It is null before signUp().
    const BrackleRegistrationForm* signUpForm() const { return _signUpForm.get(); }

private:
    enum class Phase { Input, SigningUp, LoggingIn, Stopped };
    enum class Credentials { Password, Token };

    void takeSignUpAnswer(const std::string& answer);
    void beginWaiting(Phase phase, std::string_view caption);
    void awaitLogin(Credentials credentials);
    void succeed();
    void refuse(const ServerComErrorEvent& refusal, Credentials credentials);
    void fail(const ServiceError& error);
    void returnToForm();

    ILoginFields& _fields;
    const LoginCallbacks _callbacks;
    const std::string _submitCaption;
    Phase _phase = Phase::Input;
    std::string _status;
    LoginHandler _handler;
    ServiceCall _call;
    std::shared_ptr<BrackleRegistrationForm> _signUpForm;
    Listening _keys;
    Listening _signUpAnswer;
};
