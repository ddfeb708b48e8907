#include "screens/phase/TileTaps.hpp"

#include "battle/Battle.hpp"
#include "battlefield/map/TileArt.hpp"
#include "hud/GameUI.hpp"
#include "hud/Placement.hpp"
#include "platform/device/Device.hpp"
#include "screens/phase/IGameHost.hpp"
#include "widgets/UiSounds.hpp"

#include <utility>

const AbstractMapTile* tileAt(const Map& map, Point point) {
    if (!Map::hasGridSpot(point.x, point.y)) return nullptr;
    return map.getGridSpot(Map::xToColumn(point.x), Map::yToRow(point.y));
}

TileTaps::TileTaps(IGameHost& game, TileTapOptions options) : _game(game), _options(std::move(options)) {
    _listenings.on(game.tapSurface(), EventType::PRESS, [this] { press(pointerIn(_game.zoomLayer())); });
    _listenings.on(game.tapSurface(), EventType::RELEASE, [this] { tap(pointerIn(_game.zoomLayer())); });
    // Only the stage hears a release beside the play area, or the end of a press that the system has taken away.
    _listenings.on(Device::current().stage(), EventType::RELEASE, [this] { abandonDrag(); });
    setCallbacks();
}

void TileTaps::setCallbacks() {
    GameUI& ui = _game.gameUI();
    ui.towerPurchaseCallback = [this](School school, int) {
        if (_selected) _game.battle().buyTower(school, *_selected);
    };
    ui.towerUpgradeCallback = [this] {
        if (_selected) _game.battle().upgradeTower(*_selected);
    };
    ui.towerSaleCallback = [this] {
        if (_selected) _game.battle().sellTower(*_selected);
    };
    ui.towerMoveCallback = [this](int) {
        if (_selected && _moving) _game.battle().moveTower(*_moving, *_selected);
    };
}

void TileTaps::stop() {
    _listenings.clear();
    _isDragging = false;
    deselect();

    GameUI& ui = _game.gameUI();
    ui.closeOpenMenu();
    ui.hideCursor();
    ui.towerPurchaseCallback = nullptr;
    ui.towerUpgradeCallback = nullptr;
    ui.towerSaleCallback = nullptr;
    ui.towerMoveCallback = nullptr;
}

void TileTaps::update() {
    if (!_isDragging) return;
    const AbstractMapTile* tile = tileAt(_game.battle().map(), pointerIn(_game.zoomLayer()));
    if (tile && _game.battle().isAvailable(*tile)) {
        _game.gameUI().placeCursor(cornerOf(*tile));
    } else {
        _game.gameUI().hideCursor();
    }
}

void TileTaps::press(Point point) {
    // A press on a menu is not meant for a guardian that happens to stand under it.
    if (!_options.allowsMoves || _game.gameUI().menuOpen()) return;
    const AbstractMapTile* tile = tileAt(_game.battle().map(), point);
    const Tower* tower = tile ? _game.battle().towerAt(*tile) : nullptr;
    if (!tower || tower->isPetTower()) return;
    _moving = tile;
    _isDragging = true;
}

void TileTaps::abandonDrag() {
    if (!std::exchange(_isDragging, false)) return;
    deselect();
    _game.gameUI().hideCursor();
}

void TileTaps::tap(Point point) {
    _isDragging = false;
    GameUI& ui = _game.gameUI();
    if (ui.checkClick(point)) {
        if (!ui.menuOpen()) deselect();
    } else if (_options.intercept && _options.intercept(point)) {
        deselect();
    } else {
        _selected = tileAt(_game.battle().map(), point);
        if (!_selected) deselect();
    }
    showSelection();
}

void TileTaps::deselect() {
    _selected = nullptr;
    _moving = nullptr;
}

void TileTaps::showSelection() {
    GameUI& ui = _game.gameUI();
    if (!_selected) {
        ui.hideCursor();
        return;
    }

    const Battle& battle = _game.battle();
    const Tower* tower = battle.towerAt(*_selected);
    if (_selected->isPath() || (tower && tower->isPetTower())) {
        if (tower) {
            ui.showPetTowerArea(*tower);
        } else {
            playSound(SOUND_DENY);
        }
        if (_options.hidesCursor) ui.hideCursor();
        return;
    }

    const Point corner = cornerOf(*_selected);
    playSound(SOUND_SMALL_CLICK);
    ui.placeCursor(corner);
    if (tower) {
        ui.showUpgradeMenu(corner, *tower);
    } else if (const Tower* dragged = _moving ? battle.towerAt(*_moving) : nullptr) {
        ui.showMoveMenu(corner, *dragged);
    } else {
        ui.showPurchaseMenu(corner);
    }
}
