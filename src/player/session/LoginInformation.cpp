#include "player/session/LoginInformation.hpp"

#include "base/ErrorReporter.hpp"
#include "base/Strings.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/LastIndex.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/RecordNames.hpp"

#include <algorithm>
#include <utility>

namespace {

/// A token without a bar holds no name. It is a secret, and must never be shown in place of one.
std::string userNameOf(const LoginData& login) {
    const std::size_t bar = login.sessionToken.find('|');
    if (bar != 0 && bar != std::string::npos) return login.sessionToken.substr(0, bar);
    return login.userName.empty() ? std::string(DEFAULT_USER_NAME) : login.userName;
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
        .wavesCompleted = use.wavesCompleted,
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
    std::vector<std::string> mapIds = std::exchange(login.mapsCompleted, {});
    Inventory items = std::exchange(login.inventory, {});
    beginSession(std::move(login));
    _maps.beginLogin(_userName, std::move(mapIds));
    _usedItems.forgetCancelledReport();
    updateInventory(std::move(items));
    storeSession();
}

void LoginInformation::restoreLogin(LoginData login) {
    std::vector<std::string> mapIds = std::exchange(login.mapsCompleted, {});
    Inventory items = std::exchange(login.inventory, {});
    beginSession(std::move(login));
    _maps.resumeLogin(_userName, std::move(mapIds));
    _inventory = std::move(items);
    _forcedInventory.reset();
    storeItems();
    storeSession();
}

void LoginInformation::beginSession(LoginData login) {
    const std::string shownName = userNameOf(login);
    // A service may log in by something other than the name that it shows, so the next form offers what was typed.
    const bool isTypedName = !login.userName.empty() && lowerCase(login.userName) != lowerCase(shownName);
    const std::string& nextName = isTypedName ? login.userName : shownName;
    if (isKnownUser(nextName)) setUserName(nextName);
    storeField(SHARED_OBJECT_SESSION_DATA, StoredField::SESSION_USER, {login.userName});
    _userName = shownName;
    _sessionId = std::move(login.sessionId);
    _clientSessionId = std::move(login.clientSessionId);
    _sessionToken = std::move(login.sessionToken);
    _crowns = login.crowns;
    _isSubscriber = login.isSubscriber;
    loggedOutUserName = _userName;
    storeField(SHARED_OBJECT_LOGGED_OUT_DATA, StoredField::LOGGED_OUT_USER_NAME, {loggedOutUserName});
    _usedItems.claimThoseWithoutOwner();

    _loggedIn = true;
    _sessionTimer.activate();
    MapScoreInformation::getInstance().setSelectedPet(NO_PETS_SCORE_ID);
    ProjectSettings::getInstance().optionCodesSelected = false;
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

void LoginInformation::logOutByChoice() {
    logOut();
    clearWebSession();
    _maps.forgetOwner();
}

void LoginInformation::clearWebSession() {
    _sessionId.clear();
    _sessionToken.clear();
    SharedObjectManager::getInstance().clearObject(SHARED_OBJECT_SESSION_DATA);
}

void LoginInformation::restoreLoggedOutData() {
    if (const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA)) {
        loggedOutUserName = record->get(StoredField::LOGGED_OUT_USER_NAME).textOr("");
        _inventory = SharedObjectReader::getAccountInventoryList(*record).value_or(Inventory {});
    }
    _maps.restore();
    _usedItems.restore();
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
    return std::ranges::find(mapsCompleted(), mapId) == mapsCompleted().end();
}

void LoginInformation::setMapsCompleted(std::vector<std::string> mapIds) {
    if (_loggedIn) _maps.setListed(std::move(mapIds));
}

const Inventory& LoginInformation::inventory() const {
    return _forcedInventory ? *_forcedInventory : _inventory;
}

Inventory& LoginInformation::currentInventory() {
    return _forcedInventory ? *_forcedInventory : _inventory;
}

void LoginInformation::updateInventory(Inventory items) {
    _inventory = _usedItems.withoutUses(std::move(items));
    _forcedInventory.reset();
    storeItems();
}

bool LoginInformation::hasInventoryItem(std::string_view sku) const {
    return lastIndexOf(inventory(), &GameInventoryItemData::sku, sku) >= 0;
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
    Inventory& items = currentInventory();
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
    const std::string code(sku);
    _usedItems.add(describeUse(code, use));
    takeOneUnit(_inventory, code);
    if (_forcedInventory) takeOneUnit(*_forcedInventory, code);
    storeItems();
}

void LoginInformation::storeItems() const {
    using SharedObjectReader::convertAccountInventory;
    storeField(SHARED_OBJECT_SESSION_DATA, StoredField::INVENTORY, convertAccountInventory(inventory()));
    storeField(SHARED_OBJECT_LOGGED_OUT_DATA, StoredField::INVENTORY, convertAccountInventory(_inventory));
}

void LoginInformation::storeSession() const {
    const auto record = openRecord(SHARED_OBJECT_SESSION_DATA);
    if (!record) return;
    record->set(StoredField::SESSION_ID, {_sessionId});
    record->set(StoredField::SESSION_TOKEN, {_sessionToken});
    record->set(StoredField::CLIENT_SESSION_ID, {_clientSessionId});
    record->set(StoredField::MAPS_COMPLETED_AT_LOGIN, SharedObjectReader::convertTexts(mapsCompleted()));
    record->set(StoredField::IS_SUBSCRIBER, {_isSubscriber});
    record->set(StoredField::TIME, {Device::current().clock().wallTime()});
    record->set(StoredField::CROWNS, {_crowns});
}
