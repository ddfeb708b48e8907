/*
 * Builds the forms for the service calls and sends them, or answers them from sample data while
 * serverTesting is on. The usual path leads through sendWithSession() or sendWithoutSession() to
 * send(), which also notes the path for cancelLastRequest(). Logout and the session check call
 * send() directly, and logMessage() goes around it. Login, character, pet and score data are read
 * from shared singletons at the moment of the call, so they must be up to date before it.
 */
#include "service/calls/BrackleRequester.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/scores/ScoreManager.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/calls/ServerRequester.hpp"
#include "service/calls/URLVariableBuilder.hpp"
#include "service/samples/MockData.hpp"
#include "service/transport/ServerCommunicationManager.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"
#include "settings/RefusalCodes.hpp"
#include "settings/ServiceCodes.hpp"
#include "world/MapLibrary.hpp"

#include <functional>
#include <utility>

namespace {

using Field = FormVariables::value_type;
/// Makes the answer that a call gets in test mode.
using Sample = std::function<std::string()>;

// The path of the latest call. It is not cleared when that call ends.
std::string lastRequestPath;

ProjectSettings& settings() {
    return ProjectSettings::getInstance();
}

const ServicePaths& paths() {
    return settings().service;
}

LoginInformation& login() {
    return LoginInformation::getInstance();
}

SelectedPetInformation& pet() {
    return SelectedPetInformation::getInstance();
}

// The fields that many forms share.

Field formField(std::string_view name, std::string_view value) {
    // Both views are copied into strings, so the form may outlive the text it was made from.
    return {std::string(name), std::string(value)};
}

Field formField(std::string_view name, int value) {
    return formField(name, toText(value));
}

Field minigameId() {
    return formField("minigameId", ProjectSettings::gameName());
}

Field csid() {
    return formField("csid", login().clientSessionId());
}

Field charId() {
    return formField("charId", SelectedCharacterInformation::getInstance().charId());
}

Field platform() {
    return formField("platform", settings().platform);
}

Field udid() {
    return formField("udid", settings().udid);
}

RequestHeaders sessionCookie() {
    return URLVariableBuilder::jSessionHeaderVector(login().sessionId());
}

/// For the samples that echo the client session id.
Sample echoing(std::string (*makeSample)(std::string_view)) {
    // The id is read when the sample is asked for, so a real request never builds one.
    return [makeSample] { return makeSample(login().clientSessionId()); };
}

// Sends the request or, in test mode, gives the sample to the receiver before it returns. The
// sample is never stored, and callers rely on that: some samples capture their arguments by
// reference.
void send(ServerComRequest request, const Sample& sample) {
    // The path is copied first, because the request may be moved away below.
    std::string path = request.requestPath();
    if (!settings().build.serverTesting) {
        ServerCommunicationManager::getInstance().sendURLRequest(std::move(request));
    } else if (!request.ignoreResponse()) {
        // This is reached only by requests that want an answer, so logout can pass a null receiver
        // and a null sample.
        request.receiver()->responseComplete(sample());
    }
    lastRequestPath = std::move(path);
}

void sendWithSession(
    const std::string& path, FormVariables form, const ReceiverPointer& receiver, const Sample& sample) {
    send({path, std::move(form), sessionCookie(), receiver}, sample);
}

void sendWithoutSession(
    const std::string& path, FormVariables form, const ReceiverPointer& receiver, const Sample& sample) {
    send({path, std::move(form), {}, receiver}, sample);
}

/// Only the space character counts as a blank here. A tab may be part of a name.
std::string_view trimBlanks(std::string_view text) {
    while (text.starts_with(' ')) text.remove_prefix(1);
    while (text.ends_with(' ')) text.remove_suffix(1);
    // " Ann Lee " becomes "Ann Lee": blanks inside stay, and a text of blanks alone becomes empty.
    // The result points into the caller's text, which must live as long as it is used.
    return text;
}

// The token in memory goes before the stored one. With neither, the result is empty.
std::string lastSessionToken() {
    if (!login().sessionToken().empty()) return login().sessionToken();
    return storedField(SHARED_OBJECT_SESSION_DATA, StoredField::SESSION_TOKEN).textOr("");
}

// The pet is left out here, because the two calls that start a map add it under different
// conditions.
FormVariables startForm(std::string_view mapId) {
    return {minigameId(), charId(), formField("mapId", mapId), csid(), platform(), udid()};
}

// The product comes as a finished field, since some purchases name it templateId and others
// productId.
FormVariables purchaseForm(Field product, std::string_view saleId, int price) {
    return {
        charId(),     std::move(product), formField("saleId", saleId), formField("price", price), csid(),
        minigameId(), platform(),
    };
}

// The wall clock less the start value in the settings, which therefore has to be set before a
// report is made.
int gameTime() {
    return toInt(Device::current().clock().wallTime() - settings().startingGameTime);
}

// The score is divided by the multiplier, so with a multiplier of 10 a score of 4500 is reported
// as 450. The hash and the cipher go out just as ScoreManager holds them.
ScoreReport reportScore(std::string_view mapId, int wavesRemaining, std::string_view medal) {
    const ScoreManager& scores = ScoreManager::getInstance();
    return {
        .mapId = std::string(mapId),
        .petId = pet().petId(),
        .score = scores.score() / ProjectSettings::scoreMultiplier(),
        .hash = scores.hash(),
        .cipher = scores.cipher(),
        .gameTime = gameTime(),
        .wavesRemaining = wavesRemaining,
        .playResult = BrackleRequester::getPlayResultType(medal),
    };
}

void sendTrainingReport(const ScoreReport& report, bool isComplete, const ReceiverPointer& receiver) {
    sendWithSession(
        paths().pathToGetPetTrainingRewards, URLVariableBuilder::getPetTrainingRewardsVars(report, isComplete),
        receiver, echoing(MockData::getPetTrainingRewards));
}

} // namespace

namespace BrackleRequester {

void makeLoginCall(std::string_view userName, std::string_view password, const ReceiverPointer& receiver) {
    // Only the name is trimmed. Blanks may belong to a password, so it is sent as it was given.
    FormVariables form {
        formField("username", trimBlanks(userName)), formField("password", password), minigameId(), platform(), udid()};
    sendWithoutSession(paths().pathToLogin, std::move(form), receiver, MockData::getLoginMinigame);
}

void makeLoginWithSessionTokenCall(const ReceiverPointer& receiver, std::string_view token) {
    // A given token is used as it is, and an empty one asks for the last known token.
    const std::string chosenToken = token.empty() ? lastSessionToken() : std::string(token);
    FormVariables form {formField("sessionToken", chosenToken), minigameId(), platform(), udid()};
    sendWithoutSession(paths().pathToLogin, std::move(form), receiver, MockData::getLoginMinigame);
}

void makeLogoutCall() {
    // IgnoreResponse::Yes is what keeps send() from using the null receiver and the null sample in
    // test mode.
    send({paths().pathToLogout, {minigameId(), csid()}, sessionCookie(), nullptr, IgnoreResponse::Yes}, nullptr);
}

void makeIsValidCall(std::string_view sessionId, std::string_view clientSessionId, const ReceiverPointer& receiver) {
    // The two ids fall back separately, so a given session id can be checked together with the
    // current client session id.
    if (sessionId.empty()) sessionId = login().sessionId();
    if (clientSessionId.empty()) clientSessionId = login().clientSessionId();
    FormVariables form {formField("csid", clientSessionId), minigameId()};
    // sendWithSession() would not do here, as it takes the cookie from the current login and not
    // from the given session id.
    send(
        {paths().pathToSessionValid, std::move(form), URLVariableBuilder::jSessionHeaderVector(sessionId), receiver},
        [&] { return MockData::getIsValidLogin(clientSessionId); });
}

void makeGetSystemInfoCall(const ReceiverPointer& receiver) {
    sendWithoutSession(paths().pathToSystemInfo, {minigameId()}, receiver, MockData::getSystemInfo);
}

void makeIsContractValidCall(const ReceiverPointer& receiver) {
    FormVariables form {minigameId(), formField("contractVersion", ProjectSettings::versionNumber())};
    sendWithoutSession(paths().pathToContractCheck, std::move(form), receiver, MockData::getIsContractValid);
}

void makeFirstRunCall(const ReceiverPointer& receiver) {
    sendWithoutSession(
        paths().pathToHandleFirstRun, {platform(), minigameId(), udid()}, receiver, MockData::getFirstRun);
}

void makeMapsCompletedCall(std::string_view mapIds, const ReceiverPointer& receiver) {
    const Sample sample = [&] { return MockData::getMapsCompleted(mapIds); };
    sendWithSession(
        paths().pathToProcessMapsComplete, {minigameId(), formField("gameLevels", mapIds)}, receiver, sample);
}

void retrievePetList(const ReceiverPointer& receiver) {
    sendWithSession(
        paths().pathToGetPetList, {charId(), csid(), minigameId()}, receiver, echoing(MockData::getPetList));
}

void retrieveCharacterList(const ReceiverPointer& receiver) {
    sendWithSession(paths().pathToGetCharacterList, {csid(), minigameId()}, receiver, echoing(MockData::getCharList));
}

void makeUpdateCharacterCall(AccountOnly accountOnly, const ReceiverPointer& receiver) {
    FormVariables form {formField("acctOnly", accountOnly == AccountOnly::Yes ? "1" : "0"), minigameId()};
    // The character is named only if its data are wanted too. For the account alone, the form is
    // just acctOnly=1 and the minigame id.
    if (accountOnly == AccountOnly::No) form.insert(form.end(), {charId(), csid()});
    sendWithSession(paths().pathToUpdateCharacterData, std::move(form), receiver, MockData::getUpdateCharacterData);
}

void makeUseSnackCall(std::string_view snackId, const ReceiverPointer& receiver) {
    FormVariables form {minigameId(), charId(), formField("snackId", snackId), csid(), platform(), udid()};
    URLVariableBuilder::addPetId(form, pet().petId());
    sendWithSession(paths().pathToUsePetSnack, std::move(form), receiver, echoing(MockData::getUsePetSnack));
}

// With pet "7" both selected and equipped, the form names no pet; with "8" selected, it names "8".
// The comparison must come before the clearing. A second start made while the equipped id is still
// empty names the pet again.
void makeStartMinigameCall(std::string_view mapId, const ReceiverPointer& receiver) {
    FormVariables form = startForm(mapId);
    // A pet that the service has equipped already is not named again.
    if (pet().petId() != pet().equippedPetId) URLVariableBuilder::addPetId(form, pet().petId());
    // Until the answer has come, nobody knows which pet the service has equipped.
    pet().equippedPetId.clear();
    sendWithSession(paths().pathToStartMinigame, std::move(form), receiver, echoing(MockData::getStartMinigame));
}

// In contrast to makeStartMinigameCall(), this passes on the selected pet whatever is equipped,
// and leaves equippedPetId alone.
void makePlayForCodesStartMinigameCall(std::string_view mapId, const ReceiverPointer& receiver) {
    FormVariables form = startForm(mapId);
    URLVariableBuilder::addPetId(form, pet().petId());
    sendWithSession(paths().pathToStartMinigame, std::move(form), receiver, echoing(MockData::getStartMinigame));
}

void makePetTrainingRewardsCall(
    bool mapComplete, int wavesRemaining, std::string_view medal, const ReceiverPointer& receiver) {
    // The caller does not name the map: the report is for the one last played according to
    // MapLibrary, which must not have changed since.
    sendTrainingReport(
        reportScore(MapLibrary::getInstance().lastPlayedMap, wavesRemaining, medal), mapComplete, receiver);
}

// Quitting goes to the same path as the training rewards, as a map that is not complete. The score
// is -1 and the hash and cipher keep their defaults, so nothing of the current score gets into the
// report.
void makeQuitMapCall(int wavesRemaining, std::string_view mapId, const ReceiverPointer& receiver) {
    const ScoreReport report {
        .mapId = std::string(mapId),
        .petId = pet().petId(),
        .score = -1,
        .gameTime = gameTime(),
        .wavesRemaining = wavesRemaining,
        .playResult = PLAY_RESULT_RESET,
    };
    sendTrainingReport(report, false, receiver);
}

void makeCheckHighScoreCall(
    std::string_view mapId, int wavesRemaining, std::string_view medal, const ReceiverPointer& receiver) {
    ScoreReport report = reportScore(mapId, wavesRemaining, medal);
    // The default pet stands in when none is selected. The training reports have no such
    // replacement and keep the empty id.
    if (report.petId.empty()) report.petId = toText(settings().defaultPetId);
    sendWithSession(
        paths().pathToScoreCheck, URLVariableBuilder::checkHighScorePrizeVars(report, login().playForCodesGameId),
        receiver, MockData::getCheckHighScore);
}

void makeConsumeInventoryItemCall(const std::vector<ConsumeItemInformation>& items, const ReceiverPointer& receiver) {
    // The sample is a refusal, so in test mode the items are never reported as consumed and the
    // caller's refusal path runs.
    const Sample sample = [] { return MockData::getError(RefusalCodes::USED_ITEMS_FAILED, "the consume call failed"); };
    sendWithSession(
        paths().pathToConsumeInventoryItem, URLVariableBuilder::consumeInventoryItemVars(items), receiver, sample);
}

void makeGetCrownsPricesCall(const ReceiverPointer& receiver) {
    // Prices are asked for these three products only, joined by commas without blanks. Another
    // product has to be added here before its price can be in the answer.
    std::string products(PRODUCT_ENERGY_ELIXER);
    products.append(",").append(PRODUCT_MEGA_SNACK_PACK).append(",").append(PRODUCT_SNACK_PACK);
    FormVariables form {formField("itemList", products), csid(), minigameId()};
    sendWithSession(paths().pathToGetCrownsPrices, std::move(form), receiver, echoing(MockData::getCrownsPricing));
}

void makeBuyEnergyCall(int price, std::string_view saleId, const ReceiverPointer& receiver) {
    FormVariables form = purchaseForm(formField("templateId", PRODUCT_ENERGY_ELIXER), saleId, price);
    sendWithSession(paths().pathToBuyEnergyElixer, std::move(form), receiver, echoing(MockData::getBuyEnergy));
}

void makeBuyCrownShopItemCall(
    std::string_view productId, std::string_view saleId, int price, const ReceiverPointer& receiver, int quantity) {
    FormVariables form = purchaseForm(formField("productId", productId), saleId, price);
    form.push_back(formField("quantity", quantity));
    sendWithSession(paths().pathToBuyCrownShopItem, std::move(form), receiver, echoing(MockData::getBuyCrownShopItem));
}

// A pet takes the same path as the other items of the crown shop, but always with a quantity of 1
// and with the names added. Name indices 3 and 12 go out as "3,12".
void makeBuyCrownShopPetCall(
    std::string_view productId, std::string_view saleId, int price, int firstNameIndex, int secondNameIndex,
    const ReceiverPointer& receiver) {
    FormVariables form = purchaseForm(formField("productId", productId), saleId, price);
    form.push_back(formField("quantity", 1));
    form.push_back(formField("charNameId", SelectedCharacterInformation::getInstance().charNameId()));
    form.push_back(formField("petNameIndices", toText(firstNameIndex) + "," + toText(secondNameIndex)));
    sendWithSession(paths().pathToBuyCrownShopItem, std::move(form), receiver, echoing(MockData::getBuyCrownShopItem));
}

void makeBuySnackCall(
    std::string_view templateId, std::string_view saleId, int price, const ReceiverPointer& receiver) {
    FormVariables form = purchaseForm(formField("templateId", templateId), saleId, price);
    sendWithSession(paths().pathToBuyPetSnackPack, std::move(form), receiver, echoing(MockData::getBuyPetSnackPack));
}

void makeGetSnacksCall(const ReceiverPointer& receiver) {
    // The purchase call doubles as the query: it is sent with template "0", sale "0" and price 0,
    // and the answer has the form of a snack purchase.
    makeBuySnackCall("0", "0", 0, receiver);
}

void getPetNames(const ReceiverPointer& receiver) {
    sendWithSession(paths().pathToGetPetNames, {minigameId()}, receiver, MockData::getPetNames);
}

// In test mode the message becomes a local warning and nothing is sent. Either way send() is not
// involved, so the path has to be noted here.
void logMessage(std::string_view type, std::string_view text) {
    if (settings().build.serverTesting) {
        ErrorReporter::getInstance().reportWarning("Log message: " + std::string(type) + " " + std::string(text));
    } else {
        ServerRequester::logMessage(type, text);
    }
    lastRequestPath = paths().pathToLogMessage;
}

void activateMobileTimeout() {
    ServerCommunicationManager::getInstance().enableManualTimeout(ProjectSettings::timeoutMobileURLConnect());
}

void cancelLastRequest() {
    // The request is found by its path and not by its receiver. Before the first call there is no
    // path, and nothing happens.
    if (!lastRequestPath.empty()) ServerCommunicationManager::getInstance().cancelRequest(lastRequestPath);
}

// The comparison is exact, so "gold" gives the gold result, while "Gold" or any other unknown text
// counts as a loss.
std::string_view getPlayResultType(std::string_view medal) {
    if (medal == "gold") return PLAY_RESULT_GOLD;
    if (medal == "silver") return PLAY_RESULT_SILVER;
    if (medal == "bronze") return PLAY_RESULT_BRONZE;
    if (medal == "consolation") return PLAY_RESULT_CONSOLATION;
    return PLAY_RESULT_LOSS;
}

bool isThreeStrikesError(int code) {
    return ErrorCodes::isThreeStrikesError(code);
}

} // namespace BrackleRequester
