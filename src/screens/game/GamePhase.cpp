/*
 * Gives the phases of the game screen a shared back button and a way to the help page about
 * guardians.
 */
#include "screens/game/GamePhase.hpp"

#include "framework/GameStateManager.hpp"
#include "framework/sound/SoundManager.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"

namespace {

constexpr Rect BACK_BUTTON {.x = 10, .y = 443, .height = 32};
constexpr double SIDE_MARGIN = 30;

} // namespace

IButton& GamePhase::addBackButton(Container& parent) {
    auto& button = parent.add<SimpleCustomBitmapButton>("tutorial_back", BACK_BUTTON.width, BACK_BUTTON.height);
    button.setPosition(BACK_BUTTON.x, BACK_BUTTON.y);
    // The vertical margin is 443 less the lower edge of the tiles; a larger one would take taps
    // meant for the lowest row.
    button.expandHitArea(SIDE_MARGIN, BACK_BUTTON.y - ProjectSettings::tilesBottomY());
    button.setOverSound(SoundManager::getInstance().getSoundIDByName(SOUND_HOVER));
    return button;
}

void GamePhase::openHelp() {
    GameStateManager::getInstance().overlay(HELP_STATE, HELP_TOWERS);
}
