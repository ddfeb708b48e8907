/*
 * Keeps the accounts, the standing orders and the id counter, and stores them as one XML file.
 * refresh() loads the file if its text differs from the text last read or written, and save()
 * writes the whole state anew. A file that cannot be used is renamed, not deleted, and the state
 * in memory carries on.
 */
#include "stand_in/State.hpp"

#include "base/Files.hpp"
#include "base/Strings.hpp"
#include "base/Xml.hpp"
#include "stand_in/AccountXml.hpp"
#include "stand_in/Element.hpp"
#include "stand_in/Text.hpp"

namespace standin {

namespace {

constexpr std::string_view FILE_NAME = "state.xml";

/// Ids need more than 32 bits, so that a client which takes them for numbers is found out.
constexpr std::int64_t ID_BASE = 9'000'000'000;

// Ignores case, so "Anna" and "ANNA" are the same user.
bool isSameName(std::string_view one, std::string_view other) {
    return lowerCase(one) == lowerCase(other);
}

} // namespace

Account* State::findAccount(std::string_view name) {
    for (Account& account : accounts)
        if (isSameName(account.name, name)) return &account;
    return nullptr;
}

// Turns a template into a live account: characters and pets get fresh ids, and times become
// absolute.
Account& State::openAccount(Account account, std::string passwordHash, Time now) {
    account.passwordHash = std::move(passwordHash);
    for (Character& character : account.characters) {
        character.id = newId();
        character.nameId = newId();
        character.energyTime = now;
        for (Pet& pet : character.pets) {
            pet.id = newId();
            // A template gives the hatching time in seconds from now: 60 at time 1000 becomes
            // 1060. Zero stays zero. This must precede the isEgg() test below, which compares with
            // the real time.
            if (pet.hatchTime > 0) pet.hatchTime += now;
            // Picks the first pet that has already hatched, unless the template names one.
            if (character.lastPetId.empty() && !pet.isEgg(now)) character.lastPetId = pet.id;
        }
    }
    if (!account.characters.empty()) account.lastCharId = account.characters.front().id;
    return accounts.emplace_back(std::move(account));
}

// The first id is 9000000001. idCount is saved with the state, so a restart does not hand out the
// same ids again.
std::string State::newId() {
    return std::to_string(ID_BASE + ++idCount);
}

// An empty folder leaves the path empty, which makes refresh() and save() do nothing.
StateFile::StateFile(const std::filesystem::path& folder, const Content& content)
    : _path(folder.empty() ? folder : folder / FILE_NAME), _content(content) {}

std::optional<std::string> StateFile::refresh(State& state) {
    std::error_code ignored;
    if (_path.empty() || !std::filesystem::exists(_path, ignored)) return std::nullopt;
    std::optional<std::string> text = Files::read(_path);
    if (!text) return putAside("The file cannot be read");
    // The text is what this object last read or wrote, so the state in memory is up to date and
    // parsing can be skipped.
    if (text == _lastSeen) return std::nullopt;
    try {
        // read() builds a complete State first; if it throws, the old one is still whole.
        state = read(*text);
    } catch (const std::exception& fault) {
        return putAside(fault.what());
    }
    _lastSeen = std::move(text);
    return std::nullopt;
}

void StateFile::save(const State& state) {
    if (_path.empty()) return;
    XmlNode root("state");
    root.setAttribute("idCount", std::to_string(state.idCount));
    for (const Account& account : state.accounts) root.addChild(writeAccount(account));
    for (const Words& line : state.orders.lines()) root.addChild(XmlNode("order")).setText(joinList(line, " "));

    std::string text = root.toText();
    if (!Files::write(_path, text)) throw std::runtime_error(_path.string() + " cannot be written");
    // Remembered after a successful write, so that the next refresh() does not parse this object's
    // own output.
    _lastSeen = std::move(text);
}

State StateFile::read(const std::string& text) const {
    const XmlNode node = readXml(text, FILE_NAME);
    const Element root(node, std::string(FILE_NAME));
    if (node.name() != "state") root.fail("<state> is missing");

    State state {.idCount = root.longNumber("idCount")};
    for (const Element& account : root.children("account")) state.accounts.push_back(readAccount(account, _content));
    // Orders are stored as lines of words and pass through the same add() as new ones, so a line
    // that it rejects makes the file count as damaged.
    for (const Element& order : root.children("order")) state.orders.add(splitList(order.prose(), " "), _content);
    return state;
}

std::string StateFile::putAside(const std::string& fault) const {
    std::error_code error;
    std::filesystem::path aside;
    // Looks for the first free number: if ".damaged-1" exists, ".damaged-2" is tried. The test for
    // an empty path makes the loop run at least once.
    for (int number = 1; aside.empty() || std::filesystem::exists(aside, error); ++number)
        aside = _path.string() + ".damaged-" + std::to_string(number);
    std::filesystem::rename(_path, aside, error);
    // Throwing stops changeState() before it saves, so the damaged file is not overwritten while
    // it still has its old name.
    if (error) throw std::runtime_error(_path.string() + " is damaged and cannot be put aside: " + error.message());
    return "The state file is damaged (" + fault + "). It has been put aside as " + aside.string();
}

} // namespace standin
