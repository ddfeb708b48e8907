/*
 * Shows a logo on a white sheet for a fixed time and then leaves for the second splash. The timer
 * starts when the screen has opened, not when it is built. At the end handOver() passes control on
 * and takes this screen out of the manager.
 */
#include "screens/title/LogoState.hpp"

#include "assets/BrackleLibraryProxy.hpp"
#include "drawing/ArtDisplay.hpp"
#include "framework/GameStateManager.hpp"
#include "platform/display/Shape.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"

namespace {

constexpr double HOLD_MILLISECONDS = ProjectSettings::fmLogoDisplayLength() * 1000;

/// The logo and its sheet become one picture, so that nothing shines through the logo while it fades.
std::shared_ptr<Container> makePage() {
    const auto page = std::make_shared<Container>();
    // The sheet goes in first so that it lies under the logo.
    page->add<Shape>().addRectangle({0, 0, PLAY_WIDTH, PLAY_HEIGHT}, Paint::flat(0xFFFFFF));
    const std::shared_ptr<Clip> logo = artLibrary().fenmarchLogo();
    center(*logo);
    page->addChild(logo);
    return page;
}

} // namespace

struct LogoState::View : ScreenView {
    ArtDisplay& page = add<ArtDisplay>(makePage());
};

// Just the fade-in is switched off here; the fade-out keeps its default.
LogoState::LogoState() : FadingScreen(LOGO_STATE, {.in = Fade::None}) {}

void LogoState::build(std::string_view) {
    makeView<View>().page.setName("logo");
}

void LogoState::opened() {
    viewAs().after(HOLD_MILLISECONDS, [this] { leaveFor(LOGO_SECOND_STATE); });
}

void LogoState::handOver(const std::string& name, const std::string& init, bool quick) {
    FadingScreen::handOver(name, init, quick);
    // The removal has to come last, because the base class's hand-over still works on this screen.
    GameStateManager::getInstance().removeState(*this);
}
