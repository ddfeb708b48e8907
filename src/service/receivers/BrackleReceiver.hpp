#pragma once

#include "base/Event.hpp"
#include "service/transport/IServerComReceiver.hpp"
#include "service/transport/ServerComEvent.hpp"
#include "settings/ErrorCodes.hpp"

#include <optional>
#include <string>
#include <string_view>

class XmlNode;

/// How a receiver judges an answer. The defaults are the common rule; each receiver names where it departs from it.
struct AnswerRule {
    static constexpr int LOWEST_ERROR_CODE = 1000;

    /// Whether an empty answer is a success that changes nothing. Otherwise it is the error 5200.
    bool acceptsEmptyAnswer = false;
    /// Whether "FAIL=" anywhere in the text refuses the answer, as a sign that the session is dead.
    bool testsAuthentication = true;
    /// The code that is recorded for "FAIL=".
    int authenticationCode = ErrorCodes::SESSION_EXPIRED;
    /// Whether the answer must echo the client session id of the current login.
    bool testsClientSession = true;
    /// The lowest status code that refuses the answer. With no value, the code is not judged.
    std::optional<int> lowestErrorCode = LOWEST_ERROR_CODE;
    /// Whether a refusing status code is recorded in ErrorTracker.
    bool recordsStatus = true;
    /// Whether the other failures are recorded in ErrorTracker.
    bool recordsOtherFailures = true;
    /// Whether an answer that demands a newer build is refused, as the error 2002.
    bool testsVersion = false;
    /// When the body of a failed transfer holds this name, that body is handled as the answer.
    std::string_view rootInFailure {};
    /// Each AccountPart that the service may change when it carries the call out.
    int changes = 0;
    /// Whether an accepted answer brings what the call has changed. If not, that has to be asked for.
    bool bringsChanges = true;
    /// Each AccountPart that an accepted answer brings as a whole.
    int renews = 0;
};

/// Judges the answer to a call, applies it to the player's data when it is accepted, and sends exactly one of four
/// events: ServerComEvent::COMPLETE, ServerComErrorEvent::RESPONSE_COMPLETE_ERROR, IO_ERROR or SECURITY_ERROR.
///
/// It depends only on the text, so `responseComplete` may also be given a stored answer.
class BrackleReceiver : public EventSource, public IServerComReceiver {
public:
    void requestLeaves() override;
    void requestCancelled() override;
    void responseComplete(const std::string& answer) override;
    void responseIOError(const FailureEvent& failure) override;
    void responseSecurityError(const FailureEvent& failure) override;

    /// The last answer, or the body that came with the last failure.
    const std::string& responseData() const { return _responseData; }

protected:
    BrackleReceiver() = default;
    explicit BrackleReceiver(const AnswerRule& rule) : _rule(rule) {}

    /// Whether the answer names a minimum version that this build does not meet.
    static bool demandsNewerBuild(const XmlNode& answer);

    /// Fills the player's data from an accepted answer that is not empty.
    virtual void apply([[maybe_unused]] const XmlNode& answer) {}
    /// Is called for every answer that has passed the tests of the session, before its status code is judged.
    virtual void noteSessionMatched() {}
    /// Is called for an answer that is refused for its status code.
    virtual void noteStatusRefused() {}
    /// Whether the call can do anything with this answer. If not, it is the error 5200. By default a line of text and a
    /// maintenance page are not usable. They would otherwise read as a success without content.
    virtual bool isUsable(const XmlNode& answer) const;

    virtual void sendComplete(const std::string& answer);
    virtual void sendRefusal(ServerComErrorEvent& refusal);

private:
    std::optional<ServerComErrorEvent> judgeAndApply(const std::string& text);
    std::optional<ServerComErrorEvent> judge(const XmlNode& answer);
    ServerComErrorEvent refuse(ServerComErrorEvent refusal, int code, std::string_view message) const;

    AnswerRule _rule;
    std::string _responseData;
};
