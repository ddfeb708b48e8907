#include "screens/account/ErrorState.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "player/session/LoginInformation.hpp"
#include "screens/account/ErrorRules.hpp"
#include "settings/ErrorTracker.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/FittedText.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double MARGIN = 10;
constexpr double SIDE_MARGIN = 26;
constexpr double BUTTON_WIDTH = 201;
constexpr double BUTTON_HEIGHT = 57;
constexpr double DOODLES_SIZE = 0.75;
constexpr double DOODLES_GAP = 5;
constexpr TextStyle ERROR_STYLE {.size = 16};

} // namespace

struct ErrorState::View : ScreenView {
    View(ErrorState& screen, std::string retryScreen)
        : panel(screen.panelArea()),
          menu(addButton("error_menu", panel.x + SIDE_MARGIN, [&screen] { screen.leaveFor(TITLE_STATE); })),
          checkAgain(addButton("error_checkAgain", panel.right() - SIDE_MARGIN - BUTTON_WIDTH, [&screen, retryScreen] {
              screen.leaveFor(retryScreen);
          })) {
        auto& doodles = add<ArtDisplay>(artLibrary().errorDoodles(), DOODLES_SIZE);
        centerX(doodles);
        doodles.setY(menu.y() - DOODLES_GAP - doodles.height());
        addMessage(panel.y + MARGIN, doodles.y());
    }

    IButton& addButton(std::string_view id, double x, ButtonGroup::Action action) {
        IButton& button = buttons.add(*this, id, BUTTON_WIDTH, BUTTON_HEIGHT, std::move(action));
        button.setPosition(x, panel.bottom() - MARGIN - BUTTON_HEIGHT);
        return button;
    }

    void addMessage(double top, double bottom) {
        const double width = panel.width - 2 * SIDE_MARGIN;
        TextField& message = addParagraph(*this, ErrorTracker::getInstance().errorMessage(), ERROR_STYLE, width);
        message.setName("errorMessage");
        fitInto(message, {panel.x + SIDE_MARGIN, top, width, bottom - top});
    }

    const Rect panel;
    IButton& menu;
    IButton& checkAgain;
};

ErrorState::ErrorState() : OverlayScreen(ERROR_STATE, {.width = 480, .height = 320, .hasCloseButton = false}) {}

void ErrorState::build(std::string_view init) {
    makeView<View>(*this, std::string(init.empty() ? PREVIOUS_SCREEN : init));
}

void ErrorState::opened() {
    ErrorTracker& error = ErrorTracker::getInstance();
    const ErrorVerdict verdict = judgeError(error);
    if (error.overrideErrorHandling) error.clearOverride();
    if (verdict.logsOut) LoginInformation::getInstance().logOut();
    if (verdict.offersRetry) return;

    View& view = viewAs<View>();
    view.checkAgain.setVisible(false);
    centerX(view.menu);
}
