#pragma once

#include "platform/display/Container.hpp"

#include <string>
#include <string_view>

/// The inputs for user name and password. The KEY_DOWN events of both are sent on by this object.
class ILoginFields : public Container {
public:
    /// Shows the inputs. They are hidden at first.
    virtual void displayFields() = 0;
    /// Hides the inputs and gives up the keyboard. Their texts stay.
    virtual void hideFields() = 0;

    /// Does nothing while the user name is locked.
    virtual void focusUsername() = 0;
    /// Selects the old password too, so that typing replaces it.
    virtual void focusPassword() = 0;
    /// Gives the keyboard to the first empty input. Its error tint stays.
    virtual void focusErrorField() = 0;

    /// Whether there is a user name and a password of two characters or more. It tints each input that fails.
    virtual bool hasValidInput() = 0;
    /// One line for each input that fails, or an empty text.
    virtual std::string errorText() const = 0;

    /// Makes the user name read-only and grey.
    virtual void lockUsername() = 0;
    virtual std::string username() const = 0;
    virtual void setUsername(std::string_view name) = 0;
    virtual std::string password() const = 0;
    virtual void clearPassword() = 0;
};
