#include "base/Files.hpp"
#include "base/Strings.hpp"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <ostream>
#include <string>
#include <string_view>
#include <vector>

// Every call that changes the account meets every fault. Afterwards the game must know the account as the service has
// it, at the latest where the player looks for the goods, and must have lost nothing that the player has won. Who has
// not got what they wanted to buy tries again, and in the end everybody has paid for it once.
//
// Each case is a walkthrough. It stays in build/PRESET/walkthroughs/accounts, where it can be played again by itself.
namespace {

/// What the sample players have to begin with.
constexpr int CROWNS = 10'000;

constexpr std::string_view SEE_MAPS = "tap titleScreen_play; wait for mapSelectionState";

/// The texts hold lines of a walkthrough, with semicolons between them.
struct Deed {
    std::string_view name;
    std::string_view call;
    /// What it costs, in crowns.
    int price;
    /// From the title, where the user is logged in, to the moment before the call.
    std::string_view way;
    /// Makes the call.
    std::string_view act;
    /// From the title to where the result shows. It is empty when that is the title itself.
    std::string_view look {};
    /// Gives up the wait for the answer. It is empty where the player cannot do that.
    std::string_view cancel {};
    std::string_view user {"demo"};
};

constexpr Deed DEEDS[] {
    {"World", "buyCrownShopItem", 900, "tap titleScreen_shop; tap MW-WORLD-ZE; tap buy", "tap yes", SEE_MAPS},
    {"WorldWithoutCharacter", "buyCrownShopItem", 900,
     "service crowns 10000; tap titleScreen_shop; tap MW-WORLD-ZE; tap buy", "tap yes", SEE_MAPS, "", "visitor"},
    {"Guardian", "buyCrownShopItem", 800, "tap titleScreen_shop; tap MW-TOWER-STAR; tap buy", "tap yes", SEE_MAPS},
    {"PowerUp", "buyCrownShopItem", 50, "tap titleScreen_shop; tap MW-ITEM-GRUB-SHIELD; tap buyOne/buy", "tap yes",
     SEE_MAPS},
    {"Pet", "buyCrownShopItem", 600, "tap titleScreen_shop; tap tabPET; tap MW-PET-BAT; tap buy; tap store_petNameOk",
     "tap yes", "tap titleScreen_changePet"},
    {"SnackPack", "buyPetSnackPack", 500, "tap titleScreen_shop; tap tabPET; tap 240089", "tap buy",
     "overlay chooseSnack"},
    {"QuickPowerUp", "buyCrownShopItem", 50, "overlay buyPowerUp MW-ITEM-GRUB-SHIELD; tap buyOne/buy", "tap yes",
     SEE_MAPS, "tap close"},
    {"QuickSnackPack", "buyPetSnackPack", 500, "overlay buySnacks; tap megaSnackPack", "tap yes", "overlay chooseSnack",
     "tap close"},
    {"QuickEnergy", "buyEnergyElixir", 250, "overlay buyEnergy; tap buyEnergy_buy", "tap yes", "", "tap close"},

    {"Start", "startMinigame", 0, "tap titleScreen_play", "tap mapSelection_play"},
    {"StartForPrizes", "startMinigame", 0, "tap titleScreen_play; tap optionPrizes", "tap mapSelection_play"},
    {"UsedItem", "consumeInventoryItem", 0, "include plan-first-map.txt; tap go; tap grubShield",
     "include quit-map.txt"},
    {"QuitMap", "getPetTrainingRewards", 0, "include plan-first-map.txt; tap go", "include quit-map.txt"},
    {"LostMap", "getPetTrainingRewards", 0, "include lose-map.txt", "tap gameEnd_next"},
    {"WonMap", "getPetTrainingRewards", 0, "", "include win-map.txt"},
    {"Prizes", "processHighScoreAndReward", 0,
     "tap titleScreen_play; tap optionPrizes; tap mapSelection_play; play MAP-QA-001; tap gameEnd_next; "
     "tap gameEnd_next",
     "tap gameEnd_next"},
    {"PrizesOfGuest", "processHighScoreAndReward", 0,
     "tap titleScreen_logout; include win-map.txt; tap password; type biscuits", "tap reward_login"},
    // Without energy and without prizes, a map is played for its high score only.
    {"HighScore", "getPetTrainingRewards", 0,
     "tap titleScreen_logout; service energy 0; service feature prizes off; restart; return to title as demo; "
     "tap titleScreen_play; tap mapSelection_play; tap playForCodes; play MAP-QA-001; tap gameEnd_next; "
     "tap gameEnd_next",
     "tap gameEnd_next"},
    {"Feeding", "usePetSnack", 0, "include lose-map.txt; tap gameEnd_next; tap reward_feedPet; tap card1",
     "tap chooseSnack_select", "", "tap close"},
    {"WinsOfGuest", "mapsCompleted", 0, "tap titleScreen_logout; include win-map.txt; return to title",
     "return to title as demo"},
    {"Character", "getPetList", 0, "tap titleScreen_changePlayer; tap next; wait until card says Barnaby",
     "tap selectPlayer_select"},
};

struct Fault {
    std::string_view name;
    /// What the stand-in does with the call.
    std::string_view order;
    /// What happens once the call has been made. "cancel" stands for the deed's own way.
    std::string_view then;
    bool isCarriedOut = true;
};

constexpr Fault FAULTS[] {
    {.name = "Succeeds", .order = "ok", .then = "wait 2"},
    {.name = "FailsUnheard", .order = "http 503 once", .then = "wait 1", .isCarriedOut = false},
    {.name = "AnotherPlayerFollows",
     .order = "http 503 once",
     .then = "wait 1; return to title as loner",
     .isCarriedOut = false},
    {.name = "AnswerIsDamaged", .order = "half once", .then = "wait 1"},
    {.name = "AnswerIsTooLate", .order = "late 12 once", .then = "wait 13"},
    {.name = "IsCancelled", .order = "late 2 once", .then = "cancel; wait 3"},
    {.name = "GameIsKilled", .order = "late 3 once", .then = "restart"},
    {.name = "GameIsKilledUnheard", .order = "silent once", .then = "restart", .isCarriedOut = false},
};

struct Case {
    const Deed& deed;
    const Fault& fault;
};

std::string nameOf(const Case& which) {
    return std::string(which.deed.name) + "_" + std::string(which.fault.name);
}

void PrintTo(const Case& which, std::ostream* out) {
    *out << nameOf(which);
}

std::vector<Case> allCases() {
    std::vector<Case> cases;
    for (const Deed& deed : DEEDS) {
        for (const Fault& fault : FAULTS) {
            if (!fault.then.starts_with("cancel") || !deed.cancel.empty()) cases.push_back({deed, fault});
        }
    }
    return cases;
}

/// From the title, has the player buy what the service has not sold yet, and counts the crowns.
std::vector<std::string> buyOnce(const Deed& deed, const Fault& fault) {
    if (deed.price == 0) return {};
    std::vector<std::string> parts;
    if (!fault.isCarriedOut) parts = {std::string(deed.way), std::string(deed.act), "wait 2", "return to title"};
    parts.push_back("overlay buySnacks; wait until balance says " + std::to_string(CROWNS - deed.price));
    return parts;
}

std::string writeWalkthrough(const Case& which) {
    const auto& [deed, fault] = which;
    const std::string login = "return to title as " + std::string(deed.user);
    std::vector<std::string> parts {
        "service energy 20",
        login,
        std::string(deed.way),
        "forget calls",
        "service " + std::string(deed.call) + " " + std::string(fault.order),
        std::string(deed.act),
        "wait for call " + std::string(deed.call),
        replaceAll(fault.then, "cancel", deed.cancel),
        login,
        std::string(deed.look),
        "wait for account up to date",
        "expect wins kept",
        "return to title",
    };
    const std::vector<std::string> purchase = buyOnce(deed, fault);
    parts.insert(parts.end(), purchase.begin(), purchase.end());
    std::string text;
    for (const std::string& part : parts) text += replaceAll(part, "; ", "\n") + "\n";
    return replaceAll(text, "include ", "include " SHARED_WALKTHROUGHS "/");
}

class AccountFaults : public testing::TestWithParam<Case> {};

TEST_P(AccountFaults, LeaveTheGameUpToDate) {
    const std::filesystem::path folder = CASES_FOLDER;
    std::filesystem::create_directories(folder);
    const std::filesystem::path file = folder / (nameOf(GetParam()) + ".txt");
    ASSERT_TRUE(Files::write(file, writeWalkthrough(GetParam())));

    testing::internal::CaptureStderr();
    const int status =
        std::system(("'" WALKTHROUGH_PROGRAM "' '" + file.string() + "' '" + folder.string() + "'").c_str());
    const std::string output = testing::internal::GetCapturedStderr();
    // What comes before the message are the game's warnings.
    EXPECT_EQ(status, 0) << output.substr(std::min(output.find(file.string()), output.size()));
}

constexpr auto testName = [](const testing::TestParamInfo<Case>& info) { return nameOf(info.param); };

INSTANTIATE_TEST_SUITE_P(EveryCall, AccountFaults, testing::ValuesIn(allCases()), testName);

} // namespace
