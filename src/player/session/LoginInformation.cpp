#include "player/session/LoginInformation.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Numbers.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/LastIndex.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/session/AccountSync.hpp"
#include "settings/ErrorCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"
#include "settings/RefusalCodes.hpp"

#include <algorithm>
#include <utility>

namespace {

using Items = std::vector<GameInventoryItemData>;

/// A token without a bar holds no name. It is a secret, and must never be shown in place of one.
std::string userNameOf(const LoginData& login) {
    const std::size_t bar = login.sessionToken.find('|');
    if (bar != 0 && bar != std::string::npos) return login.sessionToken.substr(0, bar);
    return login.userName.empty() ? std::string(DEFAULT_USER_NAME) : login.userName;
}

/// Whether this tells one user from another.
bool isName(const std::string& userName) {
    return !userName.empty() && userName != DEFAULT_USER_NAME;
}

bool contains(const std::vector<std::string>& mapIds, std::string_view mapId) {
    return std::ranges::find(mapIds, mapId) != mapIds.end();
}

int indexOfItem(const Items& items, std::string_view sku) {
    return lastIndexOf(items, &GameInventoryItemData::sku, sku);
}

int countOfItem(const Items& items, std::string_view sku) {
    const int index = indexOfItem(items, sku);
    return index < 0 ? 0 : items[index].quantity;
}

bool wasSent(const ConsumeItemInformation& use) {
    return use.stockWhenSent > 0;
}

bool isBeingReported(const ConsumeItemInformation& use) {
    return use.isBeingReported;
}

void takeOneUnit(Items& items, std::string_view sku) {
    const int index = indexOfItem(items, sku);
    if (index < 0) return;
    if (items[index].quantity > 1) {
        --items[index].quantity;
    } else {
        items.erase(items.begin() + index);
    }
}

ConsumeItemInformation describeUse(std::string_view sku, const ItemUse& use) {
    const SelectedCharacterInformation& character = SelectedCharacterInformation::getInstance();
    const SelectedPetInformation& pet = SelectedPetInformation::getInstance();
    return {
        .sku = std::string(sku),
        .characterId = character.charId(),
        .petId = pet.petId(),
        .energyBalance = character.energy(),
        .mapId = use.mapId,
        .petExp = pet.exp(),
        .petUpgradeLevel = use.petUpgradeLevel,
        .wave = use.wave,
        .score = use.score,
        .foodRemaining = use.foodRemaining,
        .silver = use.silver,
        .guardianType = pet.petClass(),
        .guardianLevel = pet.petLevel(),
        .thistlewickPctFull = use.thistlewickPctFull,
    };
}

} // namespace

LoginInformation& LoginInformation::getInstance() {
    static auto& instance = *new LoginInformation;
    return instance;
}

void LoginInformation::setLogin(LoginData login) {
    // A cancelled upload has no outcome that would end the wait for it.
    if (!IPlayerService::current().isUploadingUsedItems()) forgetRunningReport();
    Items items = std::exchange(login.inventory, {});
    beginSession(std::move(login));
    updateInventory(std::move(items));
}

void LoginInformation::restoreLogin(LoginData login) {
    Items items = std::exchange(login.inventory, {});
    beginSession(std::move(login));
    _inventory = std::move(items);
    _forcedInventory.reset();
    storeItems();
}

void LoginInformation::beginSession(LoginData login) {
    _userName = userNameOf(login);
    _sessionId = std::move(login.sessionId);
    _clientSessionId = std::move(login.clientSessionId);
    _sessionToken = std::move(login.sessionToken);
    _crowns = login.crowns;
    _isSubscriber = login.isSubscriber;
    _mapsCompleted = std::move(login.mapsCompleted);
    claimLoggedOutData();
    // What the player has won without a login counts at once, whenever the service will take it.
    for (const std::string& mapId : _loggedOutMapsCompleted)
        if (isNewMapCompletion(mapId)) _mapsCompleted.push_back(mapId);
    storeMaps();

    _loggedIn = true;
    _sessionTimer.activate();
    MapScoreInformation::getInstance().setSelectedPet(NO_PETS_SCORE_ID);
    storeSession();
    ProjectSettings::getInstance().optionCodesSelected = false;
}

void LoginInformation::claimLoggedOutData() {
    // The logged-out progress is about to be sent as this user's own, so another user's must go.
    const bool isNobodys = !isName(loggedOutUserName);
    if (!isNobodys && loggedOutUserName != _userName) {
        _loggedOutMapsCompleted = _mapsCompleted;
        MapScoreInformation::getInstance().forgetUnsavedScores();
    }
    // Earlier versions of the game have stored uses without their owner.
    for (ConsumeItemInformation& use : _usedItems)
        if (!isName(use.owner)) use.owner = isNobodys ? _userName : loggedOutUserName;
    loggedOutUserName = _userName;
    storeField(SHARED_OBJECT_LOGGED_OUT_DATA, StoredField::LOGGED_OUT_USER_NAME, {loggedOutUserName});
}

void LoginInformation::clearLogin() {
    if (_loggedIn) IPlayerService::current().logout();
    _loggedIn = false;
    _crowns = 0;
    _hasArtFailed = false;
    _userName = DEFAULT_USER_NAME;
    _clientSessionId.clear();
    SharedObjectManager::getInstance().clearObject(SHARED_OBJECT_PLAYER_INFO);
    restoreLoggedOutData();

    MapScoreInformation& scores = MapScoreInformation::getInstance();
    scores.clearPetMapScoreData();
    scores.restoreLoggedOutMapScores();
    ProjectSettings::getInstance().reloadPetData = false;
    _sessionTimer.deactivate();
}

void LoginInformation::logOut() {
    clearLogin();
    // Otherwise a guest would play with this account's pet, and the next account might be taken for its owner.
    SelectedCharacterInformation::getInstance().clear();
    SelectedPetInformation::getInstance().clear();
}

void LoginInformation::clearWebSession() {
    _sessionId.clear();
    _sessionToken.clear();
    SharedObjectManager::getInstance().clearObject(SHARED_OBJECT_SESSION_DATA);
}

void LoginInformation::restoreLoggedOutData() {
    if (const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA)) {
        using namespace SharedObjectReader;
        loggedOutUserName = record->get(StoredField::LOGGED_OUT_USER_NAME).textOr("");
        _loggedOutMapsCompleted = getMapsCompletedList(*record).value_or(std::vector<std::string> {});
        _inventory = getAccountInventoryList(*record).value_or(Items {});
        _usedItems = getConsumedItemList(*record).value_or(Uses {});
    }
    _mapsCompleted = _loggedOutMapsCompleted;
    _forcedInventory.reset();
}

bool LoginInformation::hasSessionToken() const {
    return !_sessionToken.empty()
        || !storedField(SHARED_OBJECT_SESSION_DATA, StoredField::SESSION_TOKEN).textOr("").empty();
}

void LoginInformation::updateTimeStamp() {
    storeField(SHARED_OBJECT_SESSION_DATA, StoredField::TIME, {Device::current().clock().wallTime()});
}

void LoginInformation::setSessionTimeoutGameState(IBrackleGameState& screen) {
    if (_sessionTimer.active()) _sessionTimer.setActiveGameSession(&screen);
}

void LoginInformation::setCrowns(int crowns) {
    _crowns = crowns;
    storeField(SHARED_OBJECT_SESSION_DATA, StoredField::CROWNS, {_crowns});
}

void LoginInformation::setUserName(std::string name) {
    _userName = std::move(name);
    storeField(SHARED_OBJECT_USERNAME, StoredField::USER_NAME, {_userName});
}

std::string LoginInformation::storedUsername() const {
    return storedField(SHARED_OBJECT_USERNAME, StoredField::USER_NAME).textOr("");
}

bool LoginInformation::isNewMapCompletion(std::string_view mapId) const {
    return !contains(_mapsCompleted, mapId);
}

void LoginInformation::addMapCompleted(std::string_view mapId) {
    _mapsCompleted.emplace_back(mapId);
    // The copy may hold maps that the service has not taken yet. They must stay for the next login.
    for (const std::string& completed : _mapsCompleted)
        if (!contains(_loggedOutMapsCompleted, completed)) _loggedOutMapsCompleted.push_back(completed);
    storeMaps();
}

void LoginInformation::setMapsCompleted(std::vector<std::string> mapIds, std::vector<std::string> loggedOutMapIds) {
    _mapsCompleted = std::move(mapIds);
    _loggedOutMapsCompleted = std::move(loggedOutMapIds);
    storeMaps();
}

bool LoginInformation::completedMapsNeedReconciliation() const {
    const auto isMissing = [this](const std::string& mapId) { return !contains(_loggedOutMapsCompleted, mapId); };
    return _mapsCompleted.size() != _loggedOutMapsCompleted.size() || std::ranges::any_of(_mapsCompleted, isMissing);
}

const Items& LoginInformation::inventory() const {
    return _forcedInventory ? *_forcedInventory : _inventory;
}

Items& LoginInformation::currentInventory() {
    return _forcedInventory ? *_forcedInventory : _inventory;
}

void LoginInformation::updateInventory(Items items) {
    if (std::ranges::none_of(_usedItems, isBeingReported)) settleUnansweredReport(items);
    _inventory = std::move(items);
    // The service still counts the items whose use it has not been sent.
    for (const ConsumeItemInformation& use : ownUses())
        if (!isBeingReported(use)) takeOneUnit(_inventory, use.sku);
    _forcedInventory.reset();
    storeItems();
}

void LoginInformation::settleUnansweredReport(const Items& items) {
    // The service books a report as a whole or not at all, so one item that has become fewer is enough.
    const auto wasSentByUser = [this](const ConsumeItemInformation& use) { return wasSent(use) && isOwn(use); };
    const auto isBooked = [&](const ConsumeItemInformation& use) {
        return wasSentByUser(use) && countOfItem(items, use.sku) < use.stockWhenSent;
    };
    if (std::ranges::any_of(_usedItems, isBooked)) std::erase_if(_usedItems, wasSentByUser);
    for (ConsumeItemInformation& use : _usedItems)
        if (isOwn(use)) use.stockWhenSent = 0;
}

bool LoginInformation::isOwn(const ConsumeItemInformation& use) const {
    return use.owner == loggedOutUserName || use.owner.empty();
}

LoginInformation::Uses LoginInformation::ownUses() const {
    Uses uses = _usedItems;
    std::erase_if(uses, [this](const ConsumeItemInformation& use) { return !isOwn(use); });
    return uses;
}

bool LoginInformation::hasConsumedInventoryItems() const {
    return !ownUses().empty();
}

bool LoginInformation::hasInventoryItem(std::string_view sku) const {
    return indexOfItem(inventory(), sku) >= 0;
}

int LoginInformation::getInventoryItemCount(std::string_view sku) const {
    return countOfItem(inventory(), sku);
}

std::vector<std::string> LoginInformation::assetPaths() const {
    std::vector<std::string> paths;
    for (const GameInventoryItemData& item : inventory()) {
        paths.insert(paths.end(), item.assetPaths.begin(), item.assetPaths.end());
    }
    return paths;
}

void LoginInformation::flagInventoryGraphicLoadError(std::string_view path) {
    const std::string& base = ProjectSettings::getInstance().service.serverURLBase;
    const std::string_view barePath = path.starts_with(base) ? path.substr(base.size()) : path;
    Items& items = currentInventory();
    const auto owner = std::find_if(items.rbegin(), items.rend(), [&](const GameInventoryItemData& item) {
        return item.hasLoadPath(path) || item.hasLoadPath(barePath);
    });
    if (owner != items.rend()) {
        owner->failedGraphicLoad = true;
        _hasArtFailed = true;
    }
    ErrorReporter::getInstance().reportWarning("Unable to load DLC at path: " + base + std::string(barePath));
}

std::vector<std::string> LoginInformation::getInventoryErrorNames() const {
    std::vector<std::string> names;
    for (const GameInventoryItemData& item : inventory()) {
        if (item.failedGraphicLoad) names.push_back(item.name);
    }
    std::ranges::reverse(names);
    return names;
}

void LoginInformation::consumeInventoryItem(std::string_view sku, const ItemUse& use) {
    if (!hasInventoryItem(sku)) return;
    // The caller's code may be a view into the very item that goes away.
    ConsumeItemInformation& taken = _usedItems.emplace_back(describeUse(sku, use));
    taken.owner = loggedOutUserName;
    const std::string& code = taken.sku;
    takeOneUnit(_inventory, code);
    if (_forcedInventory) takeOneUnit(*_forcedInventory, code);
    storeItems();
}

void LoginInformation::processConsumedItemList(UploadCallback callback) {
    if (!_loggedIn || !hasConsumedInventoryItems()) {
        callback(true, 0, "");
        return;
    }
    IPlayerService& service = IPlayerService::current();
    // A second request would have the same items charged twice.
    if (service.isUploadingUsedItems()) {
        _uploadCallbacks.add(std::move(callback));
        return;
    }
    // Whoever waited for an upload that was cancelled hears nothing.
    _uploadCallbacks = {};
    _uploadCallbacks.add(std::move(callback));
    forgetRunningReport();
    if (!hasUnsettledReport()) {
        uploadUsedItems();
        return;
    }
    service.refreshInventory([this](const IPlayerService::Outcome& outcome) {
        if (outcome.kind != IPlayerService::Outcome::Kind::Complete || !_loggedIn || !hasConsumedInventoryItems()) {
            tellOutcome(outcome);
        } else if (hasUnsettledReport()) {
            // The answer has brought no inventory, so the same uses could be charged twice.
            tellOutcome(
                {IPlayerService::Outcome::Kind::Refused, ErrorCodes::GENERIC,
                 std::string(ErrorCodes::GENERIC_MESSAGE)});
        } else {
            uploadUsedItems();
        }
    });
}

bool LoginInformation::hasUnsettledReport() const {
    return std::ranges::any_of(ownUses(), wasSent);
}

void LoginInformation::forgetRunningReport() {
    for (ConsumeItemInformation& use : _usedItems) use.isBeingReported = false;
}

void LoginInformation::uploadUsedItems() {
    const Uses uses = ownUses();
    for (ConsumeItemInformation& use : _usedItems) {
        if (!isOwn(use)) continue;
        use.isBeingReported = true;
        const auto queued = std::ranges::count(uses, use.sku, &ConsumeItemInformation::sku);
        // The count comes from outside, so adding to it as an int could overflow.
        const double shownStock = countOfItem(_inventory, use.sku);
        use.stockWhenSent = toInt(shownStock + static_cast<double>(queued));
    }
    storeItems();
    // The stock is on the disk before the request leaves, since the game may be killed while it waits.
    Device::current().records().flushAll();
    IPlayerService::current().uploadUsedItems(
        uses, [this](const IPlayerService::Outcome& outcome) { finishUpload(outcome); });
}

void LoginInformation::finishUpload(const IPlayerService::Outcome& outcome) {
    using Kind = IPlayerService::Outcome::Kind;
    const bool success = outcome.kind == Kind::Complete;
    const bool isRejected = outcome.kind == Kind::Refused && outcome.code == RefusalCodes::USED_ITEMS_REJECTED;
    if (success || isRejected) {
        // What was used while the request was out waits for the next one.
        std::erase_if(_usedItems, isBeingReported);
        storeItems();
    }
    // The service still has what it will never book.
    if (isRejected) AccountSync::getInstance().markOutdated(AccountPart::CHARACTER);
    forgetRunningReport();
    tellOutcome(outcome);
}

void LoginInformation::tellOutcome(const IPlayerService::Outcome& outcome) {
    if (outcome.kind == IPlayerService::Outcome::Kind::Complete) {
        _uploadCallbacks.callAll(true, 0, "");
    } else {
        _uploadCallbacks.callAll(false, outcome.code, outcome.message);
    }
}

void LoginInformation::storeMaps() const {
    using SharedObjectReader::convertTexts;
    storeField(SHARED_OBJECT_SESSION_DATA, StoredField::MAPS_COMPLETED, convertTexts(_mapsCompleted));
    storeField(SHARED_OBJECT_LOGGED_OUT_DATA, StoredField::MAPS_COMPLETED, convertTexts(_loggedOutMapsCompleted));
}

void LoginInformation::storeItems() const {
    using namespace SharedObjectReader;
    storeField(SHARED_OBJECT_SESSION_DATA, StoredField::INVENTORY, convertAccountInventory(inventory()));
    const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA);
    if (!record) return;
    record->set(StoredField::INVENTORY, convertAccountInventory(_inventory));
    record->set(StoredField::CONSUMED_ITEMS, convertConsumedItems(_usedItems));
}

void LoginInformation::storeSession() const {
    const auto record = openRecord(SHARED_OBJECT_SESSION_DATA);
    if (!record) return;
    record->set(StoredField::SESSION_ID, {_sessionId});
    record->set(StoredField::SESSION_TOKEN, {_sessionToken});
    record->set(StoredField::SESSION_USER, {_userName});
    record->set(StoredField::CLIENT_SESSION_ID, {_clientSessionId});
    record->set(StoredField::MAPS_COMPLETED_AT_LOGIN, SharedObjectReader::convertTexts(_mapsCompleted));
    record->set(StoredField::IS_SUBSCRIBER, {_isSubscriber});
    record->set(StoredField::TIME, {Device::current().clock().wallTime()});
    record->set(StoredField::CROWNS, {_crowns});
}
