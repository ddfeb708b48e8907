#include "hud/GameUI.hpp"

#include "battle/Battle.hpp"
#include "framework/GameStateManager.hpp"
#include "framework/sound/SoundManager.hpp"
#include "hud/HudButtons.hpp"
#include "hud/Megabomb.hpp"
#include "hud/MegabombEffect.hpp"
#include "hud/Placement.hpp"
#include "hud/SilverCounterDisplay.hpp"
#include "hud/menus/AttackPreviewMenu.hpp"
#include "hud/menus/MoveMenu.hpp"
#include "hud/menus/UpgradeMenu.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/GameTexts.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ScreenNames.hpp"
#include "widgets/Layout.hpp"
#include "widgets/UiSounds.hpp"

#include <cmath>
#include <string>
#include <utility>

namespace {

constexpr double MARGIN = 5;
constexpr double GAP_AFTER_GAUGE = 10;
constexpr double UPGRADE_HINT_ABOVE_NAME = 30;
constexpr int PET_TILES_ACROSS = 2;

} // namespace

GameUI::GameUI(std::shared_ptr<Battle> battle, Container& zoomLayer)
    : _battle(std::move(battle)), _zoomLayer(zoomLayer), _flames(add<MegabombEffect>()),
      _silver(add<SilverCounterDisplay>()), _gauge(add<Megabomb>()),
      _buttons(add<HudButtons>(_battle->map().mapName())), _cursor(zoomLayer) {
    setName("hud");
    centerX(_silver);
    _silver.setY(MARGIN);
    _gauge.setPosition(MARGIN, MARGIN);
    showSilver();
    _battle->addObserver(*this);
}

GameUI::~GameUI() {
    _battle->removeObserver(*this);
    closeOpenMenu();
}

void GameUI::updateButtons() {
    _buttons.update();
}

void GameUI::update(double dt) {
    if (!visible()) return;
    updateButtons();
    updateOpenMenu();
    _flames.update(dt);
    if (!_isPaused) {
        _gauge.update(dt, _battle->superAttack().charge());
        if (_powerUps) _powerUps->update(dt);
    }
    // The application already steps the dialog once a frame. With this second step it opens, answers and closes twice
    // as fast, so that it holds up a fight only briefly.
    DialogPopup::getInstance().update(dt);
    _cursor.update();
    if (_upgradeHint) _upgradeHint->update();
}

void GameUI::reset() {
    setVisible(true);
    pause(false);
    clearSpeedUp();
    hideCornerButtons();
    _gauge.reset();
    _flames.reset();
    closeOpenMenu();
    _cursor.restartSuggestion();
}

// What the battle reports.

void GameUI::silverAdded(int amount) {
    if (amount < 0) playSound("purchase");
    showSilver();
}

void GameUI::buildCompleted(const Tower&) {
    showSilver();
}

void GameUI::instantUpgradeApplied(const Tower& tower) {
    if (tower.isPetTower()) _petUpgradeLevel = tower.level();
}

void GameUI::superAttackStarted(double strength) {
    _flames.activate(strength < 1 ? MegabombEffect::Color::Blue : MegabombEffect::Color::Red);
}

void GameUI::superAttackEnded() {
    _flames.deactivate();
}

void GameUI::battleRestarted() {
    closeOpenMenu();
}

void GameUI::showSilver() {
    _silver.setSilver(_battle->silver());
    if (_openMenu) _openMenu->checkTowerAvailability(_battle->silver());
}

// Taps.

bool GameUI::checkClick(Point tap) {
    if (_areClicksSuppressed) return false;
    if (std::exchange(skipNextClick, false)) return true;
    if (_isDialogOpen) return false;
    if (!_openMenu) return tapPiece();
    if (pieceAt(pointerIn(*this))) {
        closeOpenMenu();
    } else {
        tapMenu(tap);
    }
    return true;
}

void GameUI::suppressClicks(bool suppress) {
    _areClicksSuppressed = suppress;
    if (suppress) closeOpenMenu();
}

void GameUI::tapMenu(Point tap) {
    // The menu's callback may close it, or open another one.
    const std::shared_ptr<AbstractSaleMenu> menu = _openMenu;
    if (menu->checkClick(menu->matrix().inverted().apply(tap)) && menu == _openMenu) closeOpenMenu();
}

bool GameUI::tapPiece() {
    DisplayObject* piece = pieceAt(pointerIn(*this));
    if (!piece) return false;
    if (piece != pieceAt(pressIn(*this))) return true; // A drag has ended here.

    if (piece == &_gauge) {
        tapGauge();
    } else if (piece == &_buttons.pause) {
        callIfSet(pauseCallback);
    } else if (piece == &_buttons.speedUp) {
        tapSpeedUp();
    } else if (piece == &_buttons.replay) {
        tapReplay();
    } else if (piece == &_buttons.volume) {
        _buttons.volume.checkClick();
    } else if (piece == &_buttons.help) {
        callIfSet(helpCallback);
    } else if (piece == &_buttons.exit) {
        addExitMapDialog();
    } else if (piece == &_buttons.go) {
        tapGo();
    } else {
        activatePowerUp(dynamic_cast<PowerUpDisplay&>(*piece));
    }
    return true;
}

DisplayObject* GameUI::pieceAt(Point point) const {
    if (_gauge.available() && _gauge.checkClicked(point)) return &_gauge;
    if (PowerUpDisplay* powerUp = _powerUps ? _powerUps->buttonAt(point) : nullptr) return powerUp;
    return _buttons.buttonAt(point);
}

void GameUI::tapGauge() {
    if (!_battle->fireSuperAttack()) return;
    _gauge.reset();
    callIfSet(megabombCallback, 1.);
}

void GameUI::tapSpeedUp() {
    const bool isOn = !_buttons.speedUp.selected();
    _buttons.speedUp.setSelected(isOn);
    callIfSet(speedUpCallback, isOn);
}

void GameUI::tapReplay() {
    if (!_isPaused) {
        callIfSet(pauseCallback);
        _resumesAfterDialog = true;
    }
    addReplayMapDialog();
}

void GameUI::tapGo() {
    callIfSet(_goCallback);
    playSound(SOUND_CLICK);
}

// Tile menus.

void GameUI::populatePurchaseMenu(std::span<const School> schools) {
    _offer.schools.clear();
    for (const School school : schools)
        _offer.schools.push_back(TowerLibrary::getInstance().getTowerDefinition(school));
}

void GameUI::showPurchaseMenu(Point tile) {
    if (canOpenMenu() && !purchaseMenuLockedClosed)
        openMenu(std::make_shared<PurchaseMenu>(menuPlace(tile), _offer, *this));
}

void GameUI::showUpgradeMenu(Point tile, const Tower& tower) {
    if (canOpenMenu() && !upgradeMenuLockedClosed)
        openMenu(std::make_shared<UpgradeMenu>(menuPlace(tile), tower, *this));
}

void GameUI::showMoveMenu(Point freeTile, const Tower& tower) {
    if (canOpenMenu()) openMenu(std::make_shared<MoveMenu>(menuPlace(freeTile), tower, *this));
}

void GameUI::showPetTowerArea(const Tower& pet) {
    const Point corner {1. * pet.x(), 1. * pet.y()};
    if (canOpenMenu())
        openMenu(std::make_shared<AttackPreviewMenu>(menuPlace(corner, PET_TILES_ACROSS), pet.visualAttackRadius()));
}

MenuPlace GameUI::menuPlace(Point corner, int tilesAcross) const {
    const double zoom = _zoomLayer.scaleX();
    const double size = tilesAcross * ProjectSettings::tileSize() * zoom;
    return {
        .tile = {_zoomLayer.x() + corner.x * zoom, _zoomLayer.y() + corner.y * zoom, size, size},
        .zoom = zoom,
        .covers = {_gauge.calloutArea(), _buttons.help.visible() ? areaOf(_buttons.help) : Rect {}},
    };
}

bool GameUI::canOpenMenu() const {
    return !_areClicksSuppressed && !_isDialogOpen && !_openMenu;
}

void GameUI::openMenu(std::shared_ptr<AbstractSaleMenu> menu) {
    _openMenu = std::move(menu);
    _openMenu->checkTowerAvailability(_battle->silver());
    // It has the units of the screen, but moves with the map.
    const double zoom = _zoomLayer.scaleX();
    _openMenu->setScale(1 / zoom);
    _openMenu->setPosition(-_zoomLayer.x() / zoom, -_zoomLayer.y() / zoom);
    _zoomLayer.addChild(_openMenu);
}

void GameUI::closeOpenMenu() {
    if (_openMenu) _openMenu->removeFromParent();
    _openMenu = nullptr;
}

void GameUI::updateOpenMenu() {
    if (!_openMenu) return;
    if (_openMenu->suitsZoom(_zoomLayer.scaleX())) {
        _openMenu->update();
    } else {
        closeOpenMenu();
        _cursor.hide();
    }
}

// Hints.

void GameUI::activateHelperText(Point tile) {
    _cursor.suggest(tile);
    _gauge.activateCalloutText();
}

void GameUI::deactivateHelperText() {
    _gauge.deactivateCalloutText();
    _cursor.endSuggestion();
    if (!_openMenu) _cursor.hide();
}

void GameUI::showHideInstantUpgradeHelpText(bool show) {
    if (_upgradeHint) _upgradeHint->removeFromParent();
    _upgradeHint = nullptr;
    if (!show) return;
    _upgradeHint = std::make_shared<HintText>(Hint::SelectToUpgrade);
    centerX(*_upgradeHint);
    _upgradeHint->setY(_buttons.mapNameRing.y() - UPGRADE_HINT_ABOVE_NAME);
    addChild(_upgradeHint);
}

// Buttons.

void GameUI::pause(bool paused) {
    _resumesAfterDialog = false;
    _isPaused = paused;
    _buttons.showPaused(paused);
    playSound("pause");
    SoundManager::getInstance().pauseBackgroundMusic(paused);
}

void GameUI::clearSpeedUp() {
    _buttons.speedUp.setSelected(false);
    callIfSet(speedUpCallback, false);
}

void GameUI::showCornerButtons() {
    _buttons.showCorner(true);
}

void GameUI::hideCornerButtons() {
    _buttons.showCorner(false);
    hideHelpButton();
}

void GameUI::showGoButton(std::function<void()> goCallback) {
    _goCallback = std::move(goCallback);
    _buttons.go.setVisible(true);
    showHelpButton();
}

void GameUI::hideGoButton() {
    _goCallback = nullptr;
    _buttons.go.setVisible(false);
    hideHelpButton();
}

void GameUI::showHelpButton() {
    _buttons.help.setVisible(true);
}

void GameUI::hideHelpButton() {
    _buttons.help.setVisible(false);
}

Point GameUI::helpButtonPosition() const {
    return {_buttons.help.x(), _buttons.help.y()};
}

Point GameUI::silverFieldPosition() const {
    return {_silver.x(), _silver.y()};
}

// Dialogs.

void GameUI::addExitMapDialog() {
    askBeforeLeaving(
        ProjectSettings::getInstance().texts.exitGameConfirmationText, "yes", [this] { callIfSet(gameExitCallback); });
}

void GameUI::addReplayMapDialog() {
    askBeforeLeaving(ProjectSettings::getInstance().texts.resetGameConfirmationText, "yesReset", [this] {
        callIfSet(replayMapCallback);
    });
}

void GameUI::askBeforeLeaving(std::string_view text, std::string_view yesName, std::function<void()> yes) {
    const auto decline = [this] {
        _isDialogOpen = false;
        if (std::exchange(_resumesAfterDialog, false)) callIfSet(pauseCallback);
    };
    const auto accept = [this, yes = std::move(yes)] {
        _isDialogOpen = false;
        _resumesAfterDialog = false;
        yes();
    };
    const DialogButton no {
        .id = "gameUI_notYet", .name = "notYet", .layout = DialogPopup::LAYOUT_LEFT, .width = 0, .action = decline};
    const DialogButton yesPlease {
        .id = "gameUI_yesPlease",
        .name = yesName,
        .layout = DialogPopup::LAYOUT_RIGHT,
        .width = 0,
        .action = accept,
        .closing = DialogClosing::AtOnce,
    };
    _question = ask(text, {no, yesPlease}, decline);
    _isDialogOpen = true;
}

void GameUI::closeDialog() {
    _question = nullptr;
    _isDialogOpen = false;
    _resumesAfterDialog = false;
}

void GameUI::updateDialogPopup() {
    DialogPopup::getInstance().update(1);
}

// Power-ups.

void GameUI::initPowerUps(bool show) {
    if (show && !_powerUps) {
        _powerUps = std::make_shared<PowerUpBar>();
        _powerUps->setPosition(std::round(rightOf(_gauge)) + GAP_AFTER_GAUGE, MARGIN);
        addChild(_powerUps);
    } else if (!show && _powerUps) {
        _powerUps->removeFromParent();
        _powerUps = nullptr;
    }
}

void GameUI::activatePowerUp(PowerUpDisplay& button) {
    // The inventory may have changed since the counts were shown.
    updatePowerUpQuantities();
    const std::string itemCode = button.type();
    if (button.quantity() <= 0) {
        GameStateManager::getInstance().overlay(BUY_POWER_UP_STATE, itemCode);
        return;
    }
    if (button.coolingDown()) return;

    if (itemCode == PURCHASED_CONTENT_INSTANT_UPGRADE) {
        callIfSet(instantUpgradeCallback);
    } else if (itemCode == PURCHASED_CONTENT_GRUB_SHIELD && foodShieldCallback) {
        recordUse(itemCode);
        button.activateCooldown();
        callIfSet(foodShieldCallback);
    } else if (itemCode == PURCHASED_CONTENT_INSTANT_BOMB && megabombCallback && _battle->fireBomb()) {
        recordUse(itemCode);
        button.activateCooldown();
        callIfSet(megabombCallback, Battle::INSTANT_BOMB_STRENGTH);
    }
}

void GameUI::recordUse(std::string_view itemCode) {
    const ItemUse use {
        .mapId = _battle->map().debugName(),
        .petUpgradeLevel = _petUpgradeLevel,
        .wavesCompleted = _battle->wavesCompleted(),
        .foodRemaining = _battle->food(),
        .silver = _battle->silver(),
        .thistlewickPctFull = _battle->superAttack().chargePercent(),
    };
    LoginInformation::getInstance().consumeInventoryItem(itemCode, use);
    updatePowerUpQuantities();
}

void GameUI::consumeInstantUpgrade() {
    if (_powerUps) recordUse(PURCHASED_CONTENT_INSTANT_UPGRADE);
}

void GameUI::updatePowerUpQuantities() {
    if (_powerUps) _powerUps->updateQuantities();
}

void GameUI::activatePowerUpCooldown(std::string_view itemCode) {
    if (PowerUpDisplay* button = findPowerUp(itemCode)) button->activateCooldown();
}

void GameUI::showHidePowerUpActiveGlow(std::string_view itemCode, bool show) {
    if (PowerUpDisplay* button = findPowerUp(itemCode)) button->showHideActiveState(show);
}

PowerUpDisplay* GameUI::findPowerUp(std::string_view itemCode) const {
    return _powerUps ? _powerUps->find(itemCode) : nullptr;
}
