/*
 * Asks the service to reward the pet for the last map, then shows the pet with its gains and the
 * offers to feed it or buy snacks. A fresh visit goes from build() through the request to
 * takeAnswer() and showPet(), while a recorded one is rebuilt by restore() from the stored answer.
 * Both end in View::show(), whose layout follows from the shared snack and pet objects, so these
 * must be up to date before it is chosen. After a snack overlay, resumed() refreshes the account
 * and redraws the page if the layout has changed.
 */
#include "screens/rewards/training/RewardTraining.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "framework/GameStateManager.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "player/scores/ScoreManager.hpp"
#include "player/session/AccountSync.hpp"
#include "screens/rewards/Reward.hpp"
#include "screens/rewards/RewardRecord.hpp"
#include "screens/rewards/RewardRules.hpp"
#include "screens/rewards/training/PetLevelChangeDialog.hpp"
#include "screens/rewards/training/PetStatColumn.hpp"
#include "screens/title/PetBox.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/receivers/Receivers.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RefusalCodes.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "world/MapLibrary.hpp"

#include <initializer_list>
#include <optional>
#include <string>
#include <utility>

namespace {

/// Feeding this snack only ends the pet's training.
constexpr std::string_view NO_SNACK_ID = "0";

constexpr double HEADER_GAP = 5;
constexpr double PET_BOX_TOP = 80;
constexpr double PET_BOX_RIGHT = SCREEN_CENTER.x - 56;
constexpr Point STATS_PLACE {PET_BOX_RIGHT + 40, 86};
constexpr double OFFER_WIDTH = 149;
constexpr double OFFER_HEIGHT = 57;
constexpr double OFFER_OVERLAP = 17;
constexpr double OFFER_GAP = 5;

// The layout selects the header and the offers: HasSnacks shows both buttons, NoSnacks only the
// one for buying, and AteTheSnack neither.
enum class Layout { HasSnacks, NoSnacks, AteTheSnack };

// A fed pet comes first, whatever snacks are left. A pet whose stats are maxed out gets NoSnacks
// even when the player owns some.
Layout chooseLayout() {
    const AvailableSnackInformation& snacks = AvailableSnackInformation::getInstance();
    if (snacks.fedPetSnack) return Layout::AteTheSnack;
    const bool canGrow = !SelectedPetInformation::getInstance().hasStatsMaxedOut();
    return snacks.hasSnacks() && canGrow ? Layout::HasSnacks : Layout::NoSnacks;
}

// An enjoyment of 0 or less gives the plain header, 1 gives liked, and 2 or more gives loved.
std::shared_ptr<Clip> reactionArt(int enjoyment) {
    BrackleLibraryProxy& library = artLibrary();
    if (enjoyment <= 0) return library.headerAte();
    return enjoyment == 1 ? library.headerLiked() : library.headerLoved();
}

} // namespace

struct RewardTraining::View : RewardView {
    // The pet box is declared before the buttons and therefore added first, so the feed button
    // lies over its lower edge, 17 units deep.
    explicit View(RewardTraining& screen)
        : RewardView(screen), feed(addOffer(screen, "reward_feedPet", CHOOSE_SNACK_STATE)),
          buy(addOffer(screen, "reward_buySnacks", BUY_SNACKS_STATE)) {
        petBox.setPosition(PET_BOX_RIGHT - petBox.width(), PET_BOX_TOP);
        stats.setPosition(STATS_PLACE.x, STATS_PLACE.y);
        centerX(feed, middleOf(petBox).x);
        centerX(buy, middleOf(petBox).x);
        feed.setY(bottomOf(petBox) - OFFER_OVERLAP);
        heading = &header;
    }

    // The handler keeps only a view of the overlay's name, so the characters behind it have to
    // outlive the button.
    IButton& addOffer(RewardTraining& screen, std::string_view id, std::string_view overlay) {
        return buttons.add(*this, id, OFFER_WIDTH, OFFER_HEIGHT, [&screen, overlay] { screen.openSnacks(overlay); });
    }

    void show(Layout chosen, int enjoyment) {
        // A bought snack pack changes only the offers. It does not let the gains hop out again.
        if (!layout || chosen == Layout::AteTheSnack) stats.showValuesAndGains();
        layout = chosen;
        petBox.showSelectedPet();
        feed.setVisible(chosen == Layout::HasSnacks);
        buy.setVisible(chosen != Layout::AteTheSnack);
        // This reads the visibility set just above. When the feed button is hidden, the buy button
        // takes its place instead of leaving a hole.
        buy.setY(feed.visible() ? bottomOf(feed) + OFFER_GAP : feed.y());

        BrackleLibraryProxy& library = artLibrary();
        if (chosen == Layout::AteTheSnack) {
            showHeader({library.headerYourPet(), reactionArt(enjoyment), library.headerTheSnack()});
        } else {
            showHeader({library.headerMapComplete()});
        }
        setVisible(true);
    }

    // Lays the pieces out from 0 with a gap of 5, so after a piece that is 100 wide the next
    // starts at 105. The row is centred last, because its width is known only when every piece is
    // in it.
    void showHeader(std::initializer_list<std::shared_ptr<Clip>> pieces) {
        header.removeChildren();
        double left = 0;
        for (const std::shared_ptr<Clip>& art : pieces) {
            auto& piece = header.add<ArtDisplay>(art);
            piece.setName(art->definition().name);
            piece.setX(left);
            left = rightOf(piece) + HEADER_GAP;
        }
        centerX(header);
        header.setY(HEADER_TOP);
    }

    void celebrate() {
        celebration = &add<PetLevelChangeDialog>();
        // The pointer becomes null before the dialog is removed, so step() cannot reach a removed
        // dialog and goes back to the bars.
        celebrationEnd =
            celebration->on(EventType::COMPLETE, [this] { std::exchange(celebration, nullptr)->removeFromParent(); });
        stats.showExperience();
    }

    Container& header = add<Container>();
    PetBox& petBox = add<PetBox>();
    PetStatColumn& stats = add<PetStatColumn>();
    IButton& feed;
    IButton& buy;
    /// It has no value until the service has answered.
    std::optional<Layout> layout;
    // The answer is kept for restoreXML(), since restore() reads the snacks from it again.
    XmlNode answer;
    /// It is null except while a new level is celebrated.
    PetLevelChangeDialog* celebration = nullptr;
    Listening celebrationEnd;
    /// It listens only while the overlays for snacks are open.
    Listening feeding;
};

RewardTraining::RewardTraining(Reward& host) : RewardSubState(REWARD_STATE_TRAINING, host) {}

// The view stays hidden until show() has something to display. When the screen comes from a
// record, no request is made, as the map has been reported already.
void RewardTraining::build(std::string_view init) {
    makeView<View>(*this).setVisible(false);
    if (init != FROM_RECORD) requestTraining();
}

void RewardTraining::requestTraining() {
    // Only what this game brings is celebrated. An earlier one may have ended without this screen.
    SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    pet.clearAttributeGains();
    pet.clearPetLevelChanged();

    host().showLoading("Checking Score...");
    const auto receiver = viewAs<View>().call.receiver<PetTrainingRewardsReceiver>({
        .complete = [this](const ServerComEvent& answer) { takeAnswer(answer); },
        .refused = [this](const ServerComErrorEvent& refusal) { takeRefusal(refusal); },
    });
    const ProjectSettings& settings = ProjectSettings::getInstance();
    BrackleRequester::makePetTrainingRewardsCall(
        MapLibrary::getInstance().lastPlayedMapComplete, settings.wavesRemaining, settings.scoreMedalLevel, receiver);
}

// The payment is marked and the score reset before anything else, so this also happens when
// training is unavailable and the player is sent to the title.
void RewardTraining::takeAnswer(const ServerComEvent& answer) {
    host().markPaid();
    ScoreManager::getInstance().reset();
    if (!ProjectSettings::getInstance().trainingAvailable) {
        leaveFor(TITLE_STATE);
        return;
    }
    host().hideLoading();
    checkPetUpgradeRemove();
    // The answer has to be stored before showPet(), which ends by having the host set the restore
    // state.
    viewAs<View>().answer = readXml(answer.responseData);
    showPet();
}

// Training that is switched off leads to a prize instead, an outdated game leaves with an error,
// and other refusals are shown by the call itself.
void RewardTraining::takeRefusal(const ServerComErrorEvent& refusal) {
    if (refusal.errorCode == RefusalCodes::TRAINING_OFF) {
        offerPrizeInstead();
    } else if (refusal.errorCode == ErrorCodes::VERSION_OUT_OF_DATE) {
        leaveWithError(refusal.errorCode, ProjectSettings::getInstance().texts.announcementText_VersionOutOfDate());
    } else {
        viewAs<View>().call.showError(refusal);
    }
}

void RewardTraining::offerPrizeInstead() {
    const auto claimPrize = [this] {
        // The flag is set before leaving. leaveByChoice() reads it too, and then does not send a
        // pet home.
        ProjectSettings::getInstance().sessionPrizesOnly = true;
        leaveFor(REWARD_STATE_PRIZE);
    };
    DialogButton ok = okButton(claimPrize);
    ok.sound = SOUND_SMALL_CLICK;
    viewAs().question = ask(ProjectSettings::getInstance().texts.trainingDeactivatedAtRewardText, {ok}, claimPrize);
}

void RewardTraining::showPet() {
    View& view = viewAs<View>();
    SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    view.show(chooseLayout(), pet.snackEnjoyment());
    if (pet.petLevelChanged()) {
        view.celebrate();
        // Clearing the flag keeps a later showPet(), for example after a feeding, from celebrating
        // the same level twice.
        pet.clearPetLevelChanged();
    }
    host().setRestoreState();
}

// The bars are not updated during a celebration, so their gains wait until the dialog has gone.
void RewardTraining::step(double offset) {
    View& view = viewAs<View>();
    if (view.celebration) {
        view.celebration->update(offset);
    } else {
        view.stats.update();
    }
}

void RewardTraining::openSnacks(std::string_view overlay) {
    // The record cannot wait until the overlay has closed: a game killed meanwhile would offer the feeding again.
    viewAs<View>().feeding = AvailableSnackInformation::getInstance().on(
        AvailableSnackInformation::PET_FED, [this] { host().setRestoreState(); });
    host().showOverlay();
    GameStateManager::getInstance().overlay(overlay);
}

void RewardTraining::resumed(std::string_view) {
    viewAs<View>().feeding.end();
    const auto showChange = [this] {
        host().hideLoading();
        // Buying more snacks while some are left keeps HasSnacks, so nothing is redrawn. The first
        // snacks turn NoSnacks into HasSnacks, and a feeding leads to AteTheSnack, which both
        // redraw the page.
        if (viewAs<View>().layout != chooseLayout()) showPet();
    };
    // A cancelled purchase or feeding may have been carried out.
    AccountSync::getInstance().refresh(
        AccountPart::PETS | AccountPart::SNACKS, AccountUse::Show, viewAs().whileActive(showChange));
}

// Only a pet that was here for training and has not eaten needs to be sent home. In the other
// cases the screen is left at once.
void RewardTraining::leaveByChoice(std::string_view name) {
    const bool isTraining =
        !ProjectSettings::getInstance().sessionPrizesOnly && SelectedPetInformation::getInstance().hasPet();
    if (isTraining && !AvailableSnackInformation::getInstance().fedPetSnack) {
        logOutPet(name);
    } else {
        leaveFor(name);
    }
}

void RewardTraining::logOutPet(std::string_view nextScreen) {
    host().showLoading("Returning your pet home.");
    View& view = viewAs<View>();
    view.setVisible(false);
    // The name is copied into a string because the answer arrives after this method has returned,
    // when the caller's text may be gone.
    const auto leave = [this, name = std::string(nextScreen)] { leaveFor(name); };
    BrackleRequester::makeUseSnackCall(NO_SNACK_ID, view.call.receiver<UseSnackReceiver>({.complete = leave}));
}

// Snacks and gains live in shared objects that outlast this screen, so they are emptied here
// rather than carried into the next visit.
void RewardTraining::released() {
    AvailableSnackInformation::getInstance().clearSnacks();
    SelectedPetInformation::getInstance().clearAttributeGains();
}

XmlNode RewardTraining::restoreXML() const {
    const bool isFed = AvailableSnackInformation::getInstance().fedPetSnack;
    const TrainingRecord record {
        .point = isFed ? TrainingRecord::Point::Snack : TrainingRecord::Point::Training,
        .fedPetSnack = isFed,
        .snackEnjoyment = SelectedPetInformation::getInstance().snackEnjoyment(),
        .answer = viewAs<View>().answer,
    };
    return record.toXml();
}

void RewardTraining::restore(const XmlNode& element) {
    // The device has stored the pet, which may have eaten since the answer. It stores no snacks.
    const TrainingRecord record = TrainingRecord::read(element);
    viewAs<View>().answer = record.answer;
    AvailableSnackInformation& snacks = AvailableSnackInformation::getInstance();
    snacks.populateSnacks(ServerResponseParser::getSnackData(record.answer));
    // Both the snacks and this flag must be in place before showRestored(), because chooseLayout()
    // reads them.
    snacks.fedPetSnack = record.fedPetSnack;

    // This takes the enjoyment from the record, whereas showPet() takes it from the pet.
    const auto showRestored = [this, enjoyment = record.snackEnjoyment] {
        viewAs<View>().show(chooseLayout(), enjoyment);
    };
    // The page appears from the record at once and is shown again when the refresh is done. That
    // second time the gains are not replayed unless the pet has eaten, because the layout already
    // has a value.
    showRestored();
    // The game may have been killed before the answer to a feeding.
    SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    // The growth is noted before refresh() can bring newer values for the pet.
    pet.growthBeforeSnack = pet.growth();
    const auto showChange = [this, showRestored, &pet, &snacks] {
        if (pet.hasEaten()) {
            snacks.recordFeeding();
            showPet();
        } else {
            showRestored();
        }
    };
    // The player may have bought snacks since.
    AccountSync& account = AccountSync::getInstance();
    account.markOutdated(AccountPart::SNACKS);
    account.refresh(AccountPart::PETS | AccountPart::SNACKS, AccountUse::Show, viewAs().whileActive(showChange));
}
