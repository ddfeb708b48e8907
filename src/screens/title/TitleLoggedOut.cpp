#include "screens/title/TitleLoggedOut.hpp"

#include "screens/title/BoxPair.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double BUTTON_GAP = 10;
constexpr double DOUBLE_TAP_MILLISECONDS = 300;

} // namespace

TitleLoggedOut::TitleLoggedOut(Title& title) : TitleVariant(TITLE_STATE_LOGGED_OUT, title) {}

void TitleLoggedOut::build(std::string_view) {
    ScreenView& view = makeView<ScreenView>();
    const double middle = middleOf(view.add<BoxPair>(PLAY_SIZE.width).player).y;
    addLoginButton(PLAY_SIZE, middle - BUTTON_GAP / 2 - PLAY_SIZE.height);
    addPlayButton("titleScreen_play", PLAY_SIZE, middle + BUTTON_GAP / 2);
    addHelpButton();

    // The play button appears where the logout button was. The second half of a double tap must not reach it.
    Veil& guard = view.add<Veil>(0);
    view.after(DOUBLE_TAP_MILLISECONDS, [&guard] { guard.removeFromParent(); });
}
