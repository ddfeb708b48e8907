#pragma once

#include "service/receivers/BrackleReceiver.hpp"

#include <string>

/// Opens the session and fills map scores, characters and pets. Every outcome sets `errorDuringLogin`.
///
/// Unlike other receivers it puts the error for the player, such as 5200 or 2002, into the event itself.
class LoginReceiver : public BrackleReceiver {
public:
    LoginReceiver();

    void responseIOError(const FailureEvent& failure) override;
    void responseSecurityError(const FailureEvent& failure) override;

    /// Who logs in, for a token that does not say it. It may be empty.
    std::string userName;

private:
    bool isUsable(const XmlNode& answer) const override;
    void apply(const XmlNode& answer) override;
    void sendComplete(const std::string& answer) override;
    void sendRefusal(ServerComErrorEvent& refusal) override;
};
