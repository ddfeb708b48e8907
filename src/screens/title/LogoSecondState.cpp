/*
 * Holds a logo for a fixed time while stored data are restored and the startup calls run, then
 * leaves for the title. The hold and the calls may end in either order, and whichever ends second
 * leaves the screen. The flag areCallsComplete and the visibility of the loading display record
 * which came first. Meanwhile step() fades the display in and keeps its caption in line with the
 * calls.
 */
#include "screens/title/LogoSecondState.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "drawing/cache/BitmapCacheManager.hpp"
#include "drawing/cache/BrackleRecacher.hpp"
#include "framework/GameStateManager.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/sequences/StartupServerCalls.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "widgets/panels/LoadingDisplay.hpp"
#include "widgets/panels/MenuBackgroundDisplay.hpp"

#include <algorithm>

namespace {

constexpr double SECOND_LOGO_MILLISECONDS = ProjectSettings::fmLogoDisplayLength() * 1000;
constexpr Point LOGO_MIDDLE {SCREEN_CENTER.x, SCREEN_CENTER.y - 20};
constexpr double LOADING_SIZE = 0.75;
constexpr double LOADING_BOTTOM = PLAY_HEIGHT - 5;

// The recacher is registered with the drawing scale of this moment. handOver() has the scale
// checked again before the next screen takes over.
void registerRecacher() {
    const auto recacher = std::make_shared<BrackleRecacher>(
        [](std::string_view school) { return artLibrary().getTowerIcon(school); },
        [] { return SelectedPetInformation::getInstance().petArtClips(); });
    recacher->cacheTowerIcons();
    BitmapCacheManager::getInstance().registerScale(drawingScale(), recacher);
}

} // namespace

struct LogoSecondState::View : ScreenView {
    View() {
        logo.setName("companionLogo");
        center(logo, LOGO_MIDDLE);
        loading.setName("loading");
        loading.setTextColor(0xFFFFFF);
        loading.setAlpha(0);
        // The visibility is also the sign that the hold has ended, which callsCompleted() and
        // step() rely on.
        loading.setVisible(false);
        setCaption("Connecting to server...");
    }

    // Another text can change the size of the display, so it is centred and set on its bottom line
    // again.
    void setCaption(std::string_view caption) {
        loading.setText(caption);
        centerX(loading);
        loading.setY(LOADING_BOTTOM - loading.height());
    }

    Veil& background = add<Veil>(1);
    ArtDisplay& logo = add<ArtDisplay>(artLibrary().companionLogo());
    /// It shows only when the calls take longer than the logo is held.
    LoadingDisplay& loading = add<LoadingDisplay>(LOADING_SIZE);
    StartupServerCalls calls;
    bool areCallsComplete = false;
};

LogoSecondState::LogoSecondState() : FadingScreen(LOGO_SECOND_STATE, {.in = Fade::Black, .out = Fade::Black}) {}

void LogoSecondState::build(std::string_view) {
    makeView<View>();
}

void LogoSecondState::opened() {
    View& view = viewAs<View>();
    view.after(SECOND_LOGO_MILLISECONDS, [this] { holdEnded(); });

    LoginInformation::getInstance().restoreLoggedOutData();
    MapScoreInformation::getInstance().restoreLoggedOutMapScores();
    registerRecacher();
    MenuBackgroundDisplay::drawAhead(MenuBackgroundDisplay::WIDE);
    // The listener comes before makeCalls(), so that a completion raised during that call is heard
    // too.
    view.listenings.on(view.calls, EventType::COMPLETE, [this] { callsCompleted(); });
    view.calls.makeCalls();
}

void LogoSecondState::holdEnded() {
    View& view = viewAs<View>();
    if (view.areCallsComplete) {
        leaveFor(TITLE_STATE);
    } else {
        view.loading.setVisible(true);
    }
}

void LogoSecondState::callsCompleted() {
    View& view = viewAs<View>();
    view.areCallsComplete = true;
    // While the display is hidden the hold still runs, and holdEnded() will leave later.
    if (!view.loading.visible()) return;
    if (ProjectSettings::getInstance().hasWebServerConnection) view.setCaption("Connected!");
    leaveFor(TITLE_STATE);
}

void LogoSecondState::step(double) {
    View& view = viewAs<View>();
    // Stopping once the screen is leaving keeps "Connected!" from being replaced by the text of
    // the calls.
    if (!view.loading.visible() || isLeaving()) return;
    const double alpha = view.loading.alpha();
    // Each frame adds a quarter of what is missing and 0.01: from 0 the alpha goes to 0.26 and
    // then to 0.455. The 0.01 lets it reach 1, which a quarter of the rest alone would only
    // approach.
    view.loading.setAlpha(std::min(alpha + (1 - alpha) * 0.25 + 0.01, 1.));
    view.loading.update();
    if (view.loading.text() != view.calls.loadingText()) view.setCaption(view.calls.loadingText());
}

void LogoSecondState::handOver(const std::string& name, const std::string& init, bool quick) {
    GameStateManager& manager = GameStateManager::getInstance();
    BitmapCacheManager::getInstance().checkScale(drawingScale());
    // An unfinished reward is restored only for a player who is logged in. The given name is then
    // ignored.
    if (manager.hasRestoreForState(REWARD_STATE) && LoginInformation::getInstance().loggedIn()) {
        manager.restoreState(REWARD_STATE);
    } else {
        FadingScreen::handOver(name, init, quick);
    }
    // The screen unregisters itself last, because the hand-over above still runs on it.
    manager.removeState(*this);
}
