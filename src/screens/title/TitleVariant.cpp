/*
 * Builds the buttons and pictures that the variants share and places them in the current view, so
 * a variant must have made its view before it calls these methods. Positions follow from one
 * another, downwards from the title art. A tap either leaves the variant for the map selection or
 * runs an action from opening(), which lays an overlay above the title while the variant stays.
 */
#include "screens/title/TitleVariant.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "framework/GameStateManager.hpp"
#include "platform/display/Shape.hpp"
#include "screens/title/Title.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double HELP_MARGIN = 50;
constexpr double HELP_RIM = 2;
// The doodles fit between the border of the panel and the play button.
constexpr double DOODLE_SIZE = 0.9;
constexpr Point LEFT_DOODLE_TOP_LEFT {34, 166};
constexpr Point RIGHT_DOODLE_TOP_RIGHT {PLAY_WIDTH - 38, 168};
constexpr double GAP_ABOVE_PLAY = 15;
constexpr double GAP_ABOVE_LOGIN = 20;
constexpr double CALLOUT_OVERLAP = 2;

} // namespace

IButton& TitleVariant::addPlayButton(std::string_view id, ButtonSize size, double top) {
    ScreenView& view = viewAs();
    auto& play = view.add<SimpleCustomBitmapButton>(id, size.width, size.height);
    // The button is made first and then adopted, because its action needs the button itself to
    // light it up.
    view.buttons.adopt(play, [this, &play] {
        play.setSelected(true);
        leaveFor(MAP_SELECTION_STATE);
    });
    centerX(play);
    play.setY(top);
    return play;
}

IButton& TitleVariant::addLoginButton(ButtonSize size, double top) {
    ScreenView& view = viewAs();
    IButton& login = view.buttons.add(
        view, "titleScreen_login", size.width, size.height, opening(LOGIN_STATE), {.timing = TapTiming::Queued});
    centerX(login);
    login.setY(top);
    return login;
}

void TitleVariant::addHelpButton() {
    ScreenView& view = viewAs();
    // A white rim sets the button off from the snacks behind it.
    auto& rim = view.add<Shape>();
    IButton& help = view.buttons.add(
        view, "titleScreen_help", artLibrary().buttonHelp(), opening(HELP_STATE), {.timing = TapTiming::Queued});
    help.setPosition(PLAY_WIDTH - HELP_MARGIN - help.width(), PLAY_HEIGHT - HELP_MARGIN - help.height());
    // The rim is added before the button, to lie behind it, but drawn only now that the button's
    // size is known. A button 60 wide gets an ellipse of 64, moved 2 to the left and up.
    rim.addEllipse({0, 0, help.width() + 2 * HELP_RIM, help.height() + 2 * HELP_RIM}, Paint::flat(0xFFFFFF));
    rim.setPosition(help.x() - HELP_RIM, help.y() - HELP_RIM);
}

TitleVariant::Welcome TitleVariant::addWelcome(std::shared_ptr<Clip> calloutArt) {
    constexpr ButtonSize LARGE_PLAY_SIZE {225, 95};
    constexpr ButtonSize SMALL_LOGIN_SIZE {135, 55};

    addDoodles();
    // Added before the buttons, so that the login button lies above it where they overlap, but
    // positioned last, because its place depends on that button.
    auto& callout = viewAs().add<ArtDisplay>(std::move(calloutArt));
    const IButton& play =
        addPlayButton("titleScreen_playFirstTime", LARGE_PLAY_SIZE, _title.titleGraphicBottom() + GAP_ABOVE_PLAY);
    // With title art that ends at 100, play spans 115 to 210, login 230 to 285, and the callout
    // starts at 283.
    IButton& login = addLoginButton(SMALL_LOGIN_SIZE, bottomOf(play) + GAP_ABOVE_LOGIN);
    centerX(callout);
    callout.setY(bottomOf(login) - CALLOUT_OVERLAP);
    return {login, callout};
}

void TitleVariant::addDoodles() {
    BrackleLibraryProxy& library = artLibrary();
    auto& left = viewAs().add<ArtDisplay>(library.titleDoodle_Left(), DOODLE_SIZE);
    left.setPosition(LEFT_DOODLE_TOP_LEFT.x, LEFT_DOODLE_TOP_LEFT.y);
    auto& right = viewAs().add<ArtDisplay>(library.titleDoodle_Right(), DOODLE_SIZE);
    // Placed by its right edge, so the width is subtracted: a doodle 100 wide starts 138 before
    // the right end of the play area.
    right.setPosition(RIGHT_DOODLE_TOP_RIGHT.x - right.width(), RIGHT_DOODLE_TOP_RIGHT.y);
}

ButtonGroup::Action TitleVariant::opening(std::string_view overlay, std::string_view init) {
    // The action runs at a later tap, when the views passed in may no longer be valid, so it keeps
    // its own strings.
    return [overlay = std::string(overlay), init = std::string(init)] {
        GameStateManager::getInstance().overlay(overlay, init);
    };
}
