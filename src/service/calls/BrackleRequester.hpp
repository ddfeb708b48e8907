#pragma once

#include "service/transport/IServerComReceiver.hpp"

#include <string>
#include <string_view>
#include <vector>

struct ConsumeItemInformation;

/// Whether a refresh asks for the crowns and items of the account alone, or for the selected character too.
enum class AccountOnly { No, Yes };

/// All calls of the web service. The caller passes what only it knows; ids, score and platform are gathered here.
///
/// The outcome reaches the receiver, whose class each comment names; get one from a ServiceCall. In test mode nothing
/// is sent, and the receiver has handled a sample answer before the function returns.
namespace BrackleRequester {

// The session.

/// For a LoginReceiver. Screens log in through LoginHandler.
void makeLoginCall(std::string_view userName, std::string_view password, const ReceiverPointer& receiver);
/// For a LoginReceiver. An empty token means that of the last login, in memory or on the device.
void makeLoginWithSessionTokenCall(const ReceiverPointer& receiver, std::string_view token = "");
/// Nobody hears the answer.
void makeLogoutCall();
/// For a ValidLoginReceiver. An empty id means that of the current login.
void makeIsValidCall(std::string_view sessionId, std::string_view clientSessionId, const ReceiverPointer& receiver);
/// For a SystemInfoReceiver.
void makeGetSystemInfoCall(const ReceiverPointer& receiver);
/// For an IsContractValidReceiver.
void makeIsContractValidCall(const ReceiverPointer& receiver);
/// For a FirstRunReceiver.
void makeFirstRunCall(const ReceiverPointer& receiver);
/// For a MapsCompletedReceiver. The map ids are joined by commas.
void makeMapsCompletedCall(std::string_view mapIds, const ReceiverPointer& receiver);

// Characters and pets.

/// For a PetListReceiver.
void retrievePetList(const ReceiverPointer& receiver);
void retrieveCharacterList(const ReceiverPointer& receiver);
/// For an UpdateCharacterReceiver.
void makeUpdateCharacterCall(AccountOnly accountOnly, const ReceiverPointer& receiver);
/// For a UseSnackReceiver. The snack id "0" sends the pet home unfed.
void makeUseSnackCall(std::string_view snackId, const ReceiverPointer& receiver);

// A played map. The medal is "gold", "silver", "bronze", "consolation" or empty.

/// For a StartMinigameReceiver.
void makeStartMinigameCall(std::string_view mapId, const ReceiverPointer& receiver);
/// For a StartMinigameForCodesReceiver.
void makePlayForCodesStartMinigameCall(std::string_view mapId, const ReceiverPointer& receiver);
/// For a PetTrainingRewardsReceiver. It reports the current score for the last played map.
void makePetTrainingRewardsCall(
    bool mapComplete, int wavesRemaining, std::string_view medal, const ReceiverPointer& receiver);
/// For a PetTrainingRewardsReceiver.
void makeQuitMapCall(int wavesRemaining, std::string_view mapId, const ReceiverPointer& receiver);
/// For a HighScoreCheckReceiver. It claims the prizes for the current score.
void makeCheckHighScoreCall(
    std::string_view mapId, int wavesRemaining, std::string_view medal, const ReceiverPointer& receiver);
/// For a ConsumeInventoryItemReceiver. Screens use `processConsumedItemList` of LoginInformation.
void makeConsumeInventoryItemCall(const std::vector<ConsumeItemInformation>& items, const ReceiverPointer& receiver);

// The shops. A price is in crowns, for one unit.

/// For a CrownsPricesReceiver. Screens use `loadItems` of AvailableItemInformation.
void makeGetCrownsPricesCall(const ReceiverPointer& receiver);
/// For a BuyEnergyReceiver.
void makeBuyEnergyCall(int price, std::string_view saleId, const ReceiverPointer& receiver);
/// For a BuyCrownShopItemReceiver.
void makeBuyCrownShopItemCall(
    std::string_view productId, std::string_view saleId, int price, const ReceiverPointer& receiver, int quantity = 1);
/// For a BuyCrownShopItemReceiver. The indexes come from `petIndexesA` and `petIndexesC` of the settings.
void makeBuyCrownShopPetCall(
    std::string_view productId, std::string_view saleId, int price, int firstNameIndex, int secondNameIndex,
    const ReceiverPointer& receiver);
/// For a BuySnackReceiver.
void makeBuySnackCall(std::string_view templateId, std::string_view saleId, int price, const ReceiverPointer& receiver);
/// Fetches the character's snacks, for a BuySnackReceiver. It is a purchase of nothing.
void makeGetSnacksCall(const ReceiverPointer& receiver);
/// For a PetNamesReceiver.
void getPetNames(const ReceiverPointer& receiver);

/// Writes a note into the service's log. Nobody hears the answer.
void logMessage(std::string_view type, std::string_view text);

/// From now on every request fails when it has no outcome ten seconds after it was sent.
void activateMobileTimeout();
/// Cancels the call that was made last, whoever made it. Its receiver is told nothing.
void cancelLastRequest();
/// The service's word for a medal, such as "GOLD". Anything that is no medal gives "LOSS".
std::string_view getPlayResultType(std::string_view medal);
/// Whether a session check that failed with this code may be repeated instead of ending the session.
bool isThreeStrikesError(int code);
/// Tells a hosting web page of an event such as "Purchase/Energy". On a device there is no page, so nothing happens.
inline void reportAnalytics([[maybe_unused]] std::string_view eventPath) {}

} // namespace BrackleRequester
