#pragma once

#include <string>
#include <string_view>

/// The answers that calls get in test mode. They have the form of the service's own, with its oddities: repeated ids,
/// missing and empty elements, fields in varying order. Those that take a client session id echo it.
namespace MockData {

std::string getSystemInfo();
std::string getFirstRun();
std::string getIsValidLogin(std::string_view clientSessionId);
std::string getIsContractValid();
/// An account with eleven items, two characters and five pets.
std::string getLoginMinigame();
/// Says that exactly these maps are completed.
std::string getMapsCompleted(std::string_view mapIds);

std::string getPetList(std::string_view clientSessionId);
std::string getCharList(std::string_view clientSessionId);
/// Holds the balance alone, so the account owns no items afterwards.
std::string getUpdateCharacterData();
std::string getUsePetSnack(std::string_view clientSessionId);

std::string getStartMinigame(std::string_view clientSessionId);
std::string getPetTrainingRewards(std::string_view clientSessionId);
std::string getCheckHighScore();
/// Test mode itself refuses used items with getError().
std::string getConsumeInventoryItem();

std::string getCrownShopInventory(std::string_view clientSessionId);
std::string getCrownsPricing(std::string_view clientSessionId);
std::string getPetNames();
std::string getBuyEnergy(std::string_view clientSessionId);
std::string getBuyCrownShopItem(std::string_view clientSessionId);
std::string getBuyPetSnackPack(std::string_view clientSessionId);

/// The refusal of any call.
std::string getError(int code, std::string_view message);

// Answers to calls that this build never makes.

/// A prize code, as "name=value" pairs joined by "&".
std::string getCheckHighScoreForCode();
/// The refusal of a prize code, as "name=value" pairs joined by "&".
std::string getCheckHighScoreError();
/// The bundles of crowns that an app store sells, in the form of a catalogue.
std::string getCrownBundles(std::string_view clientSessionId);
/// The app store's own list of the same bundles.
std::string getAppStoreProducts();
/// The balance after a purchase in the app store.
std::string getVerifyAppStorePurchase();

} // namespace MockData
