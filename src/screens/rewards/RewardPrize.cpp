#include "screens/rewards/RewardPrize.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/scores/ScoreManager.hpp"
#include "screens/rewards/Reward.hpp"
#include "screens/rewards/RewardRecord.hpp"
#include "screens/rewards/RewardRules.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RefusalCodes.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"
#include "world/MapLibrary.hpp"

#include <vector>

namespace {

constexpr double GAP_ABOVE_HEADING = 4;
constexpr Rect LIST_AREA {RewardView::TEXT_LEFT, 208, RewardView::TEXT_WIDTH, 84};
constexpr TextStyle LIST_STYLE {.size = 24, .bold = true};
constexpr int LIST_LINES = 2;
/// A list that needs more lines even in letters of this size gets them.
constexpr double MIN_LIST_SIZE = 14;

constexpr double TRY_AGAIN_SCORE_TOP = 84;
constexpr double TRY_AGAIN_MESSAGE_TOP = 134;
constexpr double TRY_AGAIN_PICTURE_TOP = 190;

void verifyPrizeTextLineCount(TextField& list) {
    TextFormat format = list.defaultFormat();
    while (list.lineCount() > LIST_LINES && format.size > MIN_LIST_SIZE) {
        format.size -= 1;
        list.setFormat(format);
    }
    list.setDefaultFormat(format);
}

} // namespace

struct RewardPrize::View : RewardView {
    using RewardView::RewardView;

    void addPrizes(const std::vector<RewardPrizeData>& prizes) {
        const GameTexts& texts = ProjectSettings::getInstance().texts;
        const double scoreBottom = addCongratulations(record.scoreLine);
        addMessage(
            prizes.size() > 1 ? texts.hasMultiplePrizeText : texts.hasPrizeText, scoreBottom + GAP_ABOVE_HEADING);

        TextField& list = addParagraph(*this, composePrizeList(prizes), LIST_STYLE, LIST_AREA.width);
        list.setName("prizes");
        verifyPrizeTextLineCount(list);
        fitInto(list, LIST_AREA);
        addArt(artLibrary().redeemInstructions(), LIST_AREA.bottom());
    }

    void addTryAgain() {
        BrackleLibraryProxy& library = artLibrary();
        addHeader(library.headerTryAgain());
        addScoreLine(record.scoreLine, TRY_AGAIN_SCORE_TOP);
        addMessage(ProjectSettings::getInstance().texts.noPrizeText, TRY_AGAIN_MESSAGE_TOP);
        addArt(library.tryAgainGraphic(), TRY_AGAIN_PICTURE_TOP);
    }

    PrizeRecord record {.scoreLine = currentScoreLine(), .answer = {}};
};

RewardPrize::RewardPrize(Reward& host) : RewardSubState(REWARD_STATE_PRIZE, host) {}

void RewardPrize::build(std::string_view init) {
    makeView<View>(*this).setVisible(false);
    if (init != FROM_RECORD) claimPrizes();
}

void RewardPrize::claimPrizes() {
    host().showLoading("Checking Score...");
    const auto receiver = viewAs<View>().call.receiver<HighScoreCheckReceiver>({
        .complete = [this](const ServerComEvent& answer) { takeAnswer(answer); },
        .refused = [this](const ServerComErrorEvent& refusal) { takeRefusal(refusal); },
    });
    const ProjectSettings& settings = ProjectSettings::getInstance();
    BrackleRequester::makeCheckHighScoreCall(
        MapLibrary::getInstance().lastPlayedMap, settings.wavesRemaining, settings.scoreMedalLevel, receiver);
}

void RewardPrize::takeAnswer(const ServerComEvent& answer) {
    host().markPaid();
    keepScore();
    ScoreManager::getInstance().reset();
    checkPetUpgradeRemove();

    // The record is written before the account is refreshed, so that a game killed meanwhile still shows the prizes.
    View& view = viewAs<View>();
    view.record.answer = readXml(answer.responseData);
    host().setRestoreState();

    const std::vector<RewardPrizeData> prizes = ServerResponseParser::getHighScoreRewards(view.record.answer);
    if (prizes.empty()) {
        view.addTryAgain();
    } else {
        view.addPrizes(prizes);
    }
    refreshAccount();
}

void RewardPrize::keepScore() {
    // The service has counted the score for the selected pet, which may have come with a login after the map.
    const MapLibrary& maps = MapLibrary::getInstance();
    MapScoreInformation& scores = MapScoreInformation::getInstance();
    const int score = ScoreManager::getInstance().score() / ProjectSettings::scoreMultiplier();
    if (maps.lastPlayedMapComplete && score > scores.getMapScore(maps.lastPlayedMap))
        scores.setMapScore(maps.lastPlayedMap, score);
}

void RewardPrize::takeRefusal(const ServerComErrorEvent& refusal) {
    View& view = viewAs<View>();
    if (refusal.errorCode != RefusalCodes::NO_PRIZE) {
        view.call.showError(refusal);
        return;
    }
    host().hideLoading();
    view.addTryAgain();
    view.setVisible(true);
}

void RewardPrize::refreshAccount() {
    const auto showResult = [this] {
        host().hideLoading();
        viewAs().setVisible(true);
    };
    // The prizes have been paid, so the player gets to see them even when the account cannot be refreshed.
    AccountSync::getInstance().refresh(
        AccountPart::ITEMS | AccountPart::PETS, AccountUse::Show, viewAs().whileActive(showResult));
}

XmlNode RewardPrize::restoreXML() const {
    const PrizeRecord& record = viewAs<View>().record;
    return record.answer ? record.toXml() : XmlNode();
}

void RewardPrize::restore(const XmlNode& element) {
    View& view = viewAs<View>();
    view.record = PrizeRecord::read(element);
    const auto receiver = view.call.receiver<HighScoreCheckReceiver>({
        .complete = [this](const ServerComEvent& answer) { takeAnswer(answer); },
        .failed = [this] { leaveFor(TITLE_STATE); },
    });
    receiver->responseComplete(view.record.answer.toText());
}
