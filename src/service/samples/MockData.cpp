/*
 * Builds fixed answers as text, from scratch on each call, so nothing is kept between calls. Small
 * fragments are made first and then put under a named root by record or answer. The three answers
 * with the long status go through record and pass that status in themselves. The two answers about
 * prize codes are name and value pairs instead of XML. What a caller passes in, such as a session
 * id or map ids, ends up in the answer.
 */
#include "service/samples/MockData.hpp"

#include "service/samples/SampleXml.hpp"
#include "settings/ProjectSettings.hpp"

// The samples about the service itself and the course of a game. The others are in SampleAccount and SampleShop.

using namespace SampleXml;

namespace {

/// The longer form of the status, which three of the answers have.
std::string longStatus(int code, std::string_view message, const std::string& content = "") {
    // SUCCESS holds the same word for each code, so Code and Msg are what tell a refusal from a
    // success.
    return record("Status", {field("SUCCESS", "Success"), field("Code", code), field("Msg", message), content});
}

// Ties a text to a name. Several of the names used below are also names of flags in the same
// answer.
std::string content(std::string_view name, std::string_view value) {
    return record("Content", {field("Name", name), field("Value", value)});
}

std::string reward(std::string_view name, int quantity) {
    return record("Reward", {field("Name", name), field("Quantity", quantity)});
}

} // namespace

std::string MockData::getSystemInfo() {
    const std::string facts = join({
        field("MinigameId", ProjectSettings::gameName()),
        field("PetSnackArtPath", "/file/snacks.svgz?v=1"),
        field("RegistrationUrl", "https://localhost/register"),
        field("DownloadUrl", "https://localhost/download"),
        field("GamePurchasingAvailable", 1),
        field("WebCrownShopAvailable", 1),
        field("PetTrainingAvailable", 1),
        field("RewardCodesAvailable", 1),
        field("GameServerAPIAvailable", 1),
        field("ITunesCrownShopAvailable", 1),
        field("MinimumVersion", "0.0.0"),
    });
    // The closing texts are sent although each flag above is 1. The markup in the last text is
    // written with entities, so that a parser gives it back as one string with tags in it and not
    // as child elements.
    const std::string texts = join({
        content("GamePurchasingAvailable", "The shop is closed for stocktaking. Please come back soon."),
        content("WebCrownShopAvailable", "The Crown Shop is closed right now."),
        content("ITunesCrownShopAvailable", "Crowns cannot be bought right now."),
        content("PetTrainingAvailable", "The pets are taking a nap. Training will be back soon."),
        content("GameVersionIncorrect", "There is a new version of the game. Please reload this page."),
        content("MobileClientVersionIncorrect", "There is a new version of the game. Please update it."),
        content("GameServerAPIAvailable", "Your characters and pets cannot be reached right now."),
        content(
            "Unlock Maps Registration Prompt",
            "&lt;b&gt;Hungry for more?&lt;/b&gt; &lt;a href=\"https://localhost/register\"&gt;Sign up&lt;/a&gt; to "
            "unlock more maps!"),
    });
    return record("SystemInfoResponse", {longStatus(0, "Success"), facts, texts});
}

std::string MockData::getFirstRun() {
    return record("FirstRunResponse", {longStatus(0, "Success")});
}

std::string MockData::getIsValidLogin(std::string_view clientSessionId) {
    return answer("SessionValidResponse", {field("CSID", clientSessionId)});
}

std::string MockData::getIsContractValid() {
    return answer("ContractVersionValidResponse", {});
}

std::string MockData::getMapsCompleted(std::string_view mapIds) {
    return answer("MapsCompletedResponse", {field("MapsCompleted", mapIds)});
}

std::string MockData::getStartMinigame(std::string_view clientSessionId) {
    return answer("StartMinigameResponse", {field("CSID", clientSessionId)});
}

std::string MockData::getCheckHighScore() {
    // Each reward is an element of its own under the same name, so a reader has to collect them
    // all and not stop at the first.
    return answer(
        "HighScorePrizeResponse", {reward("Gold", 150), reward("Ginger Biscuit", 2), reward("Chef's Hat", 1)});
}

// The message goes in twice, as Msg and as Content inside the status: getError(7, "Busy") gives
// Code 7 and Busy in both places. The root is not named after a call, so it fits any of them.
std::string MockData::getError(int code, std::string_view message) {
    return record("XML", {longStatus(code, message, field("Content", message))});
}

// Has the same five names in the same order as the refusal below. Here error is 0 and errMsg is
// empty.
std::string MockData::getCheckHighScoreForCode() {
    return "hasHighScore=true&code=7QK2M9XW4TB6HD8RZ3NC5F&error=0&errMsg=&redemptionPath=https://localhost/redeem";
}

std::string MockData::getCheckHighScoreError() {
    return "hasHighScore=false&code=&error=4203&errMsg=Reward codes are disabled.&redemptionPath=";
}
