/*
 * Builds an overlay from the panel's area: a title on its upper edge, a grid of six pictures, and
 * a button near its lower edge. A tap on the button hands the registration address to the web page
 * helper, along with the step that leaves this overlay.
 */
#include "screens/help/HelpLogin.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "screens/common/WebPage.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr int BENEFIT_COUNT = 6;
constexpr int COLUMNS = 3;
constexpr double COLUMN_GAP = 15;
constexpr double ROW_GAP = 10;
constexpr double GRID_TOP = 40; // Below the top of the panel.
constexpr double SIGN_UP_WIDTH = 160;
constexpr double SIGN_UP_HEIGHT = 60;
constexpr double SIGN_UP_MARGIN = 10;

void addBenefits(Container& parent, double top) {
    auto& grid = parent.add<Container>();
    for (int index = 0; index < BENEFIT_COUNT; ++index) {
        // Picture numbers start at 1, while the index starts at 0.
        auto& picture = grid.add<ArtDisplay>(artLibrary().getHelpLoginFrame(index + 1));
        const int column = index % COLUMNS;
        const int row = index / COLUMNS;
        // Index 4 lands in column 1 of row 1. Each place is worked out from the picture's own
        // size, so the grid is even only if all the pictures are equally large.
        picture.setPosition(column * (picture.width() + COLUMN_GAP), row * (picture.height() + ROW_GAP));
    }
    grid.setY(top);
    // The grid's width is known only once it is filled.
    centerX(grid);
}

} // namespace

HelpLogin::HelpLogin() : OverlayScreen(HELP_LOGIN_STATE) {}

void HelpLogin::build(std::string_view) {
    auto& view = makeView<ScreenView>();
    const Rect panel = panelArea();

    auto& title = view.add<ArtDisplay>(artLibrary().title_LoginBenefits());
    // The title's middle lies on the panel's upper edge, so half of it stands out above.
    center(title, {SCREEN_CENTER.x, panel.y});
    addBenefits(view, panel.y + GRID_TOP);

    IButton& button = view.buttons.add(view, "helpLogin_signUp", SIGN_UP_WIDTH, SIGN_UP_HEIGHT, [this] { signUp(); });
    button.setY(panel.bottom() - SIGN_UP_MARGIN - SIGN_UP_HEIGHT);
    centerX(button);
}

void HelpLogin::signUp() {
    const std::string& address = ProjectSettings::getInstance().registrationURL;
    openWebPage(viewAs(), address, [this] { leaveFor(PREVIOUS_SCREEN); });
}
