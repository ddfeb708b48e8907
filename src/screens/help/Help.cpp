/*
 * Shows a window with a row of tabs above a frame, and inside the frame the page of the chosen
 * tab. A constant table describes the tabs, and the view turns each entry into a button, a picture
 * for the chosen state and a place for the page. Choosing a tab builds its page if need be and
 * then only switches visibility. Each step of the screen goes to the view, which passes it to the
 * buttons and to the visible page.
 */
#include "screens/help/Help.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "screens/help/TowerHelp.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "widgets/panels/DialogueBacking.hpp"

#include <algorithm>
#include <memory>
#include <vector>

namespace {

using Library = BrackleLibraryProxy;

constexpr Point WINDOW {33, 24};
constexpr double TAB_HEIGHT = 44;
constexpr double TAB_GAP = 3;
constexpr int FRAME_WIDTH = 574;
constexpr int FRAME_HEIGHT = 388;
// In the window's units: 574 / 2 = 287 across, and 44 + 388 / 2 = 238 down, since the frame begins
// below the tabs.
constexpr Point FRAME_MIDDLE {FRAME_WIDTH / 2., TAB_HEIGHT + FRAME_HEIGHT / 2.};
constexpr Point CLOSE_INSET {7, 7};
constexpr double CLOSE_HIT_MARGIN = 8;

std::shared_ptr<Clip> clipOf(ArtGetter art) {
    return (Library::getInstance().*art)();
}

// The picture is a template argument, so that each page maker is a plain function without captures
// and fits the pointer in TabKind.
template <ArtGetter picture> std::shared_ptr<AbstractHelpSection> makePicturePage() {
    const auto page = std::make_shared<AbstractHelpSection>();
    page->add<ArtDisplay>(clipOf(picture));
    return page;
}

std::shared_ptr<AbstractHelpSection> makeGuide() {
    return std::make_shared<TowerHelp>();
}

struct TabKind {
    std::string_view name;
    ArtGetter button;
    ArtGetter selected;
    std::shared_ptr<AbstractHelpSection> (*makePage)();
};

// The tabs stand from left to right in this order. The view keeps references to these entries,
// which works because the table lasts as long as the program.
constexpr TabKind TABS[] {
    {HELP_GAME_PLAY, &Library::tab_GamePlay, &Library::tab_GamePlaySelected,
     makePicturePage<&Library::helpScreen_GamePlay>},
    {HELP_TOWERS, &Library::tab_Towers, &Library::tab_TowersSelected, makeGuide},
    {HELP_TIPS, &Library::tab_Tips, &Library::tab_TipsSelected, makePicturePage<&Library::helpScreen_Tips>},
    {HELP_POWER_UPS, &Library::tab_PowerUps, &Library::tab_PowerUpsSelected,
     makePicturePage<&Library::helpScreen_PowerUps>},
};

} // namespace

class Help::View : public ScreenView {
public:
    View(Help& screen, std::string_view firstTab);

    void update(double offset);

private:
    // The page is held here as well as by the window, so a hidden page keeps its state, such as
    // the school chosen in the guide.
    struct Tab {
        const TabKind& kind;
        IButton& button;
        DisplayObject& selected;
        /// It is null until the tab is first chosen.
        std::shared_ptr<AbstractHelpSection> page;
    };

    void addFrame();
    void addTabs();
    void selectHelpSection(std::string_view name);

    // Members are initialised in the order of their declaration, so the veil is added before the
    // window.
    Veil& _veil = add<Veil>();
    Container& _window = add<Container>();
    /// Unlike the view's own group, this one takes taps while the overlay fades in.
    ButtonGroup _controls;
    std::vector<Tab> _tabs;
};

// The tabs must exist before one is selected, since selectHelpSection() only walks through those
// already added.
Help::View::View(Help& screen, std::string_view firstTab) {
    _window.setPosition(WINDOW.x, WINDOW.y);
    addFrame();
    addTabs();

    const auto leave = [&screen] { screen.leaveFor(PREVIOUS_SCREEN); };
    IButton& close = _controls.add(_window, "close", Library::getInstance().buttonCancel(), leave, SILENT_BUTTON);
    close.setPosition(FRAME_WIDTH - close.width() - CLOSE_INSET.x, CLOSE_INSET.y);
    close.expandHitArea(CLOSE_HIT_MARGIN, CLOSE_HIT_MARGIN);

    // An unknown name would match no tab and leave the frame without a page, so it is replaced by
    // the first tab's name.
    const bool isKnown = std::ranges::find(TABS, firstTab, &TabKind::name) != std::end(TABS);
    selectHelpSection(isKnown ? firstTab : HELP_GAME_PLAY);
    addLabel(*this, ProjectSettings::BUILD_NUMBER, {.size = 13, .bold = true, .rgb = 0xDDDDDD});
}

void Help::View::addFrame() {
    _window.add<ArtDisplay>(Library::getInstance().helpScreen_ButtonBacking());
    auto& frame = _window.add<DialogueBacking>(FRAME_WIDTH, FRAME_HEIGHT);
    frame.setY(TAB_HEIGHT);
    frame.displayOpen();
}

// The button and the picture for the chosen state share one place, as only one of them is visible
// at a time. Each tab begins 3 units after the button before it: with buttons 100 wide, at 0, 103
// and 206.
void Help::View::addTabs() {
    double x = 0;
    for (const TabKind& kind : TABS) {
        const auto select = [this, &kind] { selectHelpSection(kind.name); };
        IButton& button = _controls.add(_window, kind.name, clipOf(kind.button), select, SILENT_BUTTON);
        auto& selected = _window.add<ArtDisplay>(clipOf(kind.selected));
        button.setX(x);
        selected.setX(x);
        _tabs.push_back({kind, button, selected, nullptr});
        x = rightOf(button) + TAB_GAP;
    }
}

// Goes through all the tabs, so that the previous choice is undone in the same pass. A name that
// no tab has would hide every page.
void Help::View::selectHelpSection(std::string_view name) {
    for (Tab& tab : _tabs) {
        const bool isChosen = tab.kind.name == name;
        tab.button.setVisible(!isChosen);
        tab.selected.setVisible(isChosen);
        // Only the first choice builds the page. Later ones find it here and just show it again.
        if (isChosen && !tab.page) {
            tab.page = tab.kind.makePage();
            tab.page->setName(std::string(name) + "Page");
            center(*tab.page, FRAME_MIDDLE);
            _window.addChild(tab.page);
        }
        if (tab.page) tab.page->setVisible(isChosen);
    }
}

// Pages take no offset: the visible one moves on by one frame per call, and hidden ones stand
// still.
void Help::View::update(double offset) {
    _controls.update(offset);
    for (const Tab& tab : _tabs) {
        if (tab.page && tab.page->visible()) tab.page->update();
    }
}

Help::Help() : FadingScreen(HELP_STATE, {.isOverlay = true}) {}

void Help::build(std::string_view init) {
    makeView<View>(*this, init);
}

void Help::step(double offset) {
    viewAs<View>().update(offset);
}
