/*
 * Converts an Account to an XML node and back. readAccount() and writeAccount() work down through
 * characters to their pets, and through sessions and the open game, with the readers and writers
 * paired by element. The names of attributes and children must match on both sides, or a value is
 * lost or refused when the account is read again. Reading also checks ranges, and looks up species
 * and snacks in the Content, while writing takes the account as it is.
 */
#include "stand_in/AccountXml.hpp"

#include "base/Xml.hpp"
#include "stand_in/Content.hpp"
#include "stand_in/Element.hpp"
#include "stand_in/Text.hpp"

namespace standin {

namespace {

// The position in this list is the index into Stats, for reading and for writing. A new order here
// would give the stats in existing files to the wrong names.
constexpr std::string_view STAT_ATTRIBUTES[] {"strength", "agility", "will", "intellect", "power"};

// The name picks the children to read, so several Counts can share one parent. When an id occurs
// twice, the last count wins.
Counts readCounts(const Element& parent, std::string_view name) {
    Counts counts;
    for (const Element& entry : parent.children(name)) counts[entry.text("id")] = entry.number("count");
    return counts;
}

Pet readPet(const Element& element, const Content& content) {
    // The values read with an Or method may be left out of the element and then take the default
    // given here. The others have no default to fall back on.
    const Pet pet {
        .id = element.textOr("id", ""),
        .name = element.text("name"),
        .species = element.text("species"),
        .level = element.numberOr("level", 1, 1, Pet::TOP_LEVEL),
        .experience = element.numberOr("experience", 0),
        .stats = readStats(element),
        .hatchTime = element.longNumber("hatchTime"),
        .bestScores = readCounts(element, "score"),
    };
    // The species is looked up after the pet is read, and a failure is reported on the pet's own
    // element.
    if (!findBy(content.species, &Species::id, pet.species)) element.fail("there is no species " + pet.species);
    return pet;
}

Character readCharacter(const Element& element, const Content& content) {
    Character character {
        .id = element.textOr("id", ""),
        .nameId = element.textOr("nameId", ""),
        .name = element.text("name"),
        .school = element.text("school"),
        .level = element.number("level", 1),
        .maxEnergy = element.number("maxEnergy", 1),
        .energy = element.number("energy"),
        .energyTime = element.longNumber("energyTime"),
        .lastPetId = element.textOr("lastPetId", ""),
        .snacks = readCounts(element, "snack"),
    };
    // The pets are the one list that the initializer above leaves empty. They are appended in
    // turn, so they keep the order of their elements.
    for (const Element& pet : element.children("pet")) character.pets.push_back(readPet(pet, content));
    for (const auto& [id, count] : character.snacks)
        if (!findBy(content.snacks, &Snack::id, id)) element.fail("there is no snack " + id);
    return character;
}

// The wide parameter lets counts, times and flags share one path. A bool arrives as 1 or 0, which
// is what the readers compare with.
void setNumber(XmlNode& node, std::string_view name, std::int64_t value) {
    node.setAttribute(name, std::to_string(value));
}

// An empty Counts writes no children, and readCounts() turns that back into an empty one. The
// entries come in the order of their keys, because Counts is a std::map, so equal counts give
// equal text.
void writeCounts(XmlNode& parent, std::string_view name, const Counts& counts) {
    for (const auto& [id, count] : counts) {
        // The attributes are set through the returned reference, so that they land on the child
        // inside the parent.
        XmlNode& entry = parent.addChild(XmlNode(name));
        entry.setAttribute("id", id);
        setNumber(entry, "count", count);
    }
}

XmlNode writePet(const Pet& pet) {
    XmlNode node("pet");
    node.setAttribute("id", pet.id);
    node.setAttribute("name", pet.name);
    node.setAttribute("species", pet.species);
    setNumber(node, "level", pet.level);
    setNumber(node, "experience", pet.experience);
    for (std::size_t i = 0; i < pet.stats.size(); ++i) setNumber(node, STAT_ATTRIBUTES[i], pet.stats[i]);
    setNumber(node, "hatchTime", pet.hatchTime);
    writeCounts(node, "score", pet.bestScores);
    return node;
}

XmlNode writeCharacter(const Character& character) {
    XmlNode node("character");
    node.setAttribute("id", character.id);
    node.setAttribute("nameId", character.nameId);
    node.setAttribute("name", character.name);
    node.setAttribute("school", character.school);
    setNumber(node, "level", character.level);
    setNumber(node, "maxEnergy", character.maxEnergy);
    // This is the stored amount and not the present one. It is only right together with
    // energyTime, and with both in the file energy also comes back while the program is not
    // running.
    setNumber(node, "energy", character.energy);
    setNumber(node, "energyTime", character.energyTime);
    node.setAttribute("lastPetId", character.lastPetId);
    writeCounts(node, "snack", character.snacks);
    for (const Pet& pet : character.pets) node.addChild(writePet(pet));
    return node;
}

XmlNode writeSession(const Session& session) {
    XmlNode node("session");
    node.setAttribute("key", session.key);
    node.setAttribute("csid", session.csid);
    setNumber(node, "loggedOut", session.isLoggedOut);
    return node;
}

XmlNode writeGame(const OpenGame& game) {
    XmlNode node("game");
    node.setAttribute("charId", game.charId);
    node.setAttribute("petId", game.petId);
    setNumber(node, "energyPaid", game.energyPaid);
    return node;
}

} // namespace

// A stat without an attribute is 0. This stands outside the unnamed namespace, so other code can
// read stats from its elements in the same way.
Stats readStats(const Element& element) {
    Stats stats {};
    for (std::size_t i = 0; i < stats.size(); ++i) stats[i] = element.numberOr(STAT_ATTRIBUTES[i], 0);
    return stats;
}

Account readAccount(const Element& element, const Content& content) {
    Account account {
        .name = element.text("name"),
        .passwordHash = element.textOr("passwordHash", ""),
        .isSubscriber = element.numberOr("subscriber", 0, 0, 1) == 1,
        .crowns = element.number("crowns"),
        .items = readCounts(element, "item"),
        .mapsCompleted = element.list("mapsCompleted"),
        .bestScores = readCounts(element, "score"),
        .lastCharId = element.textOr("lastCharId", ""),
        .tokenKeys = element.list("tokenKeys"),
        .lastClaim = element.textOr("lastClaim", ""),
        .lastPrizes = readCounts(element, "lastPrize"),
    };
    // Characters, sessions and the game are added after the plain values, since each needs a loop
    // over child elements.
    for (const Element& character : element.children("character"))
        account.characters.push_back(readCharacter(character, content));
    for (const Element& session : element.children("session"))
        account.sessions.push_back({session.text("key"), session.text("csid"), session.number("loggedOut") == 1});
    // The loop makes the game optional: without such a child the account keeps the default
    // OpenGame, with empty ids and nothing paid. If there were several, the last would count.
    for (const Element& game : element.children("game"))
        account.game = {game.textOr("charId", ""), game.textOr("petId", ""), game.number("energyPaid")};
    return account;
}

XmlNode writeAccount(const Account& account) {
    XmlNode node("account");
    node.setAttribute("name", account.name);
    node.setAttribute("passwordHash", account.passwordHash);
    setNumber(node, "subscriber", account.isSubscriber);
    setNumber(node, "crowns", account.crowns);
    // The list becomes one attribute, split again at the commas by readAccount(), so an id must
    // not contain a comma. The same holds for the token fingerprints below.
    node.setAttribute("mapsCompleted", joinList(account.mapsCompleted, ","));
    node.setAttribute("lastCharId", account.lastCharId);
    node.setAttribute("tokenKeys", joinList(account.tokenKeys, ","));
    node.setAttribute("lastClaim", account.lastClaim);
    // These three share the account as their parent, and only the names of their children keep
    // them apart.
    writeCounts(node, "item", account.items);
    writeCounts(node, "score", account.bestScores);
    writeCounts(node, "lastPrize", account.lastPrizes);
    for (const Character& character : account.characters) node.addChild(writeCharacter(character));
    // The order must be kept, oldest first. Reading appends the sessions in turn, and the last one
    // has to be the newest again.
    for (const Session& session : account.sessions) node.addChild(writeSession(session));
    // A game is written even when none is open, with whatever ids and paid energy the account
    // holds, so a refund still due is not lost with a restart.
    node.addChild(writeGame(account.game));
    return node;
}

} // namespace standin
