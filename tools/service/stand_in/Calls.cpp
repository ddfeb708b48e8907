/*
 * Answers the calls of the web service from a table that gives each call its root element, its
 * login rule, its required fields and the function that carries it out. A request is first checked
 * against its table entry, then either met with the fault's code or carried out, and the result is
 * written as XML. A Refusal thrown on this path puts the state back and becomes the answer
 * instead.
 */
#include "stand_in/Calls.hpp"

#include "stand_in/Records.hpp"
#include "stand_in/Text.hpp"

namespace standin {

namespace {

using enum CallForm::Login;

constexpr std::string_view GAME_NAME = "Munchwall";
constexpr std::string_view FOREIGN_CSID = "99999999999999999999";

// For calls whose checks are all the work: the answer is just the status, and the CSID if the call
// has one. isSessionValid gets its result this way, since checkSession() has already refused a bad
// session.
void acknowledge(Call&) {}

constexpr std::array CALLS {
    CallForm {"getSystemInfo", "SystemInfoResponse", NotNeeded, "", getSystemInfo},
    CallForm {"trackAppLaunch", "FirstRunResponse", NotNeeded, "platform udid", acknowledge, "AdTrackingService"},
    CallForm {"logMessage", "LogMessageResponse", NotNeeded, "msgType param csid", acknowledge},
    CallForm {"loginMinigame", "LoginMinigameResponse", NotNeeded, "platform udid", loginMinigame},
    CallForm {"logoutMinigame", "LogoutMinigameResponse", NotNeeded, "csid", logoutMinigame},
    CallForm {"isSessionValid", "SessionValidResponse", Needed, "csid", acknowledge},
    CallForm {"mapsCompleted", "MapsCompletedResponse", Needed, "gameLevels", mapsCompleted},
    CallForm {"getPetList", "GetPetListResponse", Needed, "charId csid", getPetList},
    CallForm {"updateCharacterData", "CharacterDataResponse", Needed, "acctOnly", updateCharacterData},
    CallForm {"startMinigame", "StartMinigameResponse", Needed, "charId mapId csid platform udid", startMinigame},
    CallForm {
        "getPetTrainingRewards", "GetPetTrainingRewardsResponse", Needed,
        "charId petId mapId score isComplete hash cipher guid gameName gameCheck versionNumber csid gameTime wave "
        "playResult platform udid",
        getPetTrainingRewards},
    CallForm {
        "processHighScoreAndReward", "HighScorePrizeResponse", Needed,
        "score hash cipher gameCheck versionNumber gameLevel gameTime currentGameId csid charId petId playResult wave "
        "platform udid",
        processHighScoreAndReward},
    CallForm {
        "consumeInventoryItem", "ConsumeInventoryItemResponse", Needed, "csid platform udid", consumeInventoryItem},
    CallForm {"usePetSnack", "UsePetSnackResponse", Needed, "charId snackId csid platform udid", usePetSnack},
    CallForm {"getCrownsItemPrices", "CrownsItemPricesResponse", Needed, "itemList csid", getCrownsItemPrices},
    CallForm {"getCrownShopItems", "CrownShopItemsResponse", Needed, "charId storeId csid", getCrownShopItems},
    CallForm {"getPetNames", "GetPetNamesResponse", Needed, "", getPetNames},
    CallForm {
        "buyEnergyElixir", "BuyEnergyElixirResponse", Needed, "charId templateId saleId price csid platform",
        buyEnergyElixir},
    CallForm {
        "buyPetSnackPack", "BuyPetSnackPackResponse", Needed, "charId templateId saleId price csid platform",
        buyPetSnackPack},
    CallForm {
        "buyCrownShopItem", "BuyGameItemResponse", Needed, "charId productId saleId price quantity csid platform",
        buyCrownShopItem},
};

// The order decides which refusal a faulty request meets: a wrong game and missing fields come
// before the session. Without a needed login no account is set here, so such a call must find or
// make its session before it uses account().
void checkRequest(const CallForm& form, Call& call) {
    if (call.text("minigameId") != GAME_NAME) complain("minigameId is not " + std::string(GAME_NAME));
    for (const std::string& field : splitList(form.fields, " ")) call.require(field);
    if (call.has("gameName") && call.text("gameName") != GAME_NAME) complain("gameName is not the minigameId");
    if (form.login == Needed) call.checkSession();
}

XmlNode statusRecord(int code, std::string_view technicalMessage, std::string_view message) {
    XmlNode status("Status");
    addNumber(status, "Code", code);
    addText(status, "Msg", technicalMessage);
    if (!message.empty()) addText(status, "Content", message);
    return status;
}

// The CSID follows the status and comes before the call's own elements. It is left out when the
// call acts for no account or the fault says so, but a foreign one is sent even without an
// account.
Response xmlResponse(const CallForm& form, XmlNode status, const Call& call, const Fault& fault) {
    XmlNode root(form.root);
    root.addChild(std::move(status));
    if (fault.kind == Fault::Kind::ForeignCsid)
        addText(root, "CSID", FOREIGN_CSID);
    else if (fault.kind != Fault::Kind::NoCsid && !call.csid().empty())
        addText(root, "CSID", call.csid());
    for (const XmlNode& element : call.elements()) root.addChild(element);
    return {.contentType = "text/xml; charset=utf-8", .body = root.toText()};
}

Response refusalResponse(const CallForm& form, const Refusal& refusal, const Call& call, const Fault& fault) {
    if (!refusal.code) return {.contentType = "text/plain; charset=utf-8", .body = "FAIL=" + refusal.message};
    // Msg carries the technical reason and Content the text for the player. A refusal without a
    // complaint has the same text in both.
    const std::string& reason = refusal.complaint.empty() ? refusal.message : refusal.complaint;
    return xmlResponse(form, statusRecord(static_cast<int>(*refusal.code), reason, refusal.message), call, fault);
}

} // namespace

std::string CallForm::path() const {
    // For trackAppLaunch this gives /rest/external/minigame/AdTrackingService/trackAppLaunch.
    return "/rest/external/minigame/" + std::string(service) + '/' + std::string(name);
}

const CallForm* findCall(std::string_view name) {
    return findBy(CALLS, &CallForm::name, name);
}

Response answerCall(
    const CallForm& form, const Context& context, const Request& request, const Fault& fault,
    std::vector<std::string>& complaints) {
    // This is a full copy, taken before anything can change the state, so that a call refused
    // halfway through leaves no part of its changes behind.
    const State before = context.state;
    Call call(context, request);
    try {
        checkRequest(form, call);
        // The fault comes after the checks, so a request that is not in order still gets its own
        // refusal. carryOut is skipped, and the state stays as it was.
        if (!fault.letsRequestThrough()) {
            const std::string message =
                "The stand-in was told to answer with code " + std::to_string(fault.number) + '.';
            return xmlResponse(form, statusRecord(fault.number, message, message), call, fault);
        }
        form.carryOut(call);
        return xmlResponse(form, statusRecord(0, "Success", ""), call, fault);
    } catch (const Refusal& refusal) {
        // From here on the call's account() must not be used, since assigning the accounts may
        // move or destroy what it points to.
        context.state = before;
        if (!refusal.complaint.empty()) complaints.push_back(std::string(form.name) + ": " + refusal.complaint);
        return refusalResponse(form, refusal, call, fault);
    }
}

} // namespace standin
