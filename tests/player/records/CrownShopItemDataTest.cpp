#include "player/records/CrownShopItemData.hpp"

#include <gtest/gtest.h>

TEST(CrownShopItemData, MergesOnlyWhatTheOtherProductHas) {
    CrownShopItemData product {.saleId = "1", .sku = "MAP", .basePrice = 10, .salePrice = 8, .maxQuantity = 1};
    product.updateData({.saleId = "2", .basePrice = -1, .name = " Big \t Map ", .isFeatured = true});

    EXPECT_EQ(product.saleId, "2");
    EXPECT_EQ(product.sku, "MAP");
    EXPECT_EQ(product.basePrice, -1);
    EXPECT_EQ(product.salePrice, 8);
    EXPECT_EQ(product.maxQuantity, 1);
    EXPECT_EQ(product.name, "Big Map");
    EXPECT_EQ(product.nameWithWhiteSpace, "Big Map");
    EXPECT_FALSE(product.isFeatured);
}
