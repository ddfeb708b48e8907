#pragma once

#include "downloads/IPurchasedArt.hpp"
#include "player/items/Inventory.hpp"
#include "player/items/UsedItems.hpp"
#include "player/maps/CompletedMaps.hpp"
#include "player/records/LoginData.hpp"
#include "player/session/GameSessionTimer.hpp"
#include "settings/ServiceCodes.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// The state of a map at the moment when an item is used. Outside a map the defaults are right.
struct ItemUse {
    std::string mapId {NO_MAP_ID};
    /// The level of the pet guardian.
    int petUpgradeLevel = 0;
    int wavesCompleted = 0;
    int score = 0;
    int foodRemaining = 0;
    int silver = 0;
    /// How full the gauge of the super attack is, from 0 to 100.
    int thistlewickPctFull = 0;
};

/// Who is logged in, what the player owns and which maps are completed. Every change goes into the local records.
///
/// A player who is not logged in plays on with the progress and the items that were last known on this device. What is
/// won or used meanwhile waits for the next login (see CompletedMaps and UsedItems).
class LoginInformation : public IPurchasedArt {
public:
    static LoginInformation& getInstance();

    // The session.

    /// Logs in, starts the session timer and selects the scores of play without a pet. It renews the stored time.
    void setLogin(LoginData login);
    /// Does the same for the stored session, whose inventory is the device's own and says nothing about the service's.
    void restoreLogin(LoginData login);
    /// Logs out, also at the service, and goes back to the logged-out data. The session id and the token stay.
    void clearLogin();
    /// Clears the login, and with it the account's characters and pets.
    void logOut();
    /// Does the same for a player who has asked for it, and forgets the web session. What is won from now on belongs to
    /// whoever logs in next.
    void logOutByChoice();
    /// Forgets the session id, the token and the stored session.
    void clearWebSession();
    /// Reads the logged-out progress, items and used items. While storage is off, those in memory stay.
    void restoreLoggedOutData();

    bool loggedIn() const { return _loggedIn; }
    const std::string& sessionId() const { return _sessionId; }
    const std::string& clientSessionId() const { return _clientSessionId; }
    const std::string& sessionToken() const { return _sessionToken; }
    /// Whether there is a token in memory or in the stored session.
    bool hasSessionToken() const;
    bool validateClientSessionId(std::string_view csid) const { return csid == _clientSessionId; }
    bool isSubscriber() const { return _isSubscriber; }
    /// Stores the present time as that of the session. Energy is credited from it at the next start.
    void updateTimeStamp();
    /// Names the screen that is told when the session ends. It is ignored while nobody is logged in.
    void setSessionTimeoutGameState(IBrackleGameState& screen);
    const GameSessionTimer& sessionTimer() const { return _sessionTimer; }

    int crowns() const { return _crowns; }
    void setCrowns(int crowns);
    /// The name as the service spells it, however the player has typed it. It is DEFAULT_USER_NAME while nobody is
    /// logged in.
    const std::string& userName() const { return _userName; }
    /// Also stores the name for the next login form.
    void setUserName(std::string name);
    /// The name of the last login on this device, or an empty one.
    std::string storedUsername() const;

    /// The user whose progress and items are on the device. It is empty before the first login.
    std::string loggedOutUserName;
    /// The last attempt to log in failed.
    bool errorDuringLogin = false;
    /// The service's id of the present game for prizes.
    std::string playForCodesGameId;
    bool playingForCodes = false;

    // Completed maps, by their debugName.

    const std::vector<std::string>& mapsCompleted() const { return _maps.all(); }
    /// A player without a login goes on with the same maps.
    const std::vector<std::string>& loggedOutMapsCompleted() const { return _maps.all(); }
    /// The wins of which the service does not know yet.
    const std::vector<std::string>& unlistedWins() const { return _maps.unlisted(); }
    bool completedMapsNeedReconciliation() const { return !unlistedWins().empty(); }
    bool isNewMapCompletion(std::string_view mapId) const;
    /// Call it for every win. Returns false when the present player is known to have won the map.
    bool addMapCompleted(std::string_view mapId) { return _maps.add(mapId); }
    /// Takes back a win for which addMapCompleted() has returned true.
    void takeBackMapCompleted(std::string_view mapId) { _maps.takeBack(mapId); }
    /// Takes the list of the service. Wins that it does not know stay. After a logout the list is ignored.
    void setMapsCompleted(std::vector<std::string> mapIds);

    // Items. Of two items with the same code, the later one counts.

    const Inventory& inventory() const;
    /// Takes the items that the service has reported, less the uses that it has not booked.
    void updateInventory(Inventory items);
    /// Uses these items until the next update, login or logout. The logged-out items stay as they are.
    void forceInventory(Inventory items) { _forcedInventory = std::move(items); }
    bool hasInventoryItem(std::string_view sku) const;
    int getInventoryItemCount(std::string_view sku) const;

    /// Items that a test build has the start-up sequence force on the player. The game itself never sets them.
    std::optional<Inventory> testInventory;

    std::vector<std::string> assetPaths() const override;
    void flagInventoryGraphicLoadError(std::string_view path) override;
    bool displayInventoryGraphicErrorNotification() const override { return _hasArtFailed; }
    void setDisplayInventoryGraphicErrorNotification(bool display) { _hasArtFailed = display; }
    std::vector<std::string> getInventoryErrorNames() const override;

    // Used items.

    /// Takes one unit away and queues its use for the service. Nothing happens when the item is not owned.
    void consumeInventoryItem(std::string_view sku, const ItemUse& use = {});
    bool hasConsumedInventoryItems() const { return _usedItems.hasAny(); }
    /// See UsedItems::report(). A report that the service refuses for good counts as a success: nothing is left of it.
    void processConsumedItemList(UsedItems::UploadCallback callback) { _usedItems.report(std::move(callback)); }

private:
    LoginInformation() = default;

    Inventory& currentInventory();
    /// Takes over the login, except its maps and items.
    void beginSession(LoginData login);
    void storeItems() const;
    void storeSession() const;

    bool _loggedIn = false;
    std::string _sessionId;
    std::string _clientSessionId;
    std::string _sessionToken;
    std::string _userName {DEFAULT_USER_NAME};
    int _crowns = 0;
    bool _isSubscriber = false;
    GameSessionTimer _sessionTimer;

    CompletedMaps _maps;

    /// The same items serve with and without a login.
    Inventory _inventory;
    std::optional<Inventory> _forcedInventory;
    bool _hasArtFailed = false;
    UsedItems _usedItems {loggedOutUserName, _inventory};
};
