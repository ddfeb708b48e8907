/*
 * Turns payout records into XML and back. Both levels use the same element name and are told apart
 * by their stateName attribute: the outer element wraps one payout, and the payout wraps the
 * service's answer, if there is one. Reading does not judge what it finds, so canBeRestored() has
 * to be asked before a record is shown again.
 */
#include "screens/rewards/RewardRecord.hpp"

#include "base/Numbers.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "settings/ScreenNames.hpp"

namespace {

constexpr std::string_view ELEMENT = "stateRestore";
constexpr std::string_view STATE_NAME = "stateName";
constexpr std::string_view PRIZES_ONLY = "sessionPrizesOnly";
constexpr std::string_view SCORE = "score";
constexpr std::string_view POINT = "restoreToPoint";
constexpr std::string_view FED = "fedPetSnack";
constexpr std::string_view ENJOYMENT = "snackEnjoyment";

XmlNode makeElement(std::string_view stateName, const XmlNode& content) {
    XmlNode element(ELEMENT);
    element.setAttribute(STATE_NAME, stateName);
    // An empty node adds no child, so contentOf() gives an empty node again when the element is
    // read back.
    if (content) element.addChild(content);
    return element;
}

XmlNode contentOf(const XmlNode& element) {
    return element.children().empty() ? XmlNode() : element.children().front();
}

std::string_view flagText(bool flag) {
    return flag ? "true" : "false";
}

} // namespace

RewardRecord RewardRecord::read(const XmlNode& element) {
    return {.sessionPrizesOnly = element.attribute(PRIZES_ONLY) == "true", .payout = element.child(ELEMENT)};
}

XmlNode RewardRecord::toXml() const {
    XmlNode element = makeElement(REWARD_STATE, payout);
    element.setAttribute(PRIZES_ONLY, flagText(sessionPrizesOnly));
    return element;
}

std::string_view RewardRecord::payoutName() const {
    return payout.attribute(STATE_NAME);
}

// A prize record needs an answer, and an id in that answer must match. A training record with an
// answer needs a matching id, and here a missing id counts as foreign. Other state names are
// refused.
bool RewardRecord::canBeRestored(std::string_view clientSessionId) const {
    const XmlNode answer = contentOf(payout);
    const std::string answeredId = ServerResponseParser::getClientSessionId(answer);
    const bool isOwn = answeredId == clientSessionId;
    // An answer about prizes need not name its login.
    if (payoutName() == REWARD_STATE_PRIZE) return answer && (isOwn || answeredId.empty());
    if (payoutName() != REWARD_STATE_TRAINING) return false;
    // Without an answer only the snack's reaction can be shown, since it is drawn from the
    // record's own attributes.
    return answer ? isOwn : TrainingRecord::read(payout).point == TrainingRecord::Point::Snack;
}

PrizeRecord PrizeRecord::read(const XmlNode& element) {
    return {.scoreLine = std::string(element.attribute(SCORE)), .answer = contentOf(element)};
}

XmlNode PrizeRecord::toXml() const {
    XmlNode element = makeElement(REWARD_STATE_PRIZE, answer);
    element.setAttribute(SCORE, scoreLine);
    return element;
}

// A point other than "training", or none, reads as Snack.
TrainingRecord TrainingRecord::read(const XmlNode& element) {
    return {
        .point = element.attribute(POINT) == "training" ? Point::Training : Point::Snack,
        .fedPetSnack = element.attribute(FED) == "true",
        .snackEnjoyment = parseInt(element.attribute(ENJOYMENT)),
        .answer = contentOf(element),
    };
}

XmlNode TrainingRecord::toXml() const {
    XmlNode element = makeElement(REWARD_STATE_TRAINING, answer);
    element.setAttribute(POINT, point == Point::Training ? "training" : "snack");
    element.setAttribute(FED, flagText(fedPetSnack));
    element.setAttribute(ENJOYMENT, toText(snackEnjoyment));
    return element;
}
