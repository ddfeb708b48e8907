#include "walkthrough/game/TileCommands.hpp"

#include "base/Numbers.hpp"
#include "framework/GameStateManager.hpp"
#include "settings/ProjectSettings.hpp"
#include "walkthrough/Player.hpp"
#include "widgets/dialog/DialogPopup.hpp"

#include <stdexcept>

namespace {

/// A plain layer above the map may pass its taps on to the map. Buttons, cards, dialogs and overlays never do.
bool keepsTapsFrom(const DisplayObject& hit, const DisplayObject& map) {
    if (liesIn(hit, map) || liesIn(map, hit)) return false;
    return hit.pointerMode() != PointerMode::Normal || liesIn(hit, DialogPopup::getInstance())
        || GameStateManager::getInstance().currentState()->isOverlay();
}

} // namespace

Point middleOfTile(int column, int row) {
    if (column < 0 || column >= ProjectSettings::columns() || row < 0 || row >= ProjectSettings::rows())
        throw std::runtime_error("the map has no such tile");
    return {
        ProjectSettings::tilesLeftX() + (column + 0.5) * ProjectSettings::tileSize(),
        ProjectSettings::tilesTopY() + (row + 0.5) * ProjectSettings::tileSize()};
}

void tapTile(WalkthroughPlayer& player, int column, int row) {
    const Point middle = middleOfTile(column, row);
    Point stagePoint;
    player.waitUntil(WalkthroughPlayer::TAP_WAIT_SECONDS, [&]() -> std::string {
        const auto maps = player.look().named("map");
        if (maps.size() != 1) return std::to_string(maps.size()) + " objects named map are visible";
        const DisplayObject& map = *maps.front().object;
        stagePoint = map.toStage(middle);
        if (!maps.front().box.contains(stagePoint)) return "the tile is out of sight";
        const auto hit = player.device().pointers().objectAt(stagePoint);
        return keepsTapsFrom(*hit, map) ? "a tap on the tile would hit " + describe(*hit) : "";
    });
    player.tap(stagePoint);
}

WalkthroughCommands tileCommands() {
    const auto tap = [](WalkthroughPlayer& player, const WalkthroughStep& step) {
        tapTile(player, toInt(step.numbers[0]), toInt(step.numbers[1]));
    };
    return {{"tap tile N N", tap}};
}
