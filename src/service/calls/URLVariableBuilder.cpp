/*
 * Builds the larger forms of the service from a score report or a list of consumed items. The
 * three score forms start from `scoreVars` and append what sets them apart, such as the name under
 * which the map id travels. The form for consumed items turns the list into columns, one text per
 * field. Ids of login, character and device are read from the singletons when a form is built.
 */
#include "service/calls/URLVariableBuilder.hpp"

#include "base/Numbers.hpp"
#include "base/Strings.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/records/ConsumeItemInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ProjectSettings.hpp"

#include <cstddef>
#include <functional>

namespace {

using Item = ConsumeItemInformation;

constexpr std::size_t GUID_LENGTH = 32;

std::string gameName() {
    return std::string(ProjectSettings::gameName());
}

// A cipher shorter than 32 characters is returned whole, and an empty one gives an empty guid.
std::string guidOf(const ScoreReport& report) {
    return report.cipher.substr(0, GUID_LENGTH);
}

/// The fields that all three reports of a score share.
FormVariables scoreVars(const ScoreReport& report) {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    // Both numbers become text once, so that the fields and the digest in `gameCheck` use the same
    // characters. The digest covers name, score, guid, time and map id in this order, without
    // separators: score 1200, time 65000 and map "7" give name + "1200" + guid + "65000" + "7".
    const std::string score = toText(report.score);
    const std::string gameTime = toText(report.gameTime);
    return {
        {"charId", SelectedCharacterInformation::getInstance().charId()},
        {"petId", report.petId},
        {"score", score},
        {"hash", report.hash},
        {"cipher", report.cipher},
        {"gameCheck", md5(gameName() + score + guidOf(report) + gameTime + report.mapId)},
        {"versionNumber", toText(ProjectSettings::versionNumber())},
        {"csid", LoginInformation::getInstance().clientSessionId()},
        {"gameTime", gameTime},
        {"wave", toText(report.wavesRemaining)},
        {"playResult", std::string(report.playResult)},
        {"platform", settings.platform},
        {"udid", settings.udid},
    };
}

// Position links the columns: the n-th value of each belongs to the n-th item. An empty list gives
// an empty text.
std::string joinTexts(const std::vector<Item>& items, const std::function<std::string(const Item&)>& valueOf) {
    std::string joined;
    for (const Item& item : items) {
        // The test compares addresses, not values, so empty values keep their place: "", "a" and
        // "" become "|a|".
        if (&item != &items.front()) joined += '|';
        joined += valueOf(item);
    }
    return joined;
}

std::string joinNumbers(const std::vector<Item>& items, int Item::*number) {
    return joinTexts(items, [number](const Item& item) { return toText(item.*number); });
}

// A missing id is written as "-1", so "12" and an empty id give "12|-1".
std::string joinIds(const std::vector<Item>& items, std::string Item::*id) {
    return joinTexts(items, [id](const Item& item) { return (item.*id).empty() ? "-1" : item.*id; });
}

} // namespace

RequestHeaders URLVariableBuilder::jSessionHeaderVector(std::string_view sessionId) {
    return {{"cookie", "JSESSIONID=" + std::string(sessionId)}};
}

void URLVariableBuilder::addPetId(FormVariables& form, std::string_view petId) {
    if (petId != "0") form.emplace_back("petId", petId);
}

FormVariables URLVariableBuilder::getPetTrainingRewardsVars(const ScoreReport& report, bool isComplete) {
    FormVariables form = scoreVars(report);
    form.emplace_back("minigameId", gameName());
    form.emplace_back("gameName", gameName());
    form.emplace_back("mapId", report.mapId);
    form.emplace_back("isComplete", isComplete ? "1" : "0");
    form.emplace_back("guid", guidOf(report));
    return form;
}

// Here the map id goes out as `gameLevel`, whereas the training rewards call it `mapId`.
FormVariables URLVariableBuilder::checkHighScorePrizeVars(const ScoreReport& report, std::string_view currentGameId) {
    FormVariables form = scoreVars(report);
    form.emplace_back("minigameId", gameName());
    form.emplace_back("gameLevel", report.mapId);
    form.emplace_back("currentGameId", currentGameId);
    return form;
}

FormVariables URLVariableBuilder::checkHighScoreVars(const ScoreReport& report) {
    FormVariables form = scoreVars(report);
    form.emplace_back("gameName", gameName());
    form.emplace_back("gameLevel", report.mapId);
    return form;
}

// Two items with quantities 1 and 3 send "1|3". Game, platform, device and client session hold for
// the whole list and are sent once.
FormVariables URLVariableBuilder::consumeInventoryItemVars(const std::vector<Item>& items) {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    FormVariables form {
        {"minigameId", gameName()},
        {"productId", joinTexts(items, &Item::sku)},
        {"charId", joinIds(items, &Item::characterId)},
        {"energyBalance", joinNumbers(items, &Item::energyBalance)},
        {"mapId", joinTexts(items, &Item::mapId)},
        {"petExp", joinNumbers(items, &Item::petExp)},
        {"petUpgradeLevel", joinNumbers(items, &Item::petUpgradeLevel)},
        {"wave", joinNumbers(items, &Item::wavesCompleted)},
        {"score", joinNumbers(items, &Item::score)},
        {"platform", settings.platform},
        {"udid", settings.udid},
        {"quantity", joinNumbers(items, &Item::quantity)},
        {"foodRemaining", joinNumbers(items, &Item::foodRemaining)},
        {"silver", joinNumbers(items, &Item::silver)},
        {"guardianType", joinTexts(items, &Item::guardianType)},
        {"guardianLevel", joinNumbers(items, &Item::guardianLevel)},
        {"thistlewickPctFull", joinNumbers(items, &Item::thistlewickPctFull)},
        {"csid", LoginInformation::getInstance().clientSessionId()},
    };
    // The joined text is what gets compared with "0". A single item with pet "0" therefore sends
    // no `petId`, while two of them send "0|0". An empty pet id has become "-1" by now and is
    // sent.
    addPetId(form, joinIds(items, &Item::petId));
    return form;
}
