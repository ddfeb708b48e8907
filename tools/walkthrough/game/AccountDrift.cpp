#include "walkthrough/game/AccountDrift.hpp"

#include "base/Numbers.hpp"
#include "framework/GameStateManager.hpp"
#include "framework/SharedObjectManager.hpp"
#include "platform/device/Device.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/records/SharedObjectReader.hpp"
#include "player/scores/MapScoreInformation.hpp"
#include "player/session/AccountSync.hpp"
#include "player/session/LoginInformation.hpp"
#include "settings/RecordNames.hpp"
#include "settings/ScreenNames.hpp"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

namespace {

/// What the game and the service say about one thing. A text is empty when that side does not know the thing.
struct Sides {
    std::string inGame;
    std::string atService;
};

/// Goes by the subject, such as "crowns".
using Facts = std::map<std::string, Sides>;

// The account.

std::vector<ConsumeItemInformation> itemUsesToReport() {
    const auto record = openRecord(SHARED_OBJECT_LOGGED_OUT_DATA);
    if (!record) return {};
    auto uses = SharedObjectReader::getConsumedItemList(*record).value_or(std::vector<ConsumeItemInformation> {});
    const std::string& user = LoginInformation::getInstance().userName();
    std::erase_if(uses, [&](const ConsumeItemInformation& use) { return use.owner != user; });
    return uses;
}

/// The game takes a used item away at once, and the service when it gets the report. A report without an answer may
/// have arrived or not.
int itemCountInGame(const std::string& sku, int atService) {
    int count = LoginInformation::getInstance().getInventoryItemCount(sku);
    int unanswered = 0;
    for (const ConsumeItemInformation& use : itemUsesToReport()) {
        if (use.sku != sku) continue;
        const bool wasSent = use.stockWhenSent > 0;
        ++(wasSent ? unanswered : count);
    }
    return count == atService ? count : count + unanswered;
}

void compareItems(Facts& facts, const standin::Account& account) {
    standin::Counts stock = account.items;
    for (const GameInventoryItemData& item : LoginInformation::getInstance().inventory()) stock.emplace(item.sku, 0);
    for (const auto& [sku, count] : stock) facts["item " + sku] = {toText(itemCountInGame(sku, count)), toText(count)};
}

void compareWins(Facts& facts, const standin::Account& account) {
    const LoginInformation& login = LoginInformation::getInstance();
    for (const std::string& mapId : login.mapsCompleted()) facts["map " + mapId].inGame = "won";
    for (const std::string& mapId : account.mapsCompleted) facts["map " + mapId].atService = "won";
    // The next login reports these wins.
    for (const std::string& mapId : login.unlistedWins()) facts["map " + mapId].atService = "won";
}

void compareCharacters(Facts& facts, const standin::Account& account) {
    for (const CharacterData& character : SelectedCharacterInformation::getInstance().characters())
        facts["character " + character.name].inGame = "level " + toText(character.level);
    for (const standin::Character& character : account.characters)
        facts["character " + character.name].atService = "level " + toText(character.level);
}

// The selected character.

/// The game counts the time to the next point from its last answer, so it may lag a point behind. The service gives the
/// energy of a map back when it never hears of the map's end, so the game may count it still.
void compareEnergy(Facts& facts, const standin::Account& account, const standin::Character& character) {
    const int inGame = SelectedCharacterInformation::getInstance().energy();
    const int least = character.energy - 1;
    const int most = character.energy + (account.game.charId == character.id ? account.game.energyPaid : 0);
    const bool isInOrder = inGame >= least && inGame <= most;
    facts["energy"] = {toText(isInOrder ? character.energy : inGame), toText(character.energy)};
}

std::string describePet(bool isEgg, int level, int experience) {
    return isEgg ? "an egg" : "level " + toText(level) + " with " + toText(experience) + " experience";
}

void comparePets(Facts& facts, const standin::Character& character) {
    const auto now = static_cast<standin::Time>(std::floor(Device::current().clock().wallTime() / 1000));
    for (const standin::Pet& pet : character.pets)
        facts["pet " + pet.name].atService = describePet(pet.isEgg(now), pet.level, pet.experience);
    for (const PetData& pet : SelectedPetInformation::getInstance().allPetData()) {
        Sides& sides = facts["pet " + pet.petName];
        // The game asks what has hatched when it next shows the pets.
        const bool mayHaveHatched = pet.isEgg() && !sides.atService.empty();
        sides.inGame = mayHaveHatched ? sides.atService : describePet(pet.isEgg(), pet.level + 1, pet.exp);
    }
}

/// The game may know a better score, which the service has not taken.
void compareScores(Facts& facts, const standin::Character& character) {
    const auto* const pet = findBy(character.pets, &standin::Pet::id, SelectedPetInformation::getInstance().petId());
    if (!pet) return;
    for (const auto& [mapId, score] : pet->bestScores) {
        const int inGame = std::min(MapScoreInformation::getInstance().getMapScore(mapId), score);
        facts["best score of " + pet->name + " on " + mapId] = {toText(inGame), toText(score)};
    }
}

/// The title shows no snacks, so it does not ask for those that are in doubt.
bool mayDoubtSnacks() {
    const AbstractGameState* const screen = GameStateManager::getInstance().currentState();
    return screen && screen->stateName() == TITLE_STATE && AccountSync::getInstance().isOutdated(AccountPart::SNACKS);
}

void compareSnacks(Facts& facts, const standin::Character& character) {
    const AvailableSnackInformation::Snacks& known = AvailableSnackInformation::getInstance().newSnacks();
    if (!known || mayDoubtSnacks()) return;
    for (const SnackData& snack : *known) facts["snack " + snack.templateId].inGame = toText(snack.quantity);
    for (const auto& [id, count] : character.snacks) facts["snack " + id].atService = toText(count);
}

/// Without a selected character the game knows nothing of this, and asks the player to select one.
void compareSelection(Facts& facts, const standin::Account& account) {
    const SelectedCharacterInformation& selection = SelectedCharacterInformation::getInstance();
    if (!selection.hasSelectedCharacter()) return;
    const auto* const character = findBy(account.characters, &standin::Character::id, selection.charId());
    facts["selected character"] = {selection.name(), character ? character->name : ""};
    if (!character) return;
    compareEnergy(facts, account, *character);
    comparePets(facts, *character);
    compareScores(facts, *character);
    compareSnacks(facts, *character);
}

std::string orNothing(const std::string& words) {
    return words.empty() ? "nothing" : words;
}

} // namespace

std::string describeAccountDrift(const standin::Account& account) {
    Facts facts;
    facts["crowns"] = {toText(LoginInformation::getInstance().crowns()), toText(account.crowns)};
    compareItems(facts, account);
    compareWins(facts, account);
    compareCharacters(facts, account);
    compareSelection(facts, account);

    std::string lines;
    for (const auto& [subject, sides] : facts) {
        if (sides.inGame == sides.atService) continue;
        lines += "\n  " + subject + ": " + orNothing(sides.inGame) + " in the game, " + orNothing(sides.atService)
            + " at the service";
    }
    return lines.empty() ? "" : "the game's copy of " + account.name + "'s account has drifted:" + lines;
}
