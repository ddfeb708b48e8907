#include "service/receivers/BrackleReceiver.hpp"

#include "base/Xml.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"

#include <utility>

namespace Parser = ServerResponseParser;

namespace {

/// A text without markup gives an element without children. Broken markup gives nothing.
std::optional<XmlNode> readAnswer(std::string_view text) {
    try {
        return readXml(text, "answer");
    } catch (const XmlError&) {
        return std::nullopt;
    }
}

ServerComErrorEvent recordError(ServerComErrorEvent refusal, ServiceError error) {
    ErrorTracker::getInstance().setError(error.code, error.message);
    refusal.recorded = std::move(error);
    return refusal;
}

} // namespace

bool BrackleReceiver::demandsNewerBuild(const XmlNode& answer) {
    const std::string version = Parser::getMinimumVersion(answer);
    return !version.empty() && !ProjectSettings::hasMinimumVersion(version);
}

bool BrackleReceiver::isUsable(const XmlNode& answer) const {
    return answer.child("Status") || answer.name().ends_with("Response");
}

void BrackleReceiver::requestLeaves() {
    AccountSync::getInstance().beginChange(_rule.changes);
}

void BrackleReceiver::requestCancelled() {
    AccountSync::getInstance().loseChange();
}

void BrackleReceiver::responseComplete(const std::string& answer) {
    _responseData = answer;
    std::optional<ServerComErrorEvent> refusal = judgeAndApply(answer);
    AccountSync& account = AccountSync::getInstance();
    if (!refusal && _rule.bringsChanges) {
        account.endChange();
    } else {
        account.loseChange();
    }
    if (!refusal) {
        account.markFresh(_rule.renews);
        sendComplete(answer);
        return;
    }
    refusal->responseData = answer;
    sendRefusal(*refusal);
}

void BrackleReceiver::responseIOError(const FailureEvent& failure) {
    if (!_rule.rootInFailure.empty() && failure.body.find(_rule.rootInFailure) != std::string::npos) {
        responseComplete(failure.body);
        return;
    }
    _responseData = failure.body;
    AccountSync::getInstance().loseChange();
    send(FailureEvent(EventType::IO_ERROR, failure.text, failure.id));
}

void BrackleReceiver::responseSecurityError(const FailureEvent& failure) {
    _responseData = failure.body;
    AccountSync::getInstance().loseChange();
    send(FailureEvent(EventType::SECURITY_ERROR, failure.text, failure.id));
}

void BrackleReceiver::sendComplete(const std::string& answer) {
    send(ServerComEvent(answer));
}

void BrackleReceiver::sendRefusal(ServerComErrorEvent& refusal) {
    send(refusal);
}

std::optional<ServerComErrorEvent> BrackleReceiver::judgeAndApply(const std::string& text) {
    if (text.empty() && _rule.acceptsEmptyAnswer) return std::nullopt;

    const std::optional<XmlNode> answer = readAnswer(text);
    if (_rule.testsAuthentication && Parser::checkAuthenticationFail(text)) {
        const std::string message = answer ? Parser::getMessage(*answer) : "";
        return refuse(
            {ServerComErrorEvent::NO_CODE, message}, _rule.authenticationCode,
            Parser::getAuthenticationFailMessage(text));
    }
    if (text.empty() || !answer || !isUsable(*answer))
        return refuse({ServerComErrorEvent::NO_CODE, ""}, ErrorCodes::GENERIC, ErrorCodes::GENERIC_MESSAGE);

    std::optional<ServerComErrorEvent> refusal = judge(*answer);
    if (!refusal) apply(*answer);
    return refusal;
}

std::optional<ServerComErrorEvent> BrackleReceiver::judge(const XmlNode& answer) {
    const ServerComErrorEvent status(Parser::getCode(answer), Parser::getMessage(answer));

    const std::string echoedId = Parser::getClientSessionId(answer);
    if (_rule.testsClientSession && !LoginInformation::getInstance().validateClientSessionId(echoedId)) {
        if (echoedId.empty()) return refuse(status, status.errorCode, status.errorMessage);
        return refuse(status, ErrorCodes::INVALID_CSID, ErrorCodes::INVALID_CSID_MESSAGE);
    }
    noteSessionMatched();

    if (_rule.lowestErrorCode && status.errorCode >= *_rule.lowestErrorCode) {
        noteStatusRefused();
        return _rule.recordsStatus ? recordError(status, {status.errorCode, status.errorMessage}) : status;
    }
    if (_rule.testsVersion && demandsNewerBuild(answer)) {
        const GameTexts& texts = ProjectSettings::getInstance().texts;
        return refuse(status, ErrorCodes::VERSION_OUT_OF_DATE, texts.announcementText_VersionOutOfDate());
    }
    return std::nullopt;
}

ServerComErrorEvent BrackleReceiver::refuse(ServerComErrorEvent refusal, int code, std::string_view message) const {
    if (!_rule.recordsOtherFailures) return refusal;
    return recordError(std::move(refusal), {code, std::string(message)});
}
