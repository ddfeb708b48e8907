#pragma once

#include "base/Callbacks.hpp"
#include "downloads/IPurchasedArt.hpp"
#include "player/records/ConsumeItemInformation.hpp"
#include "player/records/LoginData.hpp"
#include "player/session/GameSessionTimer.hpp"
#include "settings/ServiceCodes.hpp"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The state of a map at the moment when an item is used. Outside a map the defaults are right.
struct ItemUse {
    std::string mapId {NO_MAP_ID};
    /// The level of the pet guardian.
    int petUpgradeLevel = 0;
    int wave = 0;
    int score = 0;
    int foodRemaining = 0;
    int silver = 0;
    /// How full the gauge of the super attack is, from 0 to 100.
    int thistlewickPctFull = 0;
};

/// Who is logged in, what the player owns and which maps are completed. Every change goes into the local records.
///
/// A player who is not logged in plays on with the progress and the items that were last known on this device. Items
/// that are used meanwhile wait in a queue, and are charged at the next login.
///
/// A report of used items has no id, so the service would book a repeated one twice. When its answer is missing, the
/// next inventory from the service decides: if the stock has fallen, the report was booked and is not sent again.
class LoginInformation : public IPurchasedArt {
public:
    using UploadCallback = std::function<void(bool success, int code, const std::string& message)>;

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

    int crowns() const { return _crowns; }
    void setCrowns(int crowns);
    /// It is DEFAULT_USER_NAME while nobody is logged in.
    const std::string& userName() const { return _userName; }
    /// Also stores the name for the next login form.
    void setUserName(std::string name);
    /// The name that was last given to setUserName() on this device, or an empty one.
    std::string storedUsername() const;

    /// The user whose progress the logged-out data hold. It is empty before the first login.
    std::string loggedOutUserName;
    /// The last attempt to log in failed.
    bool errorDuringLogin = false;
    /// The service's id of the present game for prizes.
    std::string playForCodesGameId;
    bool playingForCodes = false;

    // Completed maps, by their debugName.

    const std::vector<std::string>& mapsCompleted() const { return _mapsCompleted; }
    /// It differs from mapsCompleted() only from a login until the service has taken the maps completed without one.
    const std::vector<std::string>& loggedOutMapsCompleted() const { return _loggedOutMapsCompleted; }
    bool isNewMapCompletion(std::string_view mapId) const;
    void addMapCompleted(std::string_view mapId);
    void setMapsCompleted(std::vector<std::string> mapIds) { setMapsCompleted(mapIds, mapIds); }
    /// Sets the maps and their logged-out copy, to take back a completion.
    void setMapsCompleted(std::vector<std::string> mapIds, std::vector<std::string> loggedOutMapIds);
    /// Whether the completed maps and their logged-out copy differ.
    bool completedMapsNeedReconciliation() const;

    // Items. Of two items with the same code, the later one counts.

    const std::vector<GameInventoryItemData>& inventory() const;
    /// Takes the items that the service has reported, less the uses that it has not booked.
    void updateInventory(std::vector<GameInventoryItemData> items);
    /// Uses these items until the next update, login or logout. The logged-out items stay as they are.
    void forceInventory(std::vector<GameInventoryItemData> items) { _forcedInventory = std::move(items); }
    bool hasInventoryItem(std::string_view sku) const;
    int getInventoryItemCount(std::string_view sku) const;

    /// Items that a test build has the start-up sequence force on the player. The game itself never sets them.
    std::optional<std::vector<GameInventoryItemData>> testInventory;

    std::vector<std::string> assetPaths() const override;
    void flagInventoryGraphicLoadError(std::string_view path) override;
    bool displayInventoryGraphicErrorNotification() const override { return _hasArtFailed; }
    void setDisplayInventoryGraphicErrorNotification(bool display) { _hasArtFailed = display; }
    std::vector<std::string> getInventoryErrorNames() const override;

    // Used items.

    /// Takes one unit away and queues its use for the service. Nothing happens when the item is not owned.
    void consumeInventoryItem(std::string_view sku, const ItemUse& use = {});
    bool hasConsumedInventoryItems() const;
    /// Sends the queued uses of the user who is logged in. With nothing to send, or nobody logged in, it reports
    /// success before it returns. While an upload is under way no second one starts, and all callers get its outcome.
    void processConsumedItemList(UploadCallback callback);

private:
    using Uses = std::vector<ConsumeItemInformation>;

    LoginInformation() = default;

    std::vector<GameInventoryItemData>& currentInventory();
    void beginSession(LoginData login);
    void claimLoggedOutData();
    bool isOwn(const ConsumeItemInformation& use) const;
    Uses ownUses() const;
    /// Whether nobody knows yet if the last report was booked.
    bool hasUnsettledReport() const;
    void forgetRunningReport();
    /// Decides by the service's items whether a report without an answer was booked.
    void settleUnansweredReport(const std::vector<GameInventoryItemData>& items);
    void uploadUsedItems();
    void finishUpload(const IPlayerService::Outcome& outcome);
    void tellOutcome(const IPlayerService::Outcome& outcome);
    void storeMaps() const;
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

    std::vector<std::string> _mapsCompleted;
    std::vector<std::string> _loggedOutMapsCompleted;

    /// The same items serve with and without a login.
    std::vector<GameInventoryItemData> _inventory;
    std::optional<std::vector<GameInventoryItemData>> _forcedInventory;
    bool _hasArtFailed = false;

    /// The uses of all users of this device, in their order. Each is charged to its owner alone.
    Uses _usedItems;
    /// There can be several: a login goes on after its screen has closed, while a shop or a map waits too.
    Callbacks<bool, int, const std::string&> _uploadCallbacks;
};
