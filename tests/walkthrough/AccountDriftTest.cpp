/*
 * Checks how describeAccountDrift compares the game's own copy of an account with the one at the
 * service. Both sides are built by hand to agree: accountAtService returns the service's side as a
 * value, while bringGameUpToDate fills the player singletons, from which the game's side is read.
 * The test then changes one thing in the service's account per case and compares the whole text
 * that comes back.
 */
#include "walkthrough/game/AccountDrift.hpp"

#include "platform/device/Device.hpp"
#include "player/characters/SelectedCharacterInformation.hpp"
#include "player/items/AvailableSnackInformation.hpp"
#include "player/pets/SelectedPetInformation.hpp"
#include "player/session/LoginInformation.hpp"

#include <gtest/gtest.h>

#include <functional>

namespace {

using standin::Account;

Account accountAtService() {
    standin::Character cook {.id = "1", .name = "Poppy", .school = "Fire", .level = 24, .maxEnergy = 60, .energy = 10};
    // The level here is 3, while bringGameUpToDate gives the same pet level 2. That is agreement:
    // the game's number is one lower, and the drift text says level 3 for the game too.
    cook.pets = {{.id = "2", .name = "Sir Toffee", .species = "greenDragon", .level = 3, .experience = 125}};
    cook.snacks = {{"3102", 3}};
    Account account {.name = "demo", .crowns = 900, .items = {{"shield", 3}}, .mapsCompleted = {"MAP-1"}};
    account.characters = {cook};
    // Names the selected character. The last case changes only the character's id, so "1" is then
    // no longer found among the characters.
    account.lastCharId = cook.id;
    return account;
}

void bringGameUpToDate() {
    LoginInformation::getInstance().setLogin({
        .sessionToken = "demo|token",
        .crowns = 900,
        .mapsCompleted = {"MAP-1"},
        .inventory = {{.sku = "shield", .quantity = 3}},
    });
    SelectedCharacterInformation& character = SelectedCharacterInformation::getInstance();
    character.populateCharacters({{.charId = "1", .name = "Poppy", .energy = 10, .maxEnergy = 60, .level = 24}});
    character.selectCharacterByCharId("1");
    SelectedPetInformation::getInstance().populatePets(
        {{.petId = "2", .petName = "Sir Toffee", .exp = 125, .level = 2}});
    AvailableSnackInformation::getInstance().populateSnacks({{.templateId = "3102", .quantity = 3}});
}

TEST(AccountDrift, NamesWhatDiffersAndAllowsWhatIsStillToBeReported) {
    const Device device(Device::quiet());
    bringGameUpToDate();
    // The game has now used a shield and won a map that the service knows nothing of. Neither is
    // drift: the texts below still say 3 shields in the game and leave MAP-2 out.
    LoginInformation::getInstance().consumeInventoryItem("shield");
    LoginInformation::getInstance().addMapCompleted("MAP-2");
    EXPECT_EQ(describeAccountDrift(accountAtService()), "");

    // An energy of 11 against 10 passes and 12 does not, so the service may be one point ahead.
    const std::pair<std::function<void(Account&)>, const char*> cases[] {
        {[](Account& account) { account.crowns = 0; }, "crowns: 900 in the game, 0 at the service"},
        {[](Account& account) { account.items["shield"] = 4; }, "item shield: 3 in the game, 4 at the service"},
        {[](Account& account) { account.items["tower"] = 1; }, "item tower: 0 in the game, 1 at the service"},
        {[](Account& account) { account.mapsCompleted = {"MAP-3"}; },
         "map MAP-1: won in the game, nothing at the service\n  map MAP-3: nothing in the game, won at the service"},
        {[](Account& account) { account.characters[0].energy = 11; }, ""},
        {[](Account& account) { account.characters[0].energy = 12; }, "energy: 10 in the game, 12 at the service"},
        {[](Account& account) { account.characters[0].pets[0].level = 4; },
         "pet Sir Toffee: level 3 with 125 experience in the game, level 4 with 125 experience at the service"},
        {[](Account& account) { account.characters[0].pets.clear(); },
         "pet Sir Toffee: level 3 with 125 experience in the game, nothing at the service"},
        {[](Account& account) { account.characters[0].snacks.clear(); },
         "snack 3102: 3 in the game, nothing at the service"},
        {[](Account& account) { account.characters[0].id = "7"; },
         "selected character: Poppy in the game, nothing at the service"},
    };
    for (const auto& [change, difference] : cases) {
        Account account = accountAtService();
        change(account);
        const std::string heading = "the game's copy of demo's account has drifted:\n  ";
        // An empty difference expects an empty text, without even the heading.
        EXPECT_EQ(describeAccountDrift(account), *difference ? heading + difference : "");
    }
}

} // namespace
