/*
 * Runs the game's heads-up display over a small prepared battle, so that its menus can be tried.
 * Playground owns the battle, the battlefield and the display. A press remembers a tile, and the
 * release is offered to the display first; if that does not use it, a menu opens for the tile
 * under the pointer. The menu's callbacks then act on the tiles that openMenu stored.
 */
#include "gallery/pages/Pages.hpp"

#include "base/Random.hpp"
#include "battle/Battle.hpp"
#include "battlefield/Battlefield.hpp"
#include "battlefield/map/TileArt.hpp"
#include "hud/GameUI.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/ItemCodes.hpp"
#include "widgets/Veil.hpp"
#include "world/Definitions.hpp"
#include "world/MapLibrary.hpp"

#include <string>

namespace {

/// The heads-up display over a battle on the first map. No item is ever used up here, because the record of that would
/// go to the player's account.
class Playground : public Container {
public:
    Playground() {
        // The battlefield takes no taps, so something under it must.
        _layer.addChildAt(std::make_shared<Veil>(0), 0);
        _battle->placePet({.school = School::Ice}, tileAt(14, 9));
        _battle->placeTower(School::Sun, tileAt(8, 6));
        _battle->placeTower(School::Fire, tileAt(2, 0));
        _battle->placeTower(School::Storm, tileAt(6, 11));
        // The condition does the work: the tower is upgraded until a call no longer answers
        // Applied.
        while (_battle->instantUpgrade(tileAt(6, 11)) == Battle::InstantUpgrade::Applied) {
        }
        // Adds the difference, so that there are 20 silver whatever there was before; the sum
        // added may be negative.
        _battle->addSilver(20 - _battle->silver());

        _ui.populatePurchaseMenu(GUARDIAN_SCHOOLS);
        _ui.initPowerUps(true);
        _ui.activateHelperText(cornerOf(tileAt(8, 8)));
        // The battle is not started here but by the tap on the button, which leaves time to look
        // at the planning stage.
        _ui.showGoButton([this] {
            _ui.hideGoButton();
            _battle->start();
        });
        setCallbacks();
        // The tile of the press is kept until the release, since a drag from one tile to another
        // stands for moving a tower.
        _presses = on(EventType::PRESS, [this](PointerEvent& event) { _pressed = tileUnder(event); });
        _releases = on(EventType::RELEASE, [this](PointerEvent& event) { handleTap(event); });
    }

    // The display is updated even during a pause, while the battle stands still and the field gets
    // updatePaused() instead. The speed applies to all of them: at speed 2, an offset of 1 counts
    // as 2.
    void update(double offset) {
        const double dt = offset * _speed;
        _ui.update(dt);
        if (_isPaused) {
            _field.updatePaused(dt);
            return;
        }
        if (_battle->stage() == Battle::Stage::Planning) _battle->updateGuardians(dt);
        _battle->update(dt);
        _field.update(dt);
    }

private:
    const AbstractMapTile& tileAt(int column, int row) const { return *_battle->map().getGridSpot(column, row); }

    const AbstractMapTile* tileUnder(const PointerEvent& event) const {
        const Point point = toLocal(event.stagePoint);
        // Outside the grid there is no tile to refer to, so this test must come before tileAt,
        // which dereferences what the map returns.
        if (!Map::hasGridSpot(point.x, point.y)) return nullptr;
        return &tileAt(Map::xToColumn(point.x), Map::yToRow(point.y));
    }

    void setCallbacks() {
        _ui.pauseCallback = [this] {
            _isPaused = !_isPaused;
            _ui.pause(_isPaused);
        };
        _ui.speedUpCallback = [this](bool isOn) { _speed = isOn ? 2 : 1; };
        // This shows only the signs of an instant upgrade: the help text, the glow and the
        // cooldown of the bomb. Neither the battle nor the inventory is touched.
        _ui.instantUpgradeCallback = [this] {
            _ui.showHideInstantUpgradeHelpText(true);
            _ui.showHidePowerUpActiveGlow(PURCHASED_CONTENT_INSTANT_UPGRADE, true);
            _ui.activatePowerUpCooldown(PURCHASED_CONTENT_INSTANT_BOMB);
        };
        // These callbacks dereference _selected and _moving without a test. They rely on openMenu,
        // which sets both before it shows a menu.
        _ui.towerPurchaseCallback = [this](School school, int) { _battle->buyTower(school, *_selected); };
        _ui.towerUpgradeCallback = [this] { _battle->upgradeTower(*_selected); };
        _ui.towerSaleCallback = [this] { _battle->sellTower(*_selected); };
        _ui.towerMoveCallback = [this](int) { _battle->moveTower(*_moving, *_selected); };
    }

    void handleTap(const PointerEvent& event) {
        // The display has the first say, so a tap that it uses does not also open a menu for the
        // tile behind it. The cursor stays only while a menu is open.
        if (!_ui.checkClick(toLocal(event.stagePoint))) openMenu(tileUnder(event));
        if (!_ui.menuOpen()) _ui.hideCursor();
    }

    void openMenu(const AbstractMapTile* tile) {
        // Off the grid or on the road nothing opens, and the tiles chosen before stay as they are.
        if (!tile || tile->isPath()) return;
        _selected = tile;
        // A copy is needed because the tap on the menu is a press as well and overwrites _pressed.
        // After a drag from (8, 6) to a free (9, 6), _moving stays at (8, 6) and _selected at (9,
        // 6).
        _moving = _pressed;
        const Tower* tower = _battle->towerAt(*tile);
        // A pet only has its area shown; it gets neither cursor nor menu.
        if (tower && tower->isPetTower()) {
            _ui.showPetTowerArea(*tower);
            return;
        }
        _ui.placeCursor(cornerOf(*tile));
        const Tower* dragged = _pressed ? _battle->towerAt(*_pressed) : nullptr;
        // A tower under the release counts for more than a drag, so dropping one tower on another
        // opens the upgrade menu of the latter. The purchase menu is left for a free tile with no
        // tower dragged to it.
        if (tower) {
            _ui.showUpgradeMenu(cornerOf(*tile), *tower);
        } else if (dragged && !dragged->isPetTower()) {
            _ui.showMoveMenu(cornerOf(*tile), *dragged);
        } else {
            _ui.showPurchaseMenu(cornerOf(*tile));
        }
    }

    // The order of these members matters: the battle needs _random, the field needs the layer and
    // the battle, and the display needs the battle and the layer. As the display is added after
    // the layer, it lies above the field.
    Random _random {1};
    std::shared_ptr<Battle> _battle = std::make_shared<Battle>(*MapLibrary::getInstance().mapAt(0), _random);
    Container& _layer = add<Container>();
    Battlefield& _field = _layer.add<Battlefield>(_battle);
    GameUI& _ui = add<GameUI>(_battle, _layer);
    const AbstractMapTile* _pressed = nullptr;
    const AbstractMapTile* _selected = nullptr;
    const AbstractMapTile* _moving = nullptr;
    bool _isPaused = false;
    double _speed = 1;
    Listening _presses;
    Listening _releases;
};

} // namespace

void hudPage(GalleryPage& page) {
    loadDefinitions();
    // The inventory is set before the playground is made, because its constructor sets up the
    // power-ups.
    LoginInformation::getInstance().forceInventory({
        {.sku = std::string(PURCHASED_CONTENT_INSTANT_BOMB), .quantity = 3},
        {.sku = std::string(PURCHASED_CONTENT_INSTANT_UPGRADE), .quantity = 5},
    });
    auto& playground = page.add<Playground>();
    page.onUpdate([&playground](double offset) { playground.update(offset); });
}
