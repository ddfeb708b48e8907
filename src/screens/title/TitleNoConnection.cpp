/*
 * Shows the welcome pieces with the login switched off, and a button that checks the connection.
 * While checkConnection() is at work a cover lies over the screen; afterwards either goOnline()
 * hands the choice of the next variant back to the title, or the cover is hidden and the player
 * can try again.
 */
#include "screens/title/TitleNoConnection.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "screens/common/WaitingCover.hpp"
#include "screens/title/ConnectionCheck.hpp"
#include "screens/title/Title.hpp"
#include "service/ServiceCall.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double CHECK_WIDTH = 180;
constexpr double CHECK_HEIGHT = 36;
constexpr double GAP_BELOW_CHECK = 10;

} // namespace

struct TitleNoConnection::View : ScreenView {
    WaitingCover* cover = nullptr;
    ServiceCall call;
};

TitleNoConnection::TitleNoConnection(Title& title) : TitleVariant(TITLE_STATE_NO_CONNECTION, title) {}

void TitleNoConnection::build(std::string_view) {
    View& view = makeView<View>();
    const Welcome welcome = addWelcome(artLibrary().titleNoConnectionCallout());
    // The button stays in the layout, because the callout hangs from it.
    welcome.login.setActive(false);
    addHelpButton();

    IButton& check = view.buttons.add(
        view, "titleScreen_checkConnection", CHECK_WIDTH, CHECK_HEIGHT, [this] { lookForConnection(); }, SILENT_BUTTON);
    centerX(check);
    // Measured upwards from the callout's lower edge: if that is at 500, the button spans 454 to
    // 490.
    check.setY(bottomOf(welcome.callout) - GAP_BELOW_CHECK - CHECK_HEIGHT);

    // Added last, so that it lies above the buttons. step() uses the pointer unchecked and relies
    // on it being set here.
    view.cover = &view.add<WaitingCover>("Checking Connection...");
    view.cover->setVisible(false);
}

void TitleNoConnection::step(double) {
    viewAs<View>().cover->update();
}

void TitleNoConnection::lookForConnection() {
    View& view = viewAs<View>();
    view.cover->setVisible(true);
    checkConnection(
        view, view.call, [this] { goOnline(); }, [&view] { view.cover->setVisible(false); });
}

void TitleNoConnection::goOnline() {
    title().checkAnnouncementDisplay();
    leaveNowFor(Title::FIND_NEXT_STATE, {}, true);
}
