#pragma once

#include "base/Xml.hpp"
#include "player/records/CharacterData.hpp"
#include "player/records/CrownShopItemData.hpp"
#include "player/records/GameInventoryItemData.hpp"
#include "player/records/ItemData.hpp"
#include "player/records/MapScoreData.hpp"
#include "player/records/PetData.hpp"
#include "player/records/RewardPrizeData.hpp"
#include "player/records/SnackData.hpp"

#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Reads the web service's answers into values and records. `answer` is the root element that readXml() gives.
///
/// Nothing here fails or judges an answer. Whatever is absent has a value: empty, false or 0, unless a comment or the
/// record says otherwise. Of an element that is repeated where one is expected, the first counts.
namespace ServerResponseParser {

// Status and session.

/// Whether the raw text is a refusal: it holds "FAIL=" somewhere.
bool checkAuthenticationFail(std::string_view text);
/// The raw text between its first "=" and the next one.
std::string getAuthenticationFailMessage(std::string_view text);
/// The status code, or -1 when it is absent or empty.
int getCode(const XmlNode& answer);
/// The message of a failed call for the player, or the technical one while displayErrorMessages is on.
std::string getMessage(const XmlNode& answer);
/// The same, but empty when the answer is null.
std::string getMessage(const XmlNode* answer);
std::string getClientSessionId(const XmlNode& answer);
std::string getSessionId(const XmlNode& answer);
std::string getSessionToken(const XmlNode& answer);
bool getIsSubscriber(const XmlNode& answer);
std::string getCurrentGameId(const XmlNode& answer);
std::string getMinimumVersion(const XmlNode& answer);
std::string getLastCharId(const XmlNode& answer);
std::string getLastPetId(const XmlNode& answer);
std::string getEquippedPetId(const XmlNode& answer);

// What an answer holds.

bool hasCharacterUpdate(const XmlNode& answer);
bool hasPetUpdate(const XmlNode& answer);
bool hasInventoryUpdate(const XmlNode& answer);
bool hasCrownsBalanceUpdate(const XmlNode& answer);
bool hasMapScores(const XmlNode& answer);
bool hasHighScore(const XmlNode& answer);

// Records and lists. A list is empty when the answer has nothing for it.

std::vector<std::string> getMapsCompleted(const XmlNode& answer);
/// The scores in the root or in one PetData element. An entry that lacks its map or its score is left out.
std::vector<MapScoreData> getMapScores(const XmlNode& element);
std::vector<CharacterData> getCharacterData(const XmlNode& answer);
/// A pet whose level at the service is below 0 is left out, so this may be empty although hasPetUpdate() is true.
std::vector<PetData> getPetData(const XmlNode& answer);
std::vector<GameInventoryItemData> getAccountInventory(const XmlNode& answer);
int getCrownsBalance(const XmlNode& answer);
/// The quick shops' price list. The answer to the call of this name is read by getCrownShopInventory().
std::vector<ItemData> getCrownShopItems(const XmlNode& answer);
/// The item shop's catalogue. A price that is no finite number reads as unavailable.
std::vector<CrownShopItemData> getCrownShopInventory(const XmlNode& answer);
std::vector<SnackData> getSnackData(const XmlNode& answer);
/// The gains in the root or in one SnackData element.
AttributeGainData getAttributeGain(const XmlNode& element);
std::vector<RewardPrizeData> getHighScoreRewards(const XmlNode& answer);
/// The first halves of pet names. An element that is there but empty gives one empty name.
std::vector<std::string> getPetNamesA(const XmlNode& answer);
/// The second halves of pet names. An element that is there but empty gives one empty name.
std::vector<std::string> getPetNamesC(const XmlNode& answer);
/// The name and the value of each text that the service replaces.
std::vector<std::pair<std::string, std::string>> getSystemMessages(const XmlNode& answer);
/// Reads a raw text of the form "name=value&name=value".
std::map<std::string, std::string> getHighScoreData(std::string_view text);

// System information.

bool getRewardCodesAvailable(const XmlNode& answer);
bool getGameServerAvailable(const XmlNode& answer);
bool getPetTrainingAvailable(const XmlNode& answer);
bool getWebCrownShopAvailable(const XmlNode& answer);
bool getGamePurchasingAvailable(const XmlNode& answer);
bool getITunesCrownShopAvailable(const XmlNode& answer);
bool getCrownsShopAvailable(const XmlNode& answer);
/// It is true when the element is absent.
bool getCrownShopBuyConfirm(const XmlNode& answer);
std::string getSnackArtPath(const XmlNode& answer);
std::string getDownloadURL(const XmlNode& answer);
std::string getRegistrationURL(const XmlNode& answer);
std::string getPurchaseCrownsURL(const XmlNode& answer);
std::string getMobileRegistrationURL(const XmlNode& answer);
/// The paths of content packages, joined by commas.
std::string getAssetPath(const XmlNode& answer);
/// The button definitions as XML text.
std::string getButtonDef(const XmlNode& answer);

} // namespace ServerResponseParser
