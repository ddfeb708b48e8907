#include "screens/rewards/Reward.hpp"

#include "framework/GameStateManager.hpp"
#include "platform/device/Device.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/rewards/RewardCheckConnection.hpp"
#include "screens/rewards/RewardLogin.hpp"
#include "screens/rewards/RewardPrize.hpp"
#include "screens/rewards/RewardRecord.hpp"
#include "screens/rewards/RewardRules.hpp"
#include "screens/rewards/training/RewardTraining.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/panels/LoadingPanel.hpp"
#include "widgets/panels/MenuBackgroundDisplay.hpp"
#include "world/MapLibrary.hpp"

struct Reward::View : ScreenView {
    View() {
        veil.setVisible(false);
        loading.setName("loading");
        loading.setVisible(false);
    }

    MenuBackgroundDisplay& background = add<MenuBackgroundDisplay>();
    Container& subScreens = add<Container>();
    /// It dims the screen while the player waits, and turns black on the way out.
    Veil& veil = add<Veil>();
    LoadingPanel& loading = add<LoadingPanel>();
    Fader fader;
    bool isPaid = false;
};

Reward::Reward() : HostScreen(REWARD_STATE, {.in = Fade::None}) {}

void Reward::build(std::string_view init) {
    Container& layer = makeView<View>().subScreens;
    addSubScreen<RewardCheckConnection>(layer, *this);
    addSubScreen<RewardLogin>(layer, *this);
    addSubScreen<RewardPrize>(layer, *this);
    addSubScreen<RewardTraining>(layer, *this);
    if (init != RewardSubState::FROM_RECORD) activateByTable();
}

void Reward::activateByTable() {
    const ProjectSettings& settings = ProjectSettings::getInstance();
    const std::string_view choice = findInternalState({
        .isOnline = settings.hasWebServerConnection,
        .isLoggedIn = LoginInformation::getInstance().loggedIn(),
        .isPrizesOnly = settings.sessionPrizesOnly,
        .arePrizesAvailable = settings.prizeRedemptionAvailable,
    });
    if (hasSubScreen(choice)) {
        activate(choice);
    } else {
        leaveFor(choice);
    }
}

void Reward::subScreenLeft(const GameStateEvent& handOver) {
    if (handOver.nextState == REWARD_STATE) {
        activateByTable();
    } else {
        HostScreen::subScreenLeft(handOver);
    }
}

void Reward::step(double offset) {
    LoadingPanel& loading = viewAs<View>().loading;
    if (loading.visible()) loading.update();
    HostScreen::step(offset);
}

void Reward::showLoading(std::string_view caption) {
    showOverlay();
    LoadingPanel& loading = viewAs<View>().loading;
    loading.setText(caption);
    loading.setVisible(true);
}

void Reward::showOverlay() {
    viewAs<View>().veil.setVisible(true);
}

void Reward::hideLoading() {
    View& view = viewAs<View>();
    view.veil.setVisible(false);
    view.loading.setVisible(false);
}

void Reward::markPaid() {
    viewAs<View>().isPaid = true;
}

void Reward::setRestoreState() {
    // A restored payout shows the pet as the device has stored it, so that must not be older than the record.
    Device::current().records().flushAll();
    GameStateManager::getInstance().storeState(*this);
}

XmlNode Reward::restoreXML() const {
    const XmlNode payout = activeSubScreen() ? activeSubScreen()->restoreXML() : XmlNode();
    if (!payout) return {};
    return RewardRecord {ProjectSettings::getInstance().sessionPrizesOnly, payout}.toXml();
}

void Reward::restore(const XmlNode& element) {
    display(RewardSubState::FROM_RECORD);
    const RewardRecord record = RewardRecord::read(element);
    if (!record.canBeRestored(LoginInformation::getInstance().clientSessionId())) {
        leaveNowFor(TITLE_STATE);
        return;
    }
    ProjectSettings::getInstance().sessionPrizesOnly = record.sessionPrizesOnly;
    markPaid();
    activate(record.payoutName(), RewardSubState::FROM_RECORD);
    activeSubScreen()->restore(record.payout);
}

void Reward::leaving() {
    dismissSubScreen();
}

void Reward::beginWayOut() {
    View& view = viewAs<View>();
    if (!view.veil.visible()) view.veil.setAlpha(0);
    view.veil.setVisible(true);
    view.fader = Fader(view.veil.alpha() * GAME_MODE_FADE_TARGET);
}

bool Reward::stepWayOut(double offset) {
    View& view = viewAs<View>();
    view.veil.setAlpha(view.fader.fadeIn(offset));
    return view.fader.isIn();
}

void Reward::released() {
    // An overlay may have led away from here without a hand-over.
    GameStateManager::getInstance().clearStoredState(REWARD_STATE);
    if (nextState() != ERROR_STATE) {
        MapLibrary::getInstance().lastPlayedMapComplete = false;
        return;
    }
    // The error screen may offer a second try. That must report the same game, and only one that was not paid for.
    ErrorTracker& error = ErrorTracker::getInstance();
    const bool isPaid = viewAs<View>().isPaid;
    // By its code alone, a failure in transport would log the player out and cost the reward.
    if (!isPaid && !ErrorCodes::isTransportError(error.errorCode())) return;
    error.overrideErrorHandling = true;
    error.forceToTitleScreen = isPaid;
    error.logUserOut = false;
}

void Reward::handOver(const std::string& name, const std::string& init, bool quick) {
    if (name != ERROR_STATE) LoginInformation::getInstance().playForCodesGameId.clear();
    HostScreen::handOver(name, init, quick);
}
