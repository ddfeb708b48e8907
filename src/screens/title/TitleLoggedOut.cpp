/*
 * Stacks the login button and the play button around the middle height of the boxes.
 */
#include "screens/title/TitleLoggedOut.hpp"

#include "screens/title/BoxPair.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double BUTTON_GAP = 10;

} // namespace

TitleLoggedOut::TitleLoggedOut(Title& title) : TitleVariant(TITLE_STATE_LOGGED_OUT, title) {}

void TitleLoggedOut::build(std::string_view) {
    ScreenView& view = makeView<ScreenView>();
    const double middle = middleOf(view.add<BoxPair>(PLAY_SIZE.width).player).y;
    // With a middle at 300, login spans 221 to 295 and play 305 to 379, which leaves the gap of 10
    // centred.
    addLoginButton(PLAY_SIZE, middle - BUTTON_GAP / 2 - PLAY_SIZE.height);
    addPlayButton("titleScreen_play", PLAY_SIZE, middle + BUTTON_GAP / 2);
    addHelpButton();
}
