#include "screens/title/TitleLoggedOut.hpp"

#include "screens/title/BoxPair.hpp"
#include "screens/title/Title.hpp"
#include "settings/ScreenNames.hpp"

namespace {

constexpr double BUTTON_GAP = 10;

} // namespace

TitleLoggedOut::TitleLoggedOut(Title& title) : TitleVariant(TITLE_STATE_LOGGED_OUT, title) {}

void TitleLoggedOut::build(std::string_view) {
    makeView<ScreenView>().add<BoxPair>(PLAY_SIZE.width);
    const IButton& play = addPlayButton("titleScreen_play", PLAY_SIZE, title().titleGraphicBottom() + PLAY_SIZE.height);
    addLoginButton(PLAY_SIZE, play.y() - BUTTON_GAP - PLAY_SIZE.height);
    addHelpButton();
}
