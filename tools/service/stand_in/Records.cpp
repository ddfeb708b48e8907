/*
 * Builds the XML records with which calls are answered, out of accounts, characters, pets and
 * snacks. The builders change none of these; most return a node for the caller to add, while
 * addSnackRecords adds its nodes to the call itself. petRecord gives a pet in full, and
 * changedPetRecord compares two such records to send only the differences. Values that depend on
 * time, such as energy and hatching, are worked out for call.now.
 */
#include "stand_in/Records.hpp"

#include "base/Strings.hpp"
#include "stand_in/Text.hpp"

#include <cctype>
#include <cstdio>

namespace standin {

namespace {

struct StatElements {
    std::string_view value, maximum;
};
// Rows follow the order of the entries in Stats, since petRecord and gainsRecord use one index for
// both. Swapping rows would put values under the wrong names.
constexpr StatElements STAT_ELEMENTS[] {
    {"Strength", "MaxStr"}, {"Agility", "MaxAgi"}, {"Will", "MaxWil"}, {"Intellect", "MaxInt"}, {"Power", "MaxPow"},
};

/// Older pets are said to have hatched this long ago, since the game holds the time as milliseconds in 32 bits.
constexpr Time MAX_AGE = 24 * 60 * 60;

// A talent comes with each level after the first: level 1 shows none and level 3 the first two, as
// far as the list goes. The level must be at least 1, since 0 would turn into a huge count and
// show them all.
void addTalents(XmlNode& record, std::string_view name, const std::vector<std::string>& talents, int level) {
    const std::size_t count = std::min<std::size_t>(level - 1, talents.size());
    for (std::size_t i = 0; i < count; ++i) addText(record, name, talents[i]);
}

// Compares all elements of the name in their order, because names such as Talent occur more than
// once.
bool hasSameElements(const XmlNode& one, const XmlNode& other, std::string_view name) {
    return std::ranges::equal(one.children(name), other.children(name), {}, &XmlNode::text, &XmlNode::text);
}

} // namespace

void addText(XmlNode& parent, std::string_view name, std::string_view text) {
    parent.addChild(XmlNode(name)).setText(text);
}

void addNumber(XmlNode& parent, std::string_view name, std::int64_t number) {
    addText(parent, name, std::to_string(number));
}

// Writes ASCII letters and digits as they are, other ASCII signs as two hex digits and the rest as
// four: a blank becomes %20 and é becomes %u00E9.
std::string percentEncoded(std::string_view text) {
    std::string encoded;
    for (const char32_t letter : toCodePoints(text)) {
        // The range test comes first, since std::isalnum is undefined for values that do not fit
        // an unsigned char.
        if (letter < 0x80 && std::isalnum(static_cast<int>(letter))) {
            encoded += static_cast<char>(letter);
            continue;
        }
        // Four hex digits reach only to FFFF, so a letter beyond that, such as an emoji, becomes
        // the replacement character.
        const unsigned code = letter <= 0xFFFF ? letter : U'\uFFFD';
        char escape[16];
        std::snprintf(escape, sizeof escape, code < 0x80 ? "%%%02X" : "%%u%04X", code);
        encoded += escape;
    }
    return encoded;
}

std::string_view salesTypeOf(ProductKind kind) {
    switch (kind) {
    case ProductKind::World: return "MAP";
    case ProductKind::Guardian: return "TOWER";
    case ProductKind::Pet:
    case ProductKind::SnackPack: return "PET";
    default: return "CONSUMABLE";
    }
}

// Two maps give "id=A|score=50,id=B|score=70", in the order of the container.
std::string mapScoresText(const Counts& bestScores) {
    std::vector<std::string> entries;
    for (const auto& [mapId, score] : bestScores) entries.push_back("id=" + mapId + "|score=" + std::to_string(score));
    return joinList(entries, ",");
}

XmlNode characterRecord(const Call& call, const Character& character) {
    XmlNode record("CharacterData");
    addText(record, "CharId", character.id);
    addText(record, "CharNameId", character.nameId);
    addText(record, "Name", character.name);
    addNumber(record, "Energy", call.account().energyOf(character, call.now));
    addNumber(record, "MaxEnergy", character.maxEnergy);
    addText(record, "School", character.school);
    addNumber(record, "Level", character.level);
    return record;
}

XmlNode petRecord(const Call& call, const Pet& pet) {
    const Species& species = call.content.speciesOf(pet);
    XmlNode record("PetData");
    addText(record, "PetId", pet.id);
    addText(record, "PetName", pet.name);
    addText(record, "DisplayName", species.name);
    addText(record, "PetClass", species.school);
    addText(record, "ArtAsset", species.art);
    addNumber(record, "Exp", pet.experience);
    addNumber(record, "ExpNextLevel", call.content.experienceForNextLevel(pet));
    // An egg is shown with level 0, although pet.level, which the talents go by, is already
    // higher.
    addNumber(record, "PetLevel", pet.isEgg(call.now) ? 0 : pet.level);
    for (std::size_t i = 0; i < pet.stats.size(); ++i) {
        addNumber(record, STAT_ELEMENTS[i].value, pet.stats[i]);
        addNumber(record, STAT_ELEMENTS[i].maximum, species.maxStats[i]);
    }
    addTalents(record, "Talent", species.talents, pet.level);
    addTalents(record, "PawdashTalent", species.racingTalents, pet.level);
    addText(record, "EggName", species.eggName);
    addNumber(record, "EggColor", species.eggColor);
    addNumber(record, "Pedigree", species.pedigree);
    // Negative once the pet has hatched: ten minutes before, it is 600, and three days after, it
    // is held at -86400. Only the past is limited.
    addNumber(record, "HatchTime", std::max(pet.hatchTime - call.now, -MAX_AGE));
    addText(record, "CanEquip", "true");
    addText(record, "MapScores", mapScoresText(pet.bestScores));
    return record;
}

// Compares finished records, so an element that is added to petRecord is covered here without
// further work. PetId is sent even when nothing has changed, to tell whose changes these are. If
// one talent is new, all elements of that name are sent, not just the new one.
XmlNode changedPetRecord(const Call& call, const Pet& before, const Pet& pet) {
    const XmlNode oldRecord = petRecord(call, before);
    const XmlNode newRecord = petRecord(call, pet);
    XmlNode changes("PetData");
    for (const XmlNode& value : newRecord.children())
        if (value.name() == "PetId" || !hasSameElements(oldRecord, newRecord, value.name())) changes.addChild(value);
    return changes;
}

// Stats without a gain are left out, but the experience is written even when it is 0.
XmlNode gainsRecord(const Stats& gains, int experience) {
    XmlNode record("AttrGains");
    for (std::size_t i = 0; i < gains.size(); ++i)
        if (gains[i] != 0) addNumber(record, STAT_ELEMENTS[i].value, gains[i]);
    addNumber(record, "Exp", experience);
    return record;
}

XmlNode balanceRecord(const Account& account) {
    XmlNode record("Inventory");
    addNumber(record, "Crowns", account.crowns);
    return record;
}

XmlNode inventoryRecord(const Content& content, const Account& account) {
    // Starts from the balance, so crowns and items share one Inventory element.
    XmlNode record = balanceRecord(account);
    for (const auto& [sku, quantity] : account.items) {
        // Pet upgrades can be owned, but are not for sale.
        const Product* const product = findBy(content.products, &Product::sku, sku);
        XmlNode& item = record.addChild(XmlNode("Item"));
        addText(item, "Sku", sku);
        addText(item, "ItemType", product ? salesTypeOf(product->kind) : "POWER_UP");
        addText(item, "DisplayName", product ? replaceAll(product->name, "  ", " ") : sku);
        addNumber(item, "Quantity", quantity);
        addText(item, "AssetPath", "");
    }
    return record;
}

void addSnackRecords(Call& call, const Character& character) {
    for (const auto& [id, quantity] : character.snacks) {
        // The result is used at once, so each snack id that a character holds must be in the
        // content.
        const Snack& snack = *findBy(call.content.snacks, &Snack::id, id);
        XmlNode record("SnackData");
        addText(record, "School", snack.school);
        addText(record, "TemplateId", snack.id);
        addText(record, "Name", snack.name);
        addNumber(record, "Qty", quantity);
        // These are the snack's own values, before the bonus for a liked snack and the cut at a
        // pet's maxima, which usePetSnack reports.
        record.addChild(gainsRecord(snack.gains, snack.experience));
        call.add(std::move(record));
    }
}

} // namespace standin
