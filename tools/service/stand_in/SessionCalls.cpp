/*
 * Answers the calls that begin and end a session and those that report what a player owns. A login
 * finds the account by token or password, opens a session, settles an unfinished game and then
 * sends the account, its characters and the pets of the last one played. The later calls work on
 * the account or character that the Call object supplies. Changes to the account come before the
 * records that describe it, so that an answer shows the new state.
 */
#include "stand_in/Calls.hpp"
#include "stand_in/Pages.hpp"
#include "stand_in/Records.hpp"
#include "stand_in/Secrets.hpp"
#include "stand_in/Text.hpp"

namespace standin {

namespace {

constexpr std::size_t MAX_SESSIONS = 8;

// An unknown name and a wrong password end in the same refusal, so the answer does not tell which
// of the two was wrong.
Account& accountOfPassword(const Call& call) {
    const std::string& password = call.text("password");
    Account* const account = call.state.findAccount(call.text("username"));
    if (account && isPassword(password, account->passwordHash)) return *account;
    throw Refusal {Code::WrongPassword, "That name and password do not match."};
}

// The accounts hold fingerprints of their tokens, so the token sent is hashed once and that text
// is looked for in each account.
Account& accountOfToken(const Call& call) {
    const std::string key = fingerprint(call.text("sessionToken"));
    for (Account& account : call.state.accounts)
        if (std::ranges::count(account.tokenKeys, key) > 0) return account;
    throw Refusal {Code::WrongToken, "Please log in with your name and password."};
}

// The plain session id goes into the answer, while the account keeps its fingerprint.
void openSession(Call& call, Account& account) {
    const std::string sessionId = secretHexDigits(32);
    // New sessions are appended, so the front one is the oldest. A ninth login drops it and the
    // list stays at eight.
    if (account.sessions.size() >= MAX_SESSIONS) account.sessions.erase(account.sessions.begin());
    account.sessions.push_back({.key = fingerprint(sessionId), .csid = secretDecimalDigits(20)});
    call.actFor(account);
    call.add("SessionId", sessionId);
}

/// Adds the character's pets, and under the given name the id of the one that played last.
void addPets(Call& call, const Character& character, std::string_view lastPetElement) {
    for (const Pet& pet : character.pets) call.add(petRecord(call, pet));
    if (!character.lastPetId.empty()) call.add(lastPetElement, character.lastPetId);
}

} // namespace

void getSystemInfo(Call& call) {
    const Orders& orders = call.state.orders;
    for (const FeatureName& name : FEATURES) call.add(name.element, orders.isOn(name.feature) ? "1" : "0");
    call.add("MinimumVersion", orders.minimumVersion());
    call.add("PetSnackArtPath", call.content.snackArt);
    call.add("DownloadUrl", call.options.address + ABOUT_PATH);
    call.add("PurchaseCrownsUrl", call.options.address + CROWNS_PATH);
    call.add("RegistrationUrl", call.options.address + SIGN_UP_PATH);
    call.add("MobileRegistrationUrl", call.options.address + SIGN_UP_PATH);
}

// A token takes precedence when the request has both. Logging in by token returns that same token;
// logging in by password issues a new one.
void loginMinigame(Call& call) {
    const bool hasToken = call.has("sessionToken");
    Account& account = hasToken ? accountOfToken(call) : accountOfPassword(call);
    openSession(call, account);
    // Must come before the records below, or they would show the account as it was before the
    // refund.
    account.refundOpenGame(call.now);
    call.add("SessionToken", hasToken ? call.text("sessionToken") : account.issueToken());
    call.add("IsSubscriber", account.isSubscriber ? "1" : "0");
    call.add("MinimumVersion", call.state.orders.minimumVersion());
    call.add(inventoryRecord(call.content, account));
    call.add("MapsCompleted", joinList(account.mapsCompleted, ","));
    call.add("MapScores", mapScoresText(account.bestScores));
    for (const Character& character : account.characters) call.add(characterRecord(call, character));
    // Sends the pets of one character. If lastCharId matches nobody, the answer has neither
    // LastCharId nor pets.
    if (const Character* const last = findBy(account.characters, &Character::id, account.lastCharId)) {
        call.add("LastCharId", last->id);
        addPets(call, *last, "LastPetId");
    }

    // A player who logs in after a map, to claim its prize, has made no start call.
    call.add("CurrentGameId", call.state.newId());
}

void logoutMinigame(Call& call) {
    // The game also logs out of a session that has just been refused.
    if (Session* const session = call.findSession()) session->isLoggedOut = true;
}

// Works through the ids from last to first: "a,b,c" is handled as c, b, a. The answer holds the
// account's whole list, not just the ids that were sent.
void mapsCompleted(Call& call) {
    std::vector<std::string> mapIds = splitList(call.text("gameLevels"), ",");
    std::ranges::reverse(mapIds);
    for (const std::string& mapId : mapIds) {
        if (!isMapId(mapId)) complain("gameLevels is no list of map ids");
        call.account().completeMap(mapId);
    }
    call.add("MapsCompleted", joinList(call.account().mapsCompleted, ","));
}

// Remembers the character, so that the next login sends this one's pets.
void getPetList(Call& call) {
    const Character& character = call.character();
    call.account().lastCharId = character.id;
    call.account().refundOpenGame(call.now);
    addPets(call, character, "EquippedPetId");
    call.add(balanceRecord(call.account()));
    call.add(characterRecord(call, character));
}

// With acctOnly at 1 the answer is the inventory alone, and no character is looked up. With 0 the
// csid is required and the character's record comes first.
void updateCharacterData(Call& call) {
    if (call.number("acctOnly", 0, 1) == 0) {
        call.require("csid");
        call.add(characterRecord(call, call.character()));
    }
    call.add(inventoryRecord(call.content, call.account()));
}

} // namespace standin
