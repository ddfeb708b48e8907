#pragma once

#include "platform/text/TextField.hpp"
#include "player/records/ItemData.hpp"
#include "screens/snacks/quickshops/QuickShop.hpp"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

/// The base of the quick shops whose prices come from AvailableItemInformation: energy and snack packs.
class PriceListShop : public QuickShop {
protected:
    /// A captioned field with a number and a crown at its right end.
    class CrownsField final : public Container {
    public:
        CrownsField(std::shared_ptr<class Clip> background, std::string_view name);
        void setText(std::string_view text);

    private:
        TextField* _text = nullptr;
    };

    struct FormView : ShopView {
        /// The form begins with the field "balance" and the button that leads to the crowns page, both not yet placed.
        FormView(PriceListShop& screen, std::string_view addCrownsId);

        /// Reads the price list. It is called again after a price has changed.
        virtual void showPrices() = 0;
        /// Shows the sign "shopClosed" at this place, if purchasing is switched off.
        void addShopClosedSign(Point middle);

        CrownsField& balance;
        IButton& addCrowns;
        Listening priceList;
    };

    /// The parts are those of ScreenTraits. The balance is always fetched.
    PriceListShop(std::string_view name, int accountParts);

    /// The entry of the price list. It has no value when the item is missing or costs nothing, which means unavailable.
    static std::optional<ItemData> offerFor(std::string_view templateId);
    static std::string priceText(const std::optional<ItemData>& offer);
    static bool canPay(const ItemData& offer);

    void pricesOutdated(std::string_view notice) override;

private:
    void balanceFetched() override;

    void loadPrices();
    void showPrices();
};
