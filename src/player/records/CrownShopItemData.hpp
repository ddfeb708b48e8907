#pragma once

#include <string>
#include <string_view>

/// One product of the item shop's catalogue.
struct CrownShopItemData {
    /// The price of a product that cannot be bought now.
    static constexpr double UNAVAILABLE = -1;

    std::string productId {};
    std::string gameId {};
    std::string saleId {};
    /// The item code. It is compared with the account's items to find what the player owns.
    std::string sku {};
    double basePrice = 0; // Crowns.
    /// The crowns that are charged. The product is on sale when this differs from the base price.
    double salePrice = 0;
    /// The name on one line, for headers and questions.
    std::string name {};
    /// The name with its line breaks, for the title of a card.
    std::string nameWithWhiteSpace {};
    std::string description {};
    std::string detailDescription {}; // HTML text.
    std::string detailImagePath {};
    std::string detailImageHighResPath {};
    /// The shop's category, such as "MAP".
    std::string salesType {};
    std::string bannerType {};
    std::string itemArtPath {};
    std::string itemHighResArtPath {};
    std::string school {};
    std::string pedigree {};
    bool isFeatured = false;
    std::string iTunesProductId {};
    std::string currencyType {};
    int featuredOrder = 0;
    int salesTypeOrder = 0;
    /// The most units that an account may own. With 1 or less the product is bought once.
    int maxQuantity = 0;
    /// The oldest version of the game that may offer the product. When it is empty, every version may.
    std::string minimumReleaseVersion {};

    /// Sets both names from the catalogue's, in which two or more white-space characters stand for a line break.
    void setCatalogueName(std::string_view catalogueName);
    /// Takes over the texts that are not empty in the other product, and its prices and limit unless they are 0. The
    /// places in the categories and the minimum version stay.
    void updateData(const CrownShopItemData& other);
};
