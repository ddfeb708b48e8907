/*
 * Carries out what the game reports while it is played: starting a map, claiming training or
 * prizes for a score, using up items and feeding a snack. Each handler reads and checks the fields
 * of its Call, changes the account, character or pet, and adds records to the answer. Starting a
 * map takes energy and notes it in account.game, which both score calls clear. Those two also
 * share lastClaim, the guid of the latest claim, so that a repeated claim is answered without
 * paying twice.
 */
#include "base/Random.hpp"
#include "base/Strings.hpp"
#include "stand_in/Calls.hpp"
#include "stand_in/Element.hpp"
#include "stand_in/Records.hpp"
#include "stand_in/Text.hpp"

#include <utility>

namespace standin {

namespace {

constexpr int ENERGY_PER_LEVEL = 2;
constexpr int MAX_ENERGY_COST = 10;
constexpr int CLIENT_VERSION = 4;
constexpr std::size_t GUID_LENGTH = 32;
constexpr int LAST_SUBSTITUTE_PET_ID = 7;
constexpr std::string_view PET_UPGRADE_PREFIX = "MW-POWERUP-PET-";
constexpr int LIKED_BONUS = 1;
constexpr int LOVED_BONUS = 2;

/// The fields of consumeInventoryItem that hold one value for each item used.
constexpr std::string_view USE_FIELDS[] {
    "productId", "charId",   "energyBalance", "mapId",  "petExp",       "petUpgradeLevel", "wave",
    "score",     "quantity", "foodRemaining", "silver", "guardianType", "guardianLevel",   "thistlewickPctFull",
};

/// What the two score calls have in common.
struct Result {
    std::string mapId;
    std::string guid;
    int score;
    int wavesLeft;
};

// Reads and checks a score before either score call acts on it. The lower bound of -1 lets a quit
// notice pass; readPayout turns that score away when something is to be paid.
Result readResult(const Call& call, std::string_view mapField) {
    const Result result {
        .mapId = call.mapId(mapField),
        .guid = call.text("cipher").substr(0, GUID_LENGTH),
        .score = call.number("score", -1, Element::MAX_NUMBER),
        .wavesLeft = call.number("wave"),
    };
    // The number is not kept: the call is there for its check, and equal bounds admit only 4.
    call.number("versionNumber", CLIENT_VERSION, CLIENT_VERSION);
    call.number("gameTime", INT_MIN, INT_MAX);
    if (call.has("guid") && call.text("guid") != result.guid) complain("guid is not the beginning of cipher");

    // The fields are joined as the raw text that was sent, in this order and without separators. A
    // number that was parsed and printed again could differ, as 007 and 7 do, and so change the
    // digest.
    const std::string digested =
        call.text("minigameId") + call.text("score") + result.guid + call.text("gameTime") + result.mapId;
    if (call.text("gameCheck") != md5(digested)) complain("gameCheck is wrong", Code::WrongGameCheck);
    return result;
}

// Finds what a result pays. Both callers do this before they touch lastClaim, so a faulty call is
// not remembered as a claim. The reference points into the content's list of payouts.
const Payout& readPayout(const Call& call, const Result& result) {
    if (result.score < 0 || result.guid.empty()) complain("only a quit notice may have no score or no cipher");
    const Payout* const payout = findBy(call.content.payouts, &Payout::playResult, call.text("playResult"));
    if (!payout) complain("playResult is unknown");
    return *payout;
}

void recordScore(Counts& bestScores, const Result& result) {
    if (result.score > countOf(bestScores, result.mapId)) bestScores[result.mapId] = result.score;
}

/// Returns what the stats really gained, which their maxima may cut.
Stats raiseStats(const Call& call, Pet& pet, const Stats& gains) {
    const Stats& maxStats = call.content.speciesOf(pet).maxStats;
    Stats gained {};
    for (std::size_t i = 0; i < gains.size(); ++i) {
        // With a gain of 5, a maximum of 100 and a stat of 98, the pet gains 2. The outer limit of
        // 0 keeps a pet that is already above its maximum from losing points.
        gained[i] = std::max(std::min(gains[i], maxStats[i] - pet.stats[i]), 0);
        pet.stats[i] += gained[i];
    }
    return gained;
}

// Experience counts from the latest level, and the surplus is carried over. If a level needs 100,
// a pet with 90 that gains 30 rises and keeps 20. The loop allows several levels at once; at the
// top level, experience just gathers up to MAX_NUMBER.
void addExperience(const Content& content, Pet& pet, int experience) {
    pet.experience = std::min(pet.experience + experience, Element::MAX_NUMBER);
    while (pet.level < Pet::TOP_LEVEL && pet.experience >= content.experienceForNextLevel(pet)) {
        // Subtract before raising the level, since the amount needed is worked out from the pet as
        // it stands.
        pet.experience -= content.experienceForNextLevel(pet);
        ++pet.level;
    }
}

/// Each point goes to one of the stats that can still grow.
void train(const Call& call, Pet& pet, const Payout& payout) {
    const Stats& maxStats = call.content.speciesOf(pet).maxStats;
    for (int point = 0; point < payout.statPoints; ++point) {
        // Collected anew for each point, since the previous point may have filled a stat. When
        // nothing can grow, the remaining points lapse, but the experience below is still paid.
        std::vector<int*> growing;
        for (std::size_t i = 0; i < maxStats.size(); ++i)
            if (pet.stats[i] < maxStats[i]) growing.push_back(&pet.stats[i]);
        if (growing.empty()) break;
        ++*growing[call.random.below(static_cast<int>(growing.size()))];
    }
    // The level before this gain is the factor: a payout of 10 gives a pet of level 3 exactly 30.
    addExperience(call.content, pet, payout.experience * pet.level);
}

void payTraining(Call& call, const Result& result) {
    const Orders& orders = call.state.orders;
    if (!orders.isOn(Feature::Training) || !orders.isOn(Feature::GameServer))
        throw Refusal {Code::TrainingOff, "Pet training is closed for now."};
    const Payout& payout = readPayout(call, result);
    Account& account = call.account();
    // Stores the new guid and compares the old one in a single step. Only the latest claim is
    // remembered, so a guid that returns after another claim counts as new.
    const bool isRepeated = std::exchange(account.lastClaim, result.guid) == result.guid;
    // The score of a lost map counts for nothing.
    const bool isWon = call.number("isComplete", 0, 1) == 1;
    if (isWon) account.completeMap(result.mapId);

    if (call.text("petId").empty()) {
        if (isWon) recordScore(account.bestScores, result);
        return;
    }
    Pet& pet = call.pet(call.text("petId"));
    if (isRepeated) {
        // The first answer never arrived, so the game is told everything.
        call.add(petRecord(call, pet));
        return;
    }
    // A copy, because changedPetRecord needs the old state to find out what train and recordScore
    // have changed.
    const Pet before = pet;
    if (isWon) recordScore(pet.bestScores, result);
    train(call, pet, payout);
    // processHighScoreAndReward answers a known guid with lastPrizes. Left in place, the prizes of
    // an earlier game could be handed out for this one.
    account.lastPrizes.clear();
    call.add(changedPetRecord(call, before, pet));
}

// Draws without putting back, so one entry of the list cannot be drawn twice. The count must not
// exceed the number of prizes, or the list runs empty.
Counts drawPrizes(const Call& call, int count) {
    std::vector<Prize> left = call.content.prizes;
    Counts won;
    for (int i = 0; i < count; ++i) {
        const auto prize = left.begin() + call.random.below(static_cast<int>(left.size()));
        // A maxQuantity of 3 gives 1, 2 or 3.
        won[prize->name] = 1 + call.random.below(prize->maxQuantity);
        left.erase(prize);
    }
    return won;
}

/// The scores of the player's own pet, or those of the account when a substitute or no pet has played.
Counts& scoresOfPlayer(const Call& call) {
    const auto petNumber = readNumber(call.text("petId"));
    if (petNumber && *petNumber >= 0 && *petNumber <= LAST_SUBSTITUTE_PET_ID) return call.account().bestScores;
    return call.pet(call.text("petId")).bestScores;
}

// The kind decides for a sku of the catalogue. The prefix is looked at only when the catalogue
// does not have the sku.
bool canBeUsedUp(const Content& content, const std::string& sku) {
    const Product* const product = findBy(content.products, &Product::sku, sku);
    return product ? product->kind == ProductKind::PowerUp : sku.starts_with(PET_UPGRADE_PREFIX);
}

// The bonuses do not add up: a snack of the pet's own school that is also on its list of likes
// gives 2, not 3.
int enjoymentOf(const Species& species, const Snack& snack) {
    if (snack.school == species.school) return LOVED_BONUS;
    return std::ranges::count(species.likes, snack.id) > 0 ? LIKED_BONUS : 0;
}

} // namespace

// Opens a new game and takes its energy. The game's id and the minimum version are added first, so
// a start for prizes, which returns early, still gets them.
void startMinigame(Call& call) {
    Account& account = call.account();
    call.mapId("mapId");
    call.add("CurrentGameId", call.state.newId());
    call.add("MinimumVersion", call.state.orders.minimumVersion());

    // Must be read before account.game is reset below. A call without petId goes on with the pet
    // of the previous game, provided that the character is the same.
    const bool isPetStillEquipped = account.game.charId == call.text("charId");
    const std::string equippedPetId = isPetStillEquipped ? account.game.petId : "";
    const std::string petId = call.has("petId") ? call.text("petId") : equippedPetId;
    // The refund comes before the reset, which wipes the noted cost, and before the energy check,
    // so that an abandoned game does not count against the new one.
    account.refundOpenGame(call.now);
    account.game = {};

    // Only a start for prizes sends empty ids.
    if (call.text("charId").empty() || (call.has("petId") && petId.empty())) return;

    Character& character = call.character();
    const int level = petId.empty() ? 1 : call.pet(petId).level;
    // Without a pet the cost is 2, at level 3 it is 6, and from level 5 on it stays at 10.
    const int cost = std::min(level * ENERGY_PER_LEVEL, MAX_ENERGY_COST);
    if (account.energyOf(character, call.now) < cost)
        throw Refusal {Code::NotEnoughEnergy, "You do not have enough energy to train this pet."};
    account.changeEnergy(character, -cost, call.now);
    account.game = {character.id, petId, cost};
    account.lastCharId = character.id;
    if (!petId.empty()) character.lastPetId = petId;

    call.add(characterRecord(call, character));
    call.add(balanceRecord(account));
}

void getPetTrainingRewards(Call& call) {
    const Result result = readResult(call, "mapId");
    // While prizes are off, a player without a character saves the score with this call, too.
    const bool hasIds = !call.text("charId").empty() || !call.text("petId").empty();
    const Character* const character = hasIds ? &call.character() : nullptr;
    const bool isQuitNotice = call.text("playResult") == "RESET";
    if (isQuitNotice && (result.score != -1 || call.text("isComplete") != "0"))
        complain("a quit notice has the score -1 and is not complete");
    if (!isQuitNotice) payTraining(call, result);
    // No refund here, unlike in processHighScoreAndReward: the energy stays spent, whether the
    // game was finished or quit.
    call.account().game = {};

    if (character) {
        addSnackRecords(call, *character);
        call.add(characterRecord(call, *character));
    }
    call.add(balanceRecord(call.account()));
}

// Answers a score with prizes. The energy of the open game is given back, since this way of
// playing pays no training.
void processHighScoreAndReward(Call& call) {
    const Result result = readResult(call, "gameLevel");
    const Payout& payout = readPayout(call, result);
    if (!call.state.orders.isOn(Feature::Prizes)) throw Refusal {Code::PrizesOff, "There are no prizes for now."};

    Account& account = call.account();
    account.refundOpenGame(call.now);
    account.game = {};
    // The call does not say whether the map was won. Who loses it in the last wave gets no medal, but may be consoled.
    const bool hasMedal = payout.playResult != "LOSS" && payout.playResult != "CONSOLATION";
    if (result.wavesLeft == 0 && hasMedal) {
        recordScore(scoresOfPlayer(call), result);
        account.completeMap(result.mapId);
    }
    // New prizes are drawn only for a new guid. A repeated claim skips the draw and gets the
    // stored prizes again, so asking twice cannot improve them.
    if (std::exchange(account.lastClaim, result.guid) != result.guid)
        account.lastPrizes = drawPrizes(call, payout.prizeCount);

    for (const auto& [name, quantity] : account.lastPrizes) {
        XmlNode reward("Reward");
        addText(reward, "Name", name);
        addNumber(reward, "Quantity", quantity);
        call.add(std::move(reward));
    }
}

// Takes one of each listed item. The fields are parallel lists divided by bars, so two products
// need two values in each of USE_FIELDS.
void consumeInventoryItem(Call& call) {
    const std::vector<std::string> skus = split(call.text("productId"), "|");
    for (const std::string_view field : USE_FIELDS)
        if (split(call.text(field), "|").size() != skus.size())
            complain(std::string(field) + " has not one value for each item", Code::CannotBeUsed);

    Counts& items = call.account().items;
    for (const std::string& quantity : split(call.text("quantity"), "|"))
        if (quantity != "1") complain("quantity is not 1 for each item", Code::CannotBeUsed);
    for (const std::string& sku : skus) {
        if (!canBeUsedUp(call.content, sku)) complain("productId names no power-up", Code::CannotBeUsed);

        // This is no complaint, since a game whose answer was lost reports the same uses again.
        if (countOf(items, sku) == 0) throw Refusal {Code::CannotBeUsed, "You do not have this item any more."};
        // Lowered inside the loop, so a sku that is listed twice is checked the second time
        // against what the first use has left.
        changeCount(items, sku, -1);
    }
    call.add(inventoryRecord(call.content, call.account()));
}

void usePetSnack(Call& call) {
    Character& character = call.character();
    const std::string& snackId = call.text("snackId");
    if (snackId == "0") return; // The pet only goes home.

    const Snack* const snack = findBy(call.content.snacks, &Snack::id, snackId);
    if (!snack) complain("snackId is unknown");
    if (countOf(character.snacks, snackId) == 0) throw Refusal {Code::SnackGone, "That snack has been eaten."};
    Pet& pet = call.pet(call.text("petId"));
    const Pet before = pet;
    // A snack worth 5 gives 7 when the pet loves it and 6 when it likes it.
    const int experience = snack->experience + enjoymentOf(call.content.speciesOf(pet), *snack);
    // The answer reports these gains rather than those of the snack, since a stat near its maximum
    // takes only a part.
    const Stats gained = raiseStats(call, pet, snack->gains);
    addExperience(call.content, pet, experience);
    changeCount(character.snacks, snackId, -1);

    call.add(changedPetRecord(call, before, pet));
    call.add(gainsRecord(gained, experience));
    call.add(characterRecord(call, character));
    call.add(balanceRecord(call.account()));
}

} // namespace standin
