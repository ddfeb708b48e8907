#pragma once

#include "platform/storage/LocalRecord.hpp"
#include "player/records/CharacterData.hpp"
#include "player/records/ConsumeItemInformation.hpp"
#include "player/records/GameInventoryItemData.hpp"
#include "player/records/LoginData.hpp"
#include "player/records/PetData.hpp"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

/// The names of the fields in the player's local records. Files on players' devices depend on them.
namespace StoredField {

// In the session record.
inline constexpr std::string_view SESSION_ID = "sessionId";
inline constexpr std::string_view SESSION_TOKEN = "sessionToken";
inline constexpr std::string_view CLIENT_SESSION_ID = "clientSessionId";
inline constexpr std::string_view SESSION_USER = "sessionUser";
inline constexpr std::string_view MAPS_COMPLETED_AT_LOGIN = "mapCompleteData";
inline constexpr std::string_view IS_SUBSCRIBER = "isSubscriber";
inline constexpr std::string_view TIME = "time"; // The wall time of the login, or of the last change of energy.
inline constexpr std::string_view CROWNS = "crowns";
inline constexpr std::string_view OUTDATED_PARTS = "outdatedParts"; // A set of AccountPart.

// In the session record and in the logged-out record.
inline constexpr std::string_view MAPS_COMPLETED = "mapsCompletedList";
inline constexpr std::string_view INVENTORY = "accountInventoryList";

// In the logged-out record.
inline constexpr std::string_view LOGGED_OUT_USER_NAME = "loggedOutUserName";
inline constexpr std::string_view CONSUMED_ITEMS = "consumedItemList";

// In the player record.
inline constexpr std::string_view CHARACTERS = "characterList";
inline constexpr std::string_view LAST_CHAR_ID = "lastCharId";
inline constexpr std::string_view PETS = "petList";
inline constexpr std::string_view LAST_PET_ID = "lastPetId";

// In the record about the device.
inline constexpr std::string_view HAS_RUN_BEFORE = "hasRunBefore";
inline constexpr std::string_view HAS_LOGGED_IN_BEFORE = "hasLoggedInBefore";
inline constexpr std::string_view POWER_UP_TUTORIAL_COMPLETED = "powerUpTutorialCompleted";

// In the user name's record.
inline constexpr std::string_view USER_NAME = "userName";

} // namespace StoredField

/// Turns the player's data into values of local records, and back.
///
/// A reader gives no list when its field is absent, which is not the same as an empty list. Within an entry a missing
/// field reads as 0, false or empty.
namespace SharedObjectReader {

RecordValue convertAccountInventory(const std::vector<GameInventoryItemData>& items);
RecordValue convertCharList(const std::vector<CharacterData>& characters);
RecordValue convertConsumedItems(const std::vector<ConsumeItemInformation>& uses);
RecordValue convertPetList(const std::vector<PetData>& pets);
RecordValue convertTexts(const std::vector<std::string>& texts);

std::optional<std::vector<std::string>> getTexts(const RecordValue& value);
std::optional<std::vector<GameInventoryItemData>> getAccountInventoryList(const LocalRecord& record);
std::optional<std::vector<std::string>> getMapsCompletedList(const LocalRecord& record);
std::optional<std::vector<CharacterData>> getCharList(const LocalRecord& record);
std::optional<std::vector<ConsumeItemInformation>> getConsumedItemList(const LocalRecord& record);
/// Each pet's hatch time is what is left of it now. It is negative when the time has run out.
std::optional<std::vector<PetData>> getPetList(const LocalRecord& record);

/// The login in the session record, with the maps that were completed since. Its ids are empty when there is none.
LoginData getLogin(const LocalRecord& sessionRecord);

} // namespace SharedObjectReader
