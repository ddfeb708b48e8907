/*
 * Holds what the snack screens share: the panel's traits, the row's updates and swipes, and the
 * parts of the view. Each step and each swipe reaches the row only while the screen takes input
 * and is not loading, so the cards stand still during a service call.
 */
#include "screens/snacks/SnackOverlay.hpp"

#include "player/pets/SelectedPetInformation.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ProjectSettings.hpp"
#include "widgets/Layout.hpp"

#include <utility>

namespace {

constexpr double NO_SNACKS_WIDTH = 520;
constexpr Point NO_SNACKS_MIDDLE {SCREEN_CENTER.x, 165};
constexpr Point BOTTOM_BUTTON_MIDDLE {SCREEN_CENTER.x, 410};

} // namespace

SnackOverlay::SnackOverlay(std::string_view name, int accountParts, AccountUse use)
    : OverlayScreen(
        name,
        {
            .width = 600,
            .height = 420,
            .reopensAfterError = true,
            .accountParts = accountParts,
            .accountUse = use,
        }) {}

void SnackOverlay::leaveForErrorScreen() {
    // The feeding has failed, so its snack must not stay noted as the last one used.
    SelectedPetInformation::getInstance().lastSnackUsed.reset();
    OverlayScreen::leaveForErrorScreen();
}

void SnackOverlay::step(double offset) {
    SnackRow* row = viewAs<CardsView>().row;
    // A view that offers the shop has no row, so the pointer is tested first.
    if (row && showsCards()) row->update(offset);
}

void SnackOverlay::CardsView::addRow(
    SnackOverlay& screen, std::vector<SnackData> snacks, const SnackRow::MakeCard& makeCard) {
    row = &add<SnackRow>(buttons, std::move(snacks), makeCard);
    // The listener is on the screen and not on the row, so a swipe may start beside the cards.
    listenings.on(screen, EventType::SWIPE, [this, &screen](SwipeEvent& swipe) {
        if (screen.showsCards()) row->handleSwipe(swipe);
    });
}

void SnackOverlay::CardsView::addNoSnacksText() {
    const std::string_view text = ProjectSettings::getInstance().texts.noSnacksText;
    center(addParagraph(*this, text, {.size = 22}, NO_SNACKS_WIDTH), NO_SNACKS_MIDDLE);
}

void SnackOverlay::CardsView::addBottomButton(
    std::string_view id, double width, double height, ButtonGroup::Action action, ButtonOptions options) {
    center(buttons.add(*this, id, width, height, std::move(action), options), BOTTOM_BUTTON_MIDDLE);
}
