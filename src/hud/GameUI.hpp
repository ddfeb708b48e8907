#pragma once

#include "battle/BattleObserver.hpp"
#include "hud/HudCallbacks.hpp"
#include "hud/PowerUpBar.hpp"
#include "hud/TileCursor.hpp"
#include "hud/menus/PurchaseMenu.hpp"
#include "widgets/dialog/Questions.hpp"

#include <functional>
#include <memory>
#include <span>
#include <string_view>

class Battle;
class HudButtons;
class Megabomb;
class MegabombEffect;
class SilverCounterDisplay;

/// The heads-up display of one map: silver, gauge and flames, power-ups, buttons, tile menus, cursor and hints.
///
/// The game screen puts it above the map, updates it once a frame and offers it every tap first. It follows the
/// battle's silver and super attack by itself, and tells the player's decisions through the HudCallbacks:
///
///     ui.towerSaleCallback = [this] { _battle->sellTower(*_selectedTile); };
///     if (!ui.checkClick(tap)) ui.showUpgradeMenu(corner, *tower);
///
/// It is never zoomed. The menus, the cursor and the hints at a tile lie on the map's layer instead, and all points
/// that are handed in are in that layer's units.
class GameUI final : public Container, public HudCallbacks, private BattleObserver {
public:
    /// It keeps the battle alive. The layer must live as long as the display is used; what the display has put on it
    /// goes with the display.
    GameUI(std::shared_ptr<Battle> battle, Container& zoomLayer);
    ~GameUI() override;

    /// One frame, unless the display is hidden. Gauge, flames and cooldowns move on by dt; buttons, menus and hints
    /// take one step whatever dt is. A pause stops the gauge and the cooldowns, but not the flames, because the instant
    /// bomb can be set off in it.
    void update(double dt);
    /// One frame of the buttons alone, for the tutorial, which does not call update().
    void updateButtons();
    /// Goes back to how a map starts: visible, not paused, at normal speed, without corner buttons or a menu.
    void reset();

    // Taps.

    /// Handles a release of the pointer and returns whether it was used up. An open menu takes every tap; one on a
    /// piece of the display only closes it, because the pieces lie above it. The end of a drag is used up by the button
    /// under it, but does nothing there. While taps are suppressed or a dialog is open, none is taken.
    bool checkClick(Point tap);
    /// While taps are suppressed no menu opens, and an open one is closed.
    void suppressClicks(bool suppress);
    /// The next tap is swallowed, because it only ends a pan.
    bool skipNextClick = false;

    // Tile menus. One opens only while no menu or dialog is open. Points are the top left corners of tiles.

    /// Sets the schools on offer, in the order of their entries.
    void populatePurchaseMenu(std::span<const School> schools);
    void showPurchaseMenu(Point tile);
    /// Close the menu before the guardian is taken off the map, unless the menu's own callback does that.
    void showUpgradeMenu(Point tile, const Tower& tower);
    void showMoveMenu(Point freeTile, const Tower& tower);
    /// Shows the range of the pet guardian.
    void showPetTowerArea(const Tower& pet);
    bool menuOpen() const { return _openMenu != nullptr; }
    void closeOpenMenu();
    /// One frame of the open menu alone, for the tutorial, which does not call update().
    void updateOpenMenu();
    bool purchaseMenuLockedClosed = false;
    bool upgradeMenuLockedClosed = false;

    // The cursor and the hints.

    /// Marks a tile, and ends the hint to place guardians.
    void placeCursor(Point tile) { _cursor.place(tile); }
    void hideCursor() { _cursor.hide(); }
    /// Suggests a tile for the first guardian, and puts the callout under the gauge.
    void activateHelperText(Point tile);
    /// Removes both hints, and the cursor unless a menu is open.
    void deactivateHelperText();
    void showHideInstantUpgradeHelpText(bool show);

    // Buttons.

    /// Shows the game as paused or running, with a sound, and pauses or resumes the music.
    void pause(bool paused);
    /// Goes back to normal speed. The callback is told so even when the speed was normal.
    void clearSpeedUp();
    /// Shows volume, replay, speed-up and pause.
    void showCornerButtons();
    /// Hides these four, and the help button.
    void hideCornerButtons();
    /// Shows the go button and the help button.
    void showGoButton(std::function<void()> goCallback);
    void hideGoButton();
    void showHelpButton();
    void hideHelpButton();
    /// The top left corners, for the tutorial's arrows.
    Point helpButtonPosition() const;
    Point silverFieldPosition() const;

    // Dialogs.

    void addExitMapDialog();
    void addReplayMapDialog();
    /// Takes an open question back at once. No callback is called.
    void closeDialog();
    /// True from the opening of either dialog until it has closed.
    bool dialogOpen() const { return _isDialogOpen; }
    /// One more frame of the dialog, for while the display is hidden.
    void updateDialogPopup();

    // Power-ups. Without their buttons, all but initPowerUps() do nothing.

    /// Adds the three buttons unless they are there, or removes them.
    void initPowerUps(bool show);
    /// Reads the counts from the inventory again, as is needed after a visit to a shop.
    void updatePowerUpQuantities();
    void activatePowerUpCooldown(std::string_view itemCode);
    void showHidePowerUpActiveGlow(std::string_view itemCode, bool show);
    /// Records one instant upgrade as used.
    void consumeInstantUpgrade();

private:
    void silverAdded(int amount) override;
    void buildCompleted(const Tower& tower) override;
    void instantUpgradeApplied(const Tower& tower) override;
    void superAttackStarted(double strength) override;
    void superAttackEnded() override;
    void battleRestarted() override;
    void showSilver();

    void tapMenu(Point tap);
    bool tapPiece();
    /// The piece that takes a tap at this point, or null.
    DisplayObject* pieceAt(Point point) const;
    void tapGauge();
    void tapSpeedUp();
    void tapReplay();
    void tapGo();
    void activatePowerUp(PowerUpDisplay& button);
    void recordUse(std::string_view itemCode);
    PowerUpDisplay* findPowerUp(std::string_view itemCode) const;

    bool canOpenMenu() const;
    /// Where a menu opens for a block of so many tiles in a row and in a column.
    MenuPlace menuPlace(Point corner, int tilesAcross = 1) const;
    void openMenu(std::shared_ptr<AbstractSaleMenu> menu);
    void askBeforeLeaving(std::string_view text, std::string_view yesName, std::function<void()> yes);

    std::shared_ptr<Battle> _battle;
    Container& _zoomLayer;
    MegabombEffect& _flames;
    SilverCounterDisplay& _silver;
    Megabomb& _gauge;
    HudButtons& _buttons;
    std::shared_ptr<PowerUpBar> _powerUps;

    TileCursor _cursor;
    std::shared_ptr<HintText> _upgradeHint;
    PurchaseOffer _offer;
    std::shared_ptr<AbstractSaleMenu> _openMenu;
    std::function<void()> _goCallback;

    bool _areClicksSuppressed = false;
    bool _isPaused = false;
    bool _isDialogOpen = false;
    /// The replay button has paused the game, so declining its question resumes it.
    bool _resumesAfterDialog = false;
    /// It goes into the record of each used power-up. It is 0 until the pet has had an instant upgrade.
    int _petUpgradeLevel = 0;
    Question _question;
};
