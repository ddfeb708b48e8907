/*
 * Takes the shared welcome pieces and puts one more button on the callout, which opens the help
 * about logging in.
 */
#include "screens/title/TitleLoggedOutFirstTime.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "settings/ScreenNames.hpp"

namespace {

/// The place that the callout's art keeps free for the button.
constexpr Point LOGIN_HELP_ON_CALLOUT {198, 43};

} // namespace

TitleLoggedOutFirstTime::TitleLoggedOutFirstTime(Title& title)
    : TitleVariant(TITLE_STATE_LOGGED_OUT_FIRST_TIME, title) {}

void TitleLoggedOutFirstTime::build(std::string_view) {
    BrackleLibraryProxy& library = artLibrary();
    ScreenView& view = makeView<ScreenView>();
    const DisplayObject& callout = addWelcome(library.titleLoginCallout()).callout;
    addHelpButton();

    IButton& loginHelp = view.buttons.add(
        view, "titleScreen_loginHelp", library.titleLoginHelpButton(), opening(HELP_LOGIN_STATE),
        {.hoverSound = NO_SOUND});
    // The place is relative to the callout's corner, so addWelcome() must have positioned the
    // callout before. A callout at 100, 300 puts the button at 298, 343.
    loginHelp.setPosition(callout.x() + LOGIN_HELP_ON_CALLOUT.x, callout.y() + LOGIN_HELP_ON_CALLOUT.y);
}
