#pragma once

#include "screens/common/FadingScreen.hpp"
#include "screens/shop/pages/IPageableStore.hpp"
#include "screens/shop/purchase/IDetailDisplay.hpp"
#include "service/ServiceCall.hpp"

/// The overlay in which crowns buy map packs, guardians, pets, snack packs and power-ups.
///
/// It is opened with the category to show first, or with none for the first tab. Each opening fetches the catalogue
/// and the balance anew. A player who is not logged in is sent to the login first.
class CrownShop final : public FadingScreen, public IPageableStore, public IPurchaseHost {
public:
    CrownShop();

    /// The panel always grows, also when a quick display is asked for.
    void display(std::string_view category = {}, bool quick = false) override;

    void moveNext() override;
    void movePrevious() override;
    void showPurchaseScreen(const CrownShopItemData& item, bool alreadyPurchased) override;

    void buyItem(const CrownShopItemData& item, int quantity) override;
    void buyPet(const CrownShopItemData& item, PetName name) override;
    void buySnack(const CrownShopItemData& item) override;
    void removePurchaseScreen() override;
    void close() override;

private:
    struct View;
    View& view() const;

    void build(std::string_view category) override;
    void opened() override;
    void step(double offset) override;
    void leaving() override;
    void released() override;
    void beginWayIn() override {}
    bool stepWayIn(double offset) override;
    bool stepWayOut(double offset) override;

    void fetchCatalogue();
    void fetchCrowns();
    void fetchPetNames();
    void finishFetching();

    /// Shows that a purchase is on its way. Returns false when the panel may not start one now.
    bool beginPurchase();
    CallOutcomes purchaseOutcomes(std::function<void()> complete);
    void loadPurchasedArt();
    /// Shows what the player owns now, on the page that was open before.
    void browseOn();
    void revealSnackPack();
    void explainRefusal(const ServerComErrorEvent& refusal);
    void refreshDisplay();
    void reloadCrownShop();
};
