#include "service/receivers/LoginReceiver.hpp"

#include "base/Xml.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/receivers/PetScores.hpp"
#include "settings/ServiceCodes.hpp"

#include <utility>

namespace Parser = ServerResponseParser;

namespace {

void takeSession(const XmlNode& answer, const std::string& userName) {
    LoginInformation& login = LoginInformation::getInstance();
    login.setLogin({
        .sessionId = Parser::getSessionId(answer),
        .clientSessionId = Parser::getClientSessionId(answer),
        .sessionToken = Parser::getSessionToken(answer),
        .userName = userName,
        .crowns = Parser::getCrownsBalance(answer),
        .mapsCompleted = Parser::getMapsCompleted(answer),
        .inventory = Parser::getAccountInventory(answer),
        .isSubscriber = Parser::getIsSubscriber(answer),
    });
    login.playForCodesGameId = Parser::getCurrentGameId(answer);
}

/// A login may follow another without a logout, as when the first was answered after its screen had been closed.
void forgetOtherUser(const std::string& earlierUser) {
    if (earlierUser.empty() || earlierUser == LoginInformation::getInstance().userName()) return;
    SelectedCharacterInformation::getInstance().clear();
    // The login may be answered in the middle of a map, on which a borrowed pet stays to the end.
    SelectedPetInformation::getInstance().forgetPets();
}

void takeScoresWithoutPet(const XmlNode& answer) {
    MapScoreInformation& scores = MapScoreInformation::getInstance();
    scores.addPetMapScoreData(NO_PETS_SCORE_ID, Parser::getMapScores(answer));
    scores.setSelectedPet(NO_PETS_SCORE_ID);
}

void takeCharacters(const XmlNode& answer) {
    auto characters = Parser::getCharacterData(answer);
    if (characters.empty()) return;

    SelectedCharacterInformation& selection = SelectedCharacterInformation::getInstance();
    selection.populateCharacters(std::move(characters));
    if (const std::string id = Parser::getLastCharId(answer); !id.empty()) selection.selectCharacterByCharId(id);
}

void takePets(const XmlNode& answer) {
    auto pets = Parser::getPetData(answer);
    if (pets.empty()) return;

    takePetScores(answer);
    SelectedPetInformation& selection = SelectedPetInformation::getInstance();
    selection.populatePets(std::move(pets));
    if (const std::string id = Parser::getLastPetId(answer); !id.empty()) selection.selectPetByPetId(id);
}

} // namespace

LoginReceiver::LoginReceiver()
    : BrackleReceiver({
        .testsAuthentication = false,
        .testsClientSession = false,
        .recordsStatus = false,
        .testsVersion = true,
    }) {}

void LoginReceiver::responseIOError(const FailureEvent& failure) {
    LoginInformation::getInstance().errorDuringLogin = true;
    BrackleReceiver::responseIOError(failure);
}

void LoginReceiver::responseSecurityError(const FailureEvent& failure) {
    LoginInformation::getInstance().errorDuringLogin = true;
    BrackleReceiver::responseSecurityError(failure);
}

bool LoginReceiver::isUsable(const XmlNode& answer) const {
    // Before a login there is no session that "FAIL=" could have ended, so it is just a useless answer.
    if (Parser::checkAuthenticationFail(responseData())) return false;
    if (Parser::getCode(answer) >= AnswerRule::LOWEST_ERROR_CODE || demandsNewerBuild(answer)) return true;
    // Without both ids every later call would fail, and the answer's empty lists would have replaced the stored ones.
    return !Parser::getSessionId(answer).empty() && !Parser::getClientSessionId(answer).empty();
}

void LoginReceiver::apply(const XmlNode& answer) {
    const std::string earlierUser = LoginInformation::getInstance().loggedOutUserName;
    takeSession(answer, userName);
    forgetOtherUser(earlierUser);
    takeScoresWithoutPet(answer);
    takeCharacters(answer);
    takePets(answer);
    AccountSync::getInstance().markFresh(AccountPart::ITEMS | AccountPart::PETS);
}

void LoginReceiver::sendComplete(const std::string& answer) {
    LoginInformation::getInstance().errorDuringLogin = false;
    BrackleReceiver::sendComplete(answer);
}

void LoginReceiver::sendRefusal(ServerComErrorEvent& refusal) {
    LoginInformation::getInstance().errorDuringLogin = true;
    const ServiceError error = refusal.errorToShow();
    refusal.errorCode = error.code;
    refusal.errorMessage = error.message;
    BrackleReceiver::sendRefusal(refusal);
}
