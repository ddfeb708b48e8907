#pragma once

#include "platform/display/Shape.hpp"
#include "platform/text/TextInput.hpp"
#include "screens/account/ILoginFields.hpp"

#include <string>
#include <string_view>

/// Two text inputs, named "username" and "password", over a picture of their labels and boxes.
///
/// Tab leads from the name to the password. It leads back with Shift, or while the name is empty. So whoever types the
/// name, Tab and the password never shows the password, even if the keyboard began in the wrong input.
class LoginFieldsMobile : public ILoginFields {
public:
    LoginFieldsMobile();

    void displayFields() override;
    void hideFields() override;
    void focusUsername() override;
    void focusPassword() override;
    void focusErrorField() override;
    bool hasValidInput() override;
    std::string errorText() const override;
    void lockUsername() override;
    std::string username() const override { return _username.input.text(); }
    void setUsername(std::string_view name) override { _username.input.setText(name); }
    std::string password() const override { return _password.input.text(); }
    void clearPassword() override { _password.input.setText(""); }

    /// The size is that of the picture.
    Rect ownBounds() const override { return _background.ownBounds(); }

private:
    struct Field {
        /// It lies behind the input, and is visible while the input is faulty.
        Shape& errorTint;
        TextInput& input;
    };

    Field addField(std::string_view name, double top);
    bool hasUsername() const;
    bool hasPassword() const;
    void moveFocusOn(const KeyEvent& tab);

    Listenings _listenings;
    DisplayObject& _background;
    Field _username;
    Field _password;
    bool _usernameLocked = false;
};
