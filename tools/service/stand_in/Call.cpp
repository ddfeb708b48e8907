/*
 * Reads and checks one request while it is answered, and collects the answer's elements. The field
 * readers throw a Refusal on a missing or malformed value, so a caller needs no error paths.
 * Finding the session also sets the account and the CSID. The character and pet lookups build on
 * that account, so they need findSession() or actFor() first.
 */
#include "stand_in/Call.hpp"

#include "base/Strings.hpp"
#include "stand_in/Secrets.hpp"
#include "stand_in/Text.hpp"

#include <cctype>
#include <strings.h>

namespace standin {

namespace {

const std::string SESSION_EXPIRED = "Your session has expired. You must login again.";

std::string sessionIdOf(const Request& request) {
    constexpr std::string_view PREFIX = "JSESSIONID=";
    for (const auto& [name, value] : request.headers) {
        if (strcasecmp(name.c_str(), "cookie") != 0) continue;
        for (const std::string& cookie : split(value, ";"))
            if (trim(cookie).starts_with(PREFIX)) return trim(cookie).substr(PREFIX.size());
    }
    return "";
}

} // namespace

void complain(const std::string& complaint, Code code) {
    throw Refusal {code, "The service did not understand the game.", complaint};
}

const std::string* findField(const Fields& fields, std::string_view name) {
    const auto* const field = findBy(fields, &Fields::value_type::first, name);
    return field ? &field->second : nullptr;
}

bool isMapId(std::string_view text) {
    constexpr std::size_t MAX_LENGTH = 64;
    // The parameter is unsigned because std::isgraph is undefined for a negative char. It refuses
    // blanks and control signs by itself, so only the three separators need naming.
    const auto isAllowed = [](unsigned char sign) {
        return std::isgraph(sign) && sign != ',' && sign != '|' && sign != '=';
    };
    return !text.empty() && text.size() <= MAX_LENGTH && std::ranges::all_of(text, isAllowed);
}

bool Call::has(std::string_view field) const {
    return findField(_request.form, field) != nullptr;
}

void Call::require(std::string_view field) const {
    if (!has(field)) complain("the field " + std::string(field) + " is missing");
}

const std::string& Call::text(std::string_view field) const {
    require(field);
    return *findField(_request.form, field);
}

// The range is tested on the number as read, before the cast to int, so a value too large for int
// is refused and not cut short. Both ends are allowed.
int Call::number(std::string_view field, int min, int max) const {
    const auto value = readNumber(text(field));
    if (!value || *value < min || *value > max)
        complain(std::string(field) + " is no number from " + std::to_string(min) + " to " + std::to_string(max));
    return static_cast<int>(*value);
}

std::string Call::mapId(std::string_view field) const {
    if (!isMapId(text(field))) complain(std::string(field) + " is no map id");
    return text(field);
}

// The account needs at least one session. It is kept as a pointer into the state, while the CSID
// is copied and so outlives the restoring of the state after a refusal.
void Call::actFor(Account& account) {
    _account = &account;
    _csid = account.sessions.back().csid;
}

Session* Call::findSession() {
    const std::string key = fingerprint(sessionIdOf(_request));
    for (Account& account : state.accounts) {
        Session* const session = findBy(account.sessions, &Session::key, key);
        if (!session) continue;
        actFor(account);
        return session;
    }
    return nullptr;
}

void Call::checkSession() {
    const Session* const session = findSession();
    if (!session) throw Refusal {{}, SESSION_EXPIRED, "the cookie names no known session"};
    if (has("csid") && text("csid") != session->csid) throw Refusal {{}, SESSION_EXPIRED, "csid is not the session's"};

    // A game keeps its session record after a logout, and asks about it at its next start.
    if (session->isLoggedOut) throw Refusal {{}, SESSION_EXPIRED};
    // _csid is that of the account's newest session, set by findSession(). If the account has
    // sessions A and then B, a cookie for A finds A but leaves B's CSID here, so the older game
    // gets code 1003.
    if (session->csid != _csid) throw Refusal {Code::LoggedInElsewhere, "You have logged in somewhere else."};
}

Character& Call::character() const {
    Character* const character = findBy(account().characters, &Character::id, text("charId"));
    if (!character) complain("charId is no character of the account");
    return *character;
}

Pet& Call::pet(const std::string& petId) const {
    Pet* const pet = findBy(character().pets, &Pet::id, petId);
    if (!pet) complain("petId is no pet of the character");
    if (pet->isEgg(now)) complain("petId is an egg");
    return *pet;
}

void Call::add(std::string_view name, std::string_view text) {
    _elements.emplace_back(name).setText(text);
}

} // namespace standin
