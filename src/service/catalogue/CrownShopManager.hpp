#pragma once

#include "base/Event.hpp"
#include "player/records/CrownShopItemData.hpp"
#include "service/ServiceCall.hpp"
#include "service/transport/IServerComReceiver.hpp"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The products that the service sells for crowns, as one list for each store. The game's store is CROWN_SHOP_ID.
///
/// A load ends with one of the four outcomes of a call, so listen with a ServiceCall first. In test mode the outcome
/// comes before the function returns. A load that is asked for while another one runs is dropped, and its caller hears
/// the outcome of the running one.
///
/// Queries hand out copies. For a store that is unknown or not loaded they give nothing.
class CrownShopManager : public EventSource {
public:
    using Products = std::vector<CrownShopItemData>;

    static CrownShopManager& getInstance();

    /// Drops the store's list and fetches it for the current login and character.
    void loadInventory(std::string_view storeId);
    /// Fetches the selected character's snacks, and then the list. When the snacks fail, that is the outcome. Without a
    /// character, and in test mode, it is the same as loadInventory().
    void loadUserSnackData(std::string_view storeId);
    /// Drops the store's list. Its categories stay.
    void clearInventory(std::string_view storeId);

    /// Whether a load of this store has ever begun.
    bool hasStoreId(std::string_view storeId) const { return _stores.contains(storeId); }
    bool hasLoadedInventory(std::string_view storeId) const;

    /// All products in the stored order.
    Products getInventory(std::string_view storeId) const;
    /// The products of this sales type, in the reverse of the stored order.
    Products getProductsInCategory(std::string_view storeId, std::string_view salesType) const;
    /// By their featured order, with those that have none last. Among equals the cheaper comes first.
    Products getFeaturedProducts(std::string_view storeId) const;
    /// What a tab of the shop shows, first card first. Products that demand a newer build are left out.
    Products getProductsOnTab(std::string_view storeId, std::string_view category) const;

    /// The sales types in the last accepted answer.
    std::vector<std::string> getCategories(std::string_view storeId) const;
    /// The categories that a complete catalogue has, in the order of their tabs. Pets need a selected character.
    static std::vector<std::string_view> expectedCategories();
    /// CROWN_SHOP_FEATURED, followed by the expected categories that the store has.
    std::vector<std::string_view> getTabs(std::string_view storeId) const;
    /// Notes in the service's log each of these categories that the store lacks.
    void verifyExpectedCategories(const std::vector<std::string_view>& expected, std::string_view storeId) const;

    /// Sorts the stored list by sales-type order, with those that have none last. Among equals the cheaper comes first.
    void orderProductsBySalesTypeOrder(std::string_view storeId);
    /// Sorts the stored list with the dearest product first.
    void orderProductsByPrice(std::string_view storeId);

    static bool isSnackItem(std::string_view sku);
    /// Turns the two snack packs into products of the pets' tab, with texts and pictures. The service sends their sale
    /// id in place of the sale price, which is put right here. It changes each loaded list only once.
    void updateSnackPackItemsHack(std::string_view storeId);

private:
    struct Store {
        /// It has no value while the store is not loaded.
        std::optional<Products> products;
        std::vector<std::string> categories;
        bool snackPacksUpdated = false;
    };

    CrownShopManager() = default;

    Store* findLoaded(std::string_view storeId);
    bool isLoading() const;
    void await(EventSource& receiver, std::function<void(const ServerComEvent&)> complete);
    void keep(const std::string& storeId, const Products& products);

    std::map<std::string, Store, std::less<>> _stores;
    ServiceCall _call;
    /// The receiver of the request that was made last.
    ReceiverPointer _receiver;
};
