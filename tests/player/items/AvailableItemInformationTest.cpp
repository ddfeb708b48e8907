/*
 * Checks that each load of prices reports its completion, even a failed one, and which lists count
 * as loaded.
 */
#include "player/items/AvailableItemInformation.hpp"

#include "player/PlayerTest.hpp"

TEST(AvailableItemInformation, EveryLoadCompletesButOnlyGoodPricesCountAsLoaded) {
    FakeService service;
    AvailableItemInformation& prices = AvailableItemInformation::getInstance();
    int completions = 0;
    const Listening listening = prices.on(EventType::COMPLETE, [&] { ++completions; });
    const auto load = [&](std::vector<ItemData> items) {
        prices.loadItems();
        // The list comes in while the request is still open; the answer then completes the load.
        prices.populateItems(std::move(items));
        service.answer();
        return prices.itemsLoaded();
    };

    EXPECT_FALSE(load({}));
    EXPECT_FALSE(load({{"elixir", "1", 120}, {"pack", "2", -1}}));
    EXPECT_NE(prices.getItemByTemplateId("pack"), nullptr);
    // A price of 0 is good, a negative one is not. Of two entries with one template id the first
    // is found.
    EXPECT_TRUE(load({{"elixir", "1", 120}, {"elixir", "2", 0}}));
    EXPECT_EQ(prices.getItemByTemplateId("elixir")->price, 120);

    prices.loadItems();
    service.loseConnection();
    EXPECT_FALSE(prices.itemsLoaded());
    // A failed load also drops the prices of the load before.
    EXPECT_EQ(prices.getItemByTemplateId("elixir"), nullptr);
    EXPECT_EQ(completions, 4);
}
