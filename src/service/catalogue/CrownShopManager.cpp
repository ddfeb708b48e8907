/*
 * Fetches the crown shop's products, keeps them for each store and answers the screens' queries
 * from that copy. All stores share one ServiceCall, so one load runs at a time; a load with snacks
 * is two requests in a row. An accepted answer goes through `keep`, which replaces the store's
 * entry, and only then do the listeners hear of it. The sorts and the snack pack update change the
 * kept list in place, so they take effect only after a load and are lost with the next one.
 */
#include "service/catalogue/CrownShopManager.hpp"

#include "base/Numbers.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/session/LoginInformation.hpp"
#include "service/calls/BrackleRequester.hpp"
#include "service/calls/ServerRequester.hpp"
#include "service/catalogue/CrownShopInventoryReceiver.hpp"
#include "service/receivers/Receivers.hpp"
#include "service/samples/MockData.hpp"
#include "service/transport/ServerCommunicationManager.hpp"
#include "settings/ItemCodes.hpp"
#include "settings/ProjectSettings.hpp"
#include "settings/ServiceCodes.hpp"

#include <algorithm>
#include <memory>
#include <tuple>
#include <utility>

namespace {

struct SnackPack {
    std::string_view sku;
    std::string_view artName;
    std::string_view detailDescription;
    int salesTypeOrder;
};

constexpr SnackPack SNACK_PACKS[] {
    {PRODUCT_SNACK_PACK, "snackPack", "Feed Your Growing Pets to help Guard your Vido!", 101},
    {PRODUCT_MEGA_SNACK_PACK, "megaSnackPack", "Quickly Power Up Your Pets to help Guard your Vido!", 100},
};
constexpr std::string_view SNACK_PACK_ART_FOLDER = "/file/free/VERaduZuvuv/Crown-Shop/Munchwall/";
constexpr std::string_view SNACK_PACK_GAME_ID = "1004";

// The result points into the constant table, so it stays valid, or is null for any other product.
const SnackPack* findSnackPack(std::string_view sku) {
    const SnackPack* pack = std::ranges::find(SNACK_PACKS, sku, &SnackPack::sku);
    return pack == std::end(SNACK_PACKS) ? nullptr : pack;
}

void dressAsSnackPack(CrownShopItemData& product, const SnackPack& pack) {
    const std::string detail = std::string(SNACK_PACK_ART_FOLDER).append("Detail/").append(pack.artName);
    const std::string icon = std::string(SNACK_PACK_ART_FOLDER).append("Icon/icon_").append(pack.artName);
    product.detailDescription = pack.detailDescription;
    product.detailImagePath = detail + ".png";
    product.detailImageHighResPath = detail + "_high.png";
    product.itemArtPath = icon + ".png";
    product.itemHighResArtPath = icon + "_high.png";
    product.gameId = SNACK_PACK_GAME_ID;
    // The order of these two lines matters: the sale id must be taken out of `salePrice` before
    // the base price overwrites it. A sale price of 5012 and a base price of 300 end as sale id
    // "5012" and sale price 300.
    product.saleId = toText(product.salePrice);
    product.salePrice = product.basePrice;
    product.salesType = CROWN_SHOP_PETS;
    product.salesTypeOrder = pack.salesTypeOrder;
}

/// An order of 0 or below means that the product has none, and comes after all that have one.
void sortByOrder(CrownShopManager::Products& products, int CrownShopItemData::*order) {
    // False sorts before true, so products with an order lead. Orders 2, 0, 1 and -5 come out as
    // 1, 2 and then the other two, whose place is 0 for both and whose price decides.
    std::ranges::stable_sort(products, {}, [order](const CrownShopItemData& product) {
        const int place = std::max(product.*order, 0);
        return std::tuple(place == 0, place, product.salePrice);
    });
}

// An empty version means that the product demands nothing, and it is not compared.
bool demandsNewerBuild(const CrownShopItemData& product) {
    return !product.minimumReleaseVersion.empty() && !ProjectSettings::hasMinimumVersion(product.minimumReleaseVersion);
}

bool contains(const std::vector<std::string>& categories, std::string_view category) {
    return std::ranges::find(categories, category) != categories.end();
}

bool hasCharacter() {
    return SelectedCharacterInformation::getInstance().hasSelectedCharacter();
}

bool isTestMode() {
    return ProjectSettings::getInstance().build.serverTesting;
}

} // namespace

// The object is never deleted, so it outlives the other statics at exit.
CrownShopManager& CrownShopManager::getInstance() {
    static auto& instance = *new CrownShopManager;
    return instance;
}

void CrownShopManager::loadInventory(std::string_view storeId) {
    if (isLoading()) return;
    const std::string id(storeId);
    // This also creates the entry of a new store, which is what makes `hasStoreId` true from here
    // on. If the load fails, the store stays without a list.
    _stores[id].products.reset();

    const auto receiver = std::make_shared<CrownShopInventoryReceiver>();
    _receiver = receiver;
    // The list is stored before the event is sent, so a listener can query the store at once.
    await(*receiver, [this, id, receiver](const ServerComEvent& event) {
        keep(id, receiver->inventory());
        send(ServerComEvent(event.responseData));
    });
    // The sample answer is handled inside this call, so the listeners must be attached by now.
    if (isTestMode()) {
        receiver->responseComplete(MockData::getCrownShopInventory(LoginInformation::getInstance().clientSessionId()));
    } else {
        ServerRequester::makeGetCrownShopInventoryCall(id, receiver);
    }
}

void CrownShopManager::loadUserSnackData(std::string_view storeId) {
    if (isLoading()) return;
    if (!hasCharacter() || isTestMode()) {
        loadInventory(storeId);
        return;
    }
    const auto receiver = std::make_shared<BuySnackReceiver>();
    _receiver = receiver;
    // The snack answer itself is not used here; it only starts the second request. `loadInventory`
    // does nothing while `isLoading` is true, so the first call must count as finished when this
    // runs.
    await(*receiver, [this, id = std::string(storeId)](const ServerComEvent&) { loadInventory(id); });
    BrackleRequester::makeGetSnacksCall(receiver);
}

// `isWaiting` has to be asked first: `_receiver` is null until the first load sets it.
bool CrownShopManager::isLoading() const {
    // A screen may have cancelled the request for the snacks. No outcome comes then, and a new load must be possible.
    return _call.isWaiting() && ServerCommunicationManager::getInstance().hasRequestFor(*_receiver);
}

// The three failures go to the manager's own listeners unchanged. Only success differs between the
// two requests, so the caller supplies it.
void CrownShopManager::await(EventSource& receiver, std::function<void(const ServerComEvent&)> complete) {
    const auto passOn = [this](auto failure) { send(failure); };
    _call.listenTo(
        receiver, {.complete = std::move(complete), .refused = passOn, .ioError = passOn, .securityError = passOn});
}

// Categories are listed once each, in the order in which they first appear. Replacing the whole
// entry also resets `snackPacksUpdated`, so the fresh list can be updated again.
void CrownShopManager::keep(const std::string& storeId, const Products& products) {
    std::vector<std::string> categories;
    for (const CrownShopItemData& product : products)
        if (!contains(categories, product.salesType)) categories.push_back(product.salesType);
    _stores[storeId] = {.products = products, .categories = std::move(categories)};
}

// The pointer leads into a map entry. It stays valid when other stores are added, but a new load
// of this store changes what it shows.
CrownShopManager::Store* CrownShopManager::findLoaded(std::string_view storeId) {
    return hasLoadedInventory(storeId) ? &_stores.find(storeId)->second : nullptr;
}

void CrownShopManager::clearInventory(std::string_view storeId) {
    if (Store* store = findLoaded(storeId)) store->products.reset();
}

// A store whose answer held no products counts as loaded, because its list has a value, if an
// empty one.
bool CrownShopManager::hasLoadedInventory(std::string_view storeId) const {
    const auto store = _stores.find(storeId);
    return store != _stores.end() && store->second.products;
}

CrownShopManager::Products CrownShopManager::getInventory(std::string_view storeId) const {
    const auto store = _stores.find(storeId);
    return store == _stores.end() ? Products() : store->second.products.value_or(Products());
}

CrownShopManager::Products CrownShopManager::getProductsInCategory(
    std::string_view storeId, std::string_view salesType) const {
    Products products = getInventory(storeId);
    std::erase_if(products, [&](const CrownShopItemData& product) { return product.salesType != salesType; });
    std::ranges::reverse(products);
    return products;
}

CrownShopManager::Products CrownShopManager::getFeaturedProducts(std::string_view storeId) const {
    Products products = getInventory(storeId);
    std::erase_if(products, [](const CrownShopItemData& product) { return !product.isFeatured; });
    sortByOrder(products, &CrownShopItemData::featuredOrder);
    return products;
}

CrownShopManager::Products CrownShopManager::getProductsOnTab(
    std::string_view storeId, std::string_view category) const {
    const bool isFeatured = category == CROWN_SHOP_FEATURED;
    Products products = isFeatured ? getFeaturedProducts(storeId) : getProductsInCategory(storeId, category);
    // `getProductsInCategory` has reversed the list, so this brings back the stored order. After
    // `orderProductsByPrice` a tab therefore starts with its dearest product, while the category
    // query starts with the cheapest.
    if (!isFeatured) std::ranges::reverse(products);
    std::erase_if(products, demandsNewerBuild);
    return products;
}

std::vector<std::string> CrownShopManager::getCategories(std::string_view storeId) const {
    const auto store = _stores.find(storeId);
    return store == _stores.end() ? std::vector<std::string>() : store->second.categories;
}

std::vector<std::string_view> CrownShopManager::expectedCategories() {
    std::vector categories {CROWN_SHOP_MAPS, CROWN_SHOP_TOWERS, CROWN_SHOP_PETS, CROWN_SHOP_CONSUMABLE};
    if (!hasCharacter()) std::erase(categories, CROWN_SHOP_PETS);
    return categories;
}

// The featured tab is there even for an unknown store. The others follow the order of
// `expectedCategories`, not that of the answer.
std::vector<std::string_view> CrownShopManager::getTabs(std::string_view storeId) const {
    const std::vector<std::string> categories = getCategories(storeId);
    std::vector tabs {CROWN_SHOP_FEATURED};
    for (const std::string_view category : expectedCategories())
        if (contains(categories, category)) tabs.push_back(category);
    return tabs;
}

void CrownShopManager::verifyExpectedCategories(
    const std::vector<std::string_view>& expected, std::string_view storeId) const {
    // A store that was never asked for is not reported. One whose load has begun but brought no
    // answer yet has no categories, so each expected one would be noted.
    if (!hasStoreId(storeId)) return;
    const std::vector<std::string> categories = getCategories(storeId);
    for (const std::string_view category : expected) {
        if (contains(categories, category)) continue;
        const std::string text = std::string(category).append(" ").append(ProjectSettings::gameName());
        ServerRequester::logMessage(LOG_CROWN_STORE_MISSING_CATEGORY, text);
    }
}

void CrownShopManager::orderProductsBySalesTypeOrder(std::string_view storeId) {
    if (Store* store = findLoaded(storeId)) sortByOrder(*store->products, &CrownShopItemData::salesTypeOrder);
}

// Products of equal price keep their order among themselves.
void CrownShopManager::orderProductsByPrice(std::string_view storeId) {
    if (Store* store = findLoaded(storeId))
        std::ranges::stable_sort(*store->products, std::greater(), &CrownShopItemData::salePrice);
}

bool CrownShopManager::isSnackItem(std::string_view sku) {
    return findSnackPack(sku) != nullptr;
}

void CrownShopManager::updateSnackPackItemsHack(std::string_view storeId) {
    Store* store = findLoaded(storeId);
    if (!store || store->snackPacksUpdated) return;
    // A second pass would take the corrected price for a sale id: the 300 from the example above
    // would replace "5012". The flag prevents that until `keep` stores a new list.
    store->snackPacksUpdated = true;
    for (CrownShopItemData& product : *store->products)
        if (const SnackPack* pack = findSnackPack(product.sku)) dressAsSnackPack(product, *pack);
}
