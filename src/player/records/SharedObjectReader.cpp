/*
 * Converts records to and from the values kept in a LocalRecord. Each record type has one table
 * that pairs stored names with members, and writeList() and readList() both walk it, so that
 * writing and reading agree. The member's type picks the matching toStored() or read(). A whole
 * list that is absent or of another kind reads as nullopt, whereas an absent field inside an
 * object reads as empty, 0 or false. getPetList() then restores what the table does not hold, and
 * getLogin() gathers a login from single fields and two of the lists.
 */
#include "player/records/SharedObjectReader.hpp"

#include "platform/device/Device.hpp"

#include <cstddef>
#include <variant>

namespace {

using Texts = std::vector<std::string>;

/// One field of a stored object. The same table serves writing and reading.
template <class Data> struct Field {
    // The key in the stored object. Renaming a member does not touch stored data, but after a key
    // is renamed, values stored under the old one read as absent.
    std::string_view name;
    // Lists the member types that a table may use. A new type needs an alternative here and its
    // own read().
    std::variant<std::string Data::*, int Data::*, double Data::*, bool Data::*, Texts Data::*> member;
};

constexpr Field<GameInventoryItemData> ITEM_FIELDS[] {
    {"name", &GameInventoryItemData::name},
    {"type", &GameInventoryItemData::type},
    {"sku", &GameInventoryItemData::sku},
    {"quantity", &GameInventoryItemData::quantity},
    {"assetPaths", &GameInventoryItemData::assetPaths},
};

constexpr Field<CharacterData> CHARACTER_FIELDS[] {
    {"charId", &CharacterData::charId}, {"charNameId", &CharacterData::charNameId},
    {"energy", &CharacterData::energy}, {"maxEnergy", &CharacterData::maxEnergy},
    {"level", &CharacterData::level},   {"name", &CharacterData::name},
    {"school", &CharacterData::school},
};

// Some keys differ from their members, such as "wave" for wavesCompleted and "charId" for
// characterId.
constexpr Field<ConsumeItemInformation> USE_FIELDS[] {
    {"sku", &ConsumeItemInformation::sku},
    {"charId", &ConsumeItemInformation::characterId},
    {"petId", &ConsumeItemInformation::petId},
    {"energyBalance", &ConsumeItemInformation::energyBalance},
    {"mapId", &ConsumeItemInformation::mapId},
    {"petExp", &ConsumeItemInformation::petExp},
    {"petUpgradeLevel", &ConsumeItemInformation::petUpgradeLevel},
    {"wave", &ConsumeItemInformation::wavesCompleted},
    {"score", &ConsumeItemInformation::score},
    {"quantity", &ConsumeItemInformation::quantity},
    {"foodRemaining", &ConsumeItemInformation::foodRemaining},
    {"silver", &ConsumeItemInformation::silver},
    {"guardianType", &ConsumeItemInformation::guardianType},
    {"guardianLevel", &ConsumeItemInformation::guardianLevel},
    {"thistlewickPctFull", &ConsumeItemInformation::thistlewickPctFull},
    {"stockWhenSent", &ConsumeItemInformation::stockWhenSent},
    {"owner", &ConsumeItemInformation::owner},
};

// The key "petClass" holds the service's spelling. The lower-case petClass has no row, because
// getPetList() derives it again.
constexpr Field<PetData> PET_FIELDS[] {
    {"petId", &PetData::petId},
    {"petName", &PetData::petName},
    {"displayName", &PetData::displayName},
    {"petClass", &PetData::capitalizedPetClass},
    {"graphicsLoadPath", &PetData::graphicsLoadPath},
    {"exp", &PetData::exp},
    {"expToNextLevel", &PetData::nextLevel},
    {"level", &PetData::level},
    {"strength", &PetData::strength},
    {"maxStrength", &PetData::maxStrength},
    {"agility", &PetData::agility},
    {"maxAgility", &PetData::maxAgility},
    {"will", &PetData::will},
    {"maxWill", &PetData::maxWill},
    {"intellect", &PetData::intellect},
    {"maxIntellect", &PetData::maxIntellect},
    {"power", &PetData::power},
    {"maxPower", &PetData::maxPower},
    {"talentNames", &PetData::talentNames},
    {"pawdashTalentNames", &PetData::pawdashTalentNames},
    {"eggName", &PetData::eggName},
    {"eggColor", &PetData::eggColor},
    {"pedigree", &PetData::pedigree},
    {"hatchTime", &PetData::hatchTime},
    {"endHatchTime", &PetData::endHatchTime},
    {"canEquip", &PetData::canEquip},
};

template <class Value> RecordValue toStored(const Value& value) {
    return {value};
}

// For a list of texts this plain function wins over the template, as each text must first become a
// value of its own.
RecordValue toStored(const Texts& texts) {
    return SharedObjectReader::convertTexts(texts);
}

void read(const RecordValue& stored, std::string& text) {
    text = stored.textOr("");
}

// readList() also calls this for an absent field, so a missing number becomes 0 even where the
// record's own default is -1.
void read(const RecordValue& stored, int& number) {
    number = stored.integerOr(0);
}

void read(const RecordValue& stored, double& number) {
    number = stored.realOr(0);
}

void read(const RecordValue& stored, bool& flag) {
    flag = stored.flagOr(false);
}

// A missing list and an empty one give the same result here, while getTexts() keeps them apart.
void read(const RecordValue& stored, Texts& texts) {
    texts = SharedObjectReader::getTexts(stored).value_or(Texts {});
}

template <class Data, std::size_t COUNT>
RecordValue writeList(const std::vector<Data>& entries, const Field<Data> (&fields)[COUNT]) {
    RecordValue::List list;
    list.reserve(entries.size());
    for (const Data& entry : entries) {
        RecordValue::Fields object;
        for (const Field<Data>& field : fields) {
            // visit() passes the member pointer with its real type, which decides at compile time
            // how the field is stored.
            object.emplace(field.name, std::visit([&](auto member) { return toStored(entry.*member); }, field.member));
        }
        list.push_back({std::move(object)});
    }
    return {std::move(list)};
}

template <class Data, std::size_t COUNT>
std::optional<std::vector<Data>> readList(const RecordValue& stored, const Field<Data> (&fields)[COUNT]) {
    const auto* const list = stored.as<RecordValue::List>();
    // Nullopt says that no list was stored, which a caller can tell from a stored list without
    // entries.
    if (!list) return std::nullopt;
    // Declared outside the loops because value may refer to it while a field is read.
    const RecordValue absent;
    std::vector<Data> entries;
    for (const RecordValue& element : *list) {
        const auto* const object = element.as<RecordValue::Fields>();
        // The check comes before emplace_back(), so an element that is no object leaves no blank
        // entry: an object, a text and an object give two entries.
        if (!object) continue;
        Data& entry = entries.emplace_back();
        for (const Field<Data>& field : fields) {
            const auto found = object->find(field.name);
            const RecordValue& value = found == object->end() ? absent : found->second;
            std::visit([&](auto member) { read(value, entry.*member); }, field.member);
        }
    }
    return entries;
}

} // namespace

namespace SharedObjectReader {

RecordValue convertAccountInventory(const std::vector<GameInventoryItemData>& items) {
    return writeList(items, ITEM_FIELDS);
}

RecordValue convertCharList(const std::vector<CharacterData>& characters) {
    return writeList(characters, CHARACTER_FIELDS);
}

RecordValue convertConsumedItems(const std::vector<ConsumeItemInformation>& uses) {
    return writeList(uses, USE_FIELDS);
}

RecordValue convertPetList(const std::vector<PetData>& pets) {
    // The levels are capped in a copy, so the caller's pets keep theirs. Level 7 is stored as 5,
    // while an egg stays at -1.
    std::vector<PetData> capped = pets;
    for (PetData& pet : capped) pet.level = pet.petLevel();
    return writeList(capped, PET_FIELDS);
}

RecordValue convertTexts(const std::vector<std::string>& texts) {
    RecordValue::List list;
    list.reserve(texts.size());
    for (const std::string& text : texts) list.push_back({text});
    return {std::move(list)};
}

std::optional<Texts> getTexts(const RecordValue& value) {
    const auto* const list = value.as<RecordValue::List>();
    if (!list) return std::nullopt;
    Texts texts;
    // An entry that is no text becomes an empty one, so the count and the positions stay as
    // stored.
    for (const RecordValue& entry : *list) texts.push_back(entry.textOr(""));
    return texts;
}

std::optional<std::vector<GameInventoryItemData>> getAccountInventoryList(const LocalRecord& record) {
    return readList(record.get(StoredField::INVENTORY), ITEM_FIELDS);
}

std::optional<std::vector<std::string>> getMapsCompletedList(const LocalRecord& record) {
    return getTexts(record.get(StoredField::MAPS_COMPLETED));
}

std::optional<std::vector<CharacterData>> getCharList(const LocalRecord& record) {
    return readList(record.get(StoredField::CHARACTERS), CHARACTER_FIELDS);
}

std::optional<std::vector<ConsumeItemInformation>> getConsumedItemList(const LocalRecord& record) {
    return readList(record.get(StoredField::CONSUMED_ITEMS), USE_FIELDS);
}

std::optional<std::vector<PetData>> getPetList(const LocalRecord& record) {
    auto pets = readList(record.get(StoredField::PETS), PET_FIELDS);
    if (!pets) return std::nullopt;
    const double now = Device::current().clock().wallTime();
    for (PetData& pet : *pets) {
        // setSchool() takes a view and assigns to capitalizedPetClass, so it gets a copy.
        // Otherwise the view would point into the very string being changed.
        pet.setSchool(std::string(pet.capitalizedPetClass));
        pet.startHatching(pet.endHatchTime - now);
    }
    return pets;
}

LoginData getLogin(const LocalRecord& sessionRecord) {
    LoginData login;
    read(sessionRecord.get(StoredField::SESSION_ID), login.sessionId);
    read(sessionRecord.get(StoredField::CLIENT_SESSION_ID), login.clientSessionId);
    read(sessionRecord.get(StoredField::SESSION_TOKEN), login.sessionToken);
    read(sessionRecord.get(StoredField::SESSION_USER), login.userName);
    read(sessionRecord.get(StoredField::CROWNS), login.crowns);
    read(sessionRecord.get(StoredField::IS_SUBSCRIBER), login.isSubscriber);
    // Must come before the next line, where a list stored under MAPS_COMPLETED replaces this one,
    // even if it is empty. With neither stored, the login has no completed maps.
    read(sessionRecord.get(StoredField::MAPS_COMPLETED_AT_LOGIN), login.mapsCompleted);
    if (auto maps = getMapsCompletedList(sessionRecord)) login.mapsCompleted = *std::move(maps);
    // Without a stored inventory, the login keeps the one that LoginData starts with.
    if (auto items = getAccountInventoryList(sessionRecord)) login.inventory = *std::move(items);
    return login;
}

} // namespace SharedObjectReader
