/*
 * Checks how store items are cut into pages of four, using the joined item numbers as the expected
 * text. Page numbers wrap both ways: with 8 items, page -1 shows "4567" and page 2 shows "0123".
 * An empty list still counts as one page.
 */
#include "screens/shop/pages/StorePages.hpp"

#include "base/Numbers.hpp"

#include <gtest/gtest.h>

TEST(StorePages, PagesHoldFourAndWrapAround) {
    const struct {
        int itemCount, page, pageCount;
        std::string shown;
    } cases[] {
        {0, 0, 1, ""},   {0, -1, 1, ""},    {4, 1, 1, "0123"},  {5, 1, 2, "4"},
        {5, -1, 2, "4"}, {8, 2, 2, "0123"}, {8, -1, 2, "4567"}, {12, 2, 3, "891011"},
    };
    for (const auto& [itemCount, page, pageCount, shown] : cases) {
        std::vector<CrownShopItemData> items;
        for (int i = 0; i < itemCount; ++i) items.push_back({.sku = toText(i)});
        std::string skus;
        for (const CrownShopItemData& item : itemsOnPage(items, page)) skus += item.sku;
        EXPECT_EQ(skus, shown) << itemCount << " items, page " << page;
        EXPECT_EQ(pageCountFor(items.size()), pageCount) << itemCount << " items";
    }
}
