/*
 * Keeps the figures of an account that change in play: counts by key, energy, the open game,
 * completed maps and session tokens. No timer adds energy. A character stores an amount and the
 * time at which it held, energyOf() works out the present amount from the two, and changeEnergy()
 * brings both up to date. Callers pass in the time.
 */
#include "stand_in/Account.hpp"

#include "stand_in/Element.hpp"
#include "stand_in/Secrets.hpp"

#include <utility>

namespace standin {

namespace {

constexpr Time ENERGY_SECONDS = 600;
constexpr Time SUBSCRIBER_ENERGY_SECONDS = 450;
constexpr std::size_t MAX_TOKENS = 8;

Time secondsForOneEnergy(const Account& account) {
    return account.isSubscriber ? SUBSCRIBER_ENERGY_SECONDS : ENERGY_SECONDS;
}

/// It is 0 when the clock has been set back.
Time secondsWaited(const Character& character, Time now) {
    return std::max<Time>(now - character.energyTime, 0);
}

} // namespace

void changeCount(Counts& counts, const std::string& key, int change) {
    counts[key] = std::min(counts[key] + change, Element::MAX_NUMBER);
    if (counts[key] <= 0) counts.erase(key);
}

int countOf(const Counts& counts, const std::string& key) {
    const auto found = counts.find(key);
    return found == counts.end() ? 0 : found->second;
}

int Account::energyOf(const Character& character, Time now) const {
    // With 5 energy and 1500 seconds waited at 600 a point, 2 points have come back, which makes
    // 7. The division drops the 300 seconds left over.
    const Time regained = secondsWaited(character, now) / secondsForOneEnergy(*this);
    return static_cast<int>(std::min<Time>(character.energy + regained, character.maxEnergy));
}

void Account::changeEnergy(Character& character, int change, Time now) const {
    const int energy = energyOf(character, now);
    const bool wasFull = energy == character.maxEnergy;
    // Those 300 seconds are kept by setting energyTime to now - 300, so the next point is due in
    // 300 more. At full energy no point is under way, and the wait starts now. energyOf() must be
    // called before this, since it needs the old time.
    character.energyTime = wasFull ? now : now - secondsWaited(character, now) % secondsForOneEnergy(*this);
    character.energy = std::clamp(energy + change, 0, character.maxEnergy);
}

void Account::refundOpenGame(Time now) {
    Character* const character = findBy(characters, &Character::id, game.charId);
    // The exchange sets the paid energy to 0, so a second call refunds nothing.
    if (character && game.energyPaid > 0) changeEnergy(*character, std::exchange(game.energyPaid, 0), now);
}

void Account::completeMap(const std::string& mapId) {
    if (std::ranges::find(mapsCompleted, mapId) == mapsCompleted.end()) mapsCompleted.push_back(mapId);
}

std::string Account::issueToken() {
    const std::string token = name + '|' + secretHexDigits(40);
    // The oldest token makes room first, so there are never more than MAX_TOKENS after the new one
    // is added.
    if (tokenKeys.size() >= MAX_TOKENS) tokenKeys.erase(tokenKeys.begin());
    tokenKeys.push_back(fingerprint(token));
    return token;
}

} // namespace standin
