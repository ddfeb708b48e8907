#pragma once

#include "platform/display/Stage.hpp"
#include "screens/account/CommunicationStageWebView.hpp"
#include "screens/account/StageWebViewDataEvent.hpp"
#include "widgets/buttons/ButtonGroup.hpp"

#include <memory>
#include <string>

/// The maker's sign-up page, or a message when it cannot be loaded, above a black bar with the button
/// "registration_close".
///
/// When the player closes it, it sends COMPLETE and then, once, StageWebViewDataEvent::DATA_RECEIVED with the value of
/// the page's element "token" (see isSessionToken). Destroying it takes page and bar away, and nothing is sent.
class BrackleRegistrationForm : public EventSource {
public:
    BrackleRegistrationForm();
    ~BrackleRegistrationForm() override;

    static bool isSupported() { return CommunicationStageWebView::isSupported(); }

    /// Starts the web view, which is a process of its own, and loads the page.
    void display(Stage& stage);
    /// The page goes on unseen.
    void hide();
    void update(double offset) { _buttons.update(offset); }

    const std::string& registrationPath() const { return _registrationPath; }
    /// It is null before display().
    CommunicationStageWebView* webView() const { return _webView.get(); }

private:
    void layOut(const Stage& stage);
    void close();
    void answer(const std::string& data);
    bool showsSignUpSite() const;

    const std::string _registrationPath;
    const std::shared_ptr<Container> _closeBar = std::make_shared<Container>();
    std::shared_ptr<CommunicationStageWebView> _webView;
    ButtonGroup _buttons;
    Listening _resizing;
    Listening _reading;
    Listening _failing;
};
