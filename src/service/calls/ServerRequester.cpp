/*
 * Sends forms straight to the transport, with no test mode of its own. Each call lists its fields,
 * or has URLVariableBuilder do so, and picks its path from the settings. It then hands both to
 * `post`, which adds the session and passes the request to ServerCommunicationManager.
 */
#include "service/calls/ServerRequester.hpp"

#include "base/Numbers.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/calls/URLVariableBuilder.hpp"
#include "service/transport/ServerCommunicationManager.hpp"
#include "settings/ProjectSettings.hpp"

#include <string>
#include <utility>

namespace {

const ServicePaths& servicePaths() {
    return ProjectSettings::getInstance().service;
}

// The session id is read from LoginInformation at each call, so a request carries the login that
// is current when it is made. The form is taken by value and moved on into the request.
void post(
    const std::string& path, FormVariables form, const ReceiverPointer& receiver,
    IgnoreResponse ignoreResponse = IgnoreResponse::No) {
    RequestHeaders cookie = URLVariableBuilder::jSessionHeaderVector(LoginInformation::getInstance().sessionId());
    ServerCommunicationManager::getInstance().sendURLRequest(
        {path, std::move(form), std::move(cookie), receiver, ignoreResponse});
}

} // namespace

void ServerRequester::makeGetCrownShopInventoryCall(std::string_view storeId, const ReceiverPointer& receiver) {
    FormVariables form {
        {"charId", SelectedCharacterInformation::getInstance().charId()},
        {"storeId", std::string(storeId)},
        {"csid", LoginInformation::getInstance().clientSessionId()},
        {"minigameId", std::string(ProjectSettings::gameName())},
    };
    post(servicePaths().pathToGetCrownShopItems, std::move(form), receiver);
}

void ServerRequester::logMessage(std::string_view type, std::string_view text) {
    FormVariables form {
        {"msgType", std::string(type)},
        {"param", std::string(text)},
        {"csid", LoginInformation::getInstance().clientSessionId()},
        {"minigameId", std::string(ProjectSettings::gameName())},
    };
    // With no receiver to hand an answer to, the request is also marked to ignore it.
    post(servicePaths().pathToLogMessage, std::move(form), nullptr, IgnoreResponse::Yes);
}

void ServerRequester::makeCheckHighScoreCall(const ScoreReport& report, const ReceiverPointer& receiver) {
    post(servicePaths().pathToScoreCheck, URLVariableBuilder::checkHighScoreVars(report), receiver);
}

void ServerRequester::verifyIOSTransaction(
    std::string_view transactionId, std::string_view receipt, double price, const ReceiverPointer& receiver) {
    // Unlike the forms above, this one names neither character nor client session. The login shows
    // only in the cookie that `post` adds.
    FormVariables form {
        {"minigameId", std::string(ProjectSettings::gameName())},
        {"transactionId", std::string(transactionId)},
        {"receipt", std::string(receipt)},
        {"price", toText(price)},
    };
    post(servicePaths().pathToVerifyITunesPurchase, std::move(form), receiver);
}
