#include "screens/rewards/RewardLogin.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/account/LoginFieldsMobile.hpp"
#include "screens/account/LoginFlow.hpp"
#include "screens/rewards/Reward.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"
#include "world/MapLibrary.hpp"

namespace {

constexpr double SCORE_TOP = 66;
constexpr double REQUEST_TOP = 106;
constexpr Rect ERROR_AREA {RewardView::TEXT_LEFT, 156, RewardView::TEXT_WIDTH, 42};
constexpr TextStyle ERROR_STYLE {.size = 16, .bold = true, .rgb = ERROR_TEXT_RGB};
/// Where the form begins while no error is shown above it.
constexpr double FORM_TOP = 172;
constexpr double GAP = 6;
constexpr double LOGIN_WIDTH = 167;
constexpr double LOGIN_HEIGHT = 57;
constexpr double SIGN_UP_WIDTH = 180;
constexpr double SIGN_UP_HEIGHT = 30;
constexpr TextStyle LEAD_STYLE {.size = 16};

/// Whoever logs in here gets the prize for the last map, so the win is theirs too.
void takeOverWin() {
    const MapLibrary& maps = MapLibrary::getInstance();
    if (maps.lastPlayedMapComplete) LoginInformation::getInstance().addMapCompleted(maps.lastPlayedMap);
}

} // namespace

struct RewardLogin::View : RewardView {
    View(RewardLogin& screen, LoginFlow::Username username)
        : RewardView(screen), flow(fields, username, callbacksOf(screen), "Logging In...") {
        addHeader(artLibrary().headerRewardLogin());
        addScoreLine(currentScoreLine(), SCORE_TOP);
        addMessage(ProjectSettings::getInstance().texts.message_rewardLogin, REQUEST_TOP);
        error.setName("loginMessage");

        form.setY(FORM_TOP);
        centerX(fields);
        IButton& login = buttons.add(form, "reward_login", LOGIN_WIDTH, LOGIN_HEIGHT, [this] { flow.submit(); });
        centerX(login);
        login.setY(bottomOf(fields) + GAP);
        if (username == LoginFlow::Username::Free) addSignUpRow(bottomOf(login) + GAP);
    }

    static LoginCallbacks callbacksOf(RewardLogin& screen) {
        return {
            .showWaiting = [&screen](std::string_view caption) { screen.showWaiting(caption); },
            .showForm = [&screen](const std::string& text) { screen.showForm(text); },
            .loggedIn =
                [&screen] {
                    takeOverWin();
                    screen.leaveFor(REWARD_STATE_PRIZE);
                },
            .unreachable = [&screen] { screen.showForm(ErrorCodes::SERVER_CONNECTION_MESSAGE); },
            .failed = [&screen](const ServiceError& failure) { screen.leaveWithError(failure.code, failure.message); },
        };
    }

    void addSignUpRow(double top) {
        Container& row = form.add<Container>();
        TextField& lead = addLabel(row, ProjectSettings::getInstance().texts.signUpLead, LEAD_STYLE);
        centerY(lead, SIGN_UP_HEIGHT / 2);
        IButton& signUp =
            buttons.add(row, "reward_registration", SIGN_UP_WIDTH, SIGN_UP_HEIGHT, [this] { flow.signUp(); });
        signUp.setX(rightOf(lead) + GAP);
        centerX(row);
        row.setY(top);
    }

    /// The error is markup. An empty one gives its room back to the form.
    void showError(std::string_view markup) {
        fitMarkupInto(error, markup, ERROR_AREA);
        form.setY(markup.empty() ? FORM_TOP : ERROR_AREA.bottom());
    }

    TextField& error = addParagraph(*this, "", ERROR_STYLE, ERROR_AREA.width);
    /// Holds the fields and the buttons below them, which move down together.
    Container& form = add<Container>();
    ILoginFields& fields = form.add<LoginFieldsMobile>();
    LoginFlow flow;
};

RewardLogin::RewardLogin(Reward& host) : RewardSubState(REWARD_STATE_LOGIN, host) {}

void RewardLogin::build(std::string_view) {
    // Items that were used while logged out are charged at the login, and must be charged to their owner.
    const bool owesItems = LoginInformation::getInstance().hasConsumedInventoryItems();
    makeView<View>(*this, owesItems ? LoginFlow::Username::Locked : LoginFlow::Username::Free);
}

void RewardLogin::opened() {
    viewAs<View>().flow.takeKeyboard();
}

void RewardLogin::step(double offset) {
    viewAs<View>().flow.update(offset);
}

void RewardLogin::leaving() {
    viewAs<View>().flow.stop();
}

void RewardLogin::showWaiting(std::string_view caption) {
    viewAs<View>().showError("");
    host().showLoading(caption);
}

void RewardLogin::showForm(std::string_view error) {
    host().hideLoading();
    View& view = viewAs<View>();
    view.showError(error);
    if (!error.empty()) view.fields.focusErrorField();
}
