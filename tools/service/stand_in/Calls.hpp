#pragma once

#include "stand_in/Call.hpp"

namespace standin {

/// One call of the web service.
struct CallForm {
    enum class Login { NotNeeded, Needed };

    std::string_view name;
    /// The name of the answer's root element.
    std::string_view root;
    Login login;
    /// The fields that must always be there, with blanks between them. minigameId is understood.
    std::string_view fields;
    void (*carryOut)(Call&);
    std::string_view service = "MinigameClientService";

    std::string path() const;
};

/// Returns null when there is no such call.
const CallForm* findCall(std::string_view name);

/// Checks the request, carries it out and writes the answer. A refused call changes nothing. What the game did wrong
/// is added to the complaints.
Response answerCall(
    const CallForm& form, const Context& context, const Request& request, const Fault& fault,
    std::vector<std::string>& complaints);

// SessionCalls.cpp
void getSystemInfo(Call& call);
void loginMinigame(Call& call);
void logoutMinigame(Call& call);
void mapsCompleted(Call& call);
void getPetList(Call& call);
void updateCharacterData(Call& call);

// GameCalls.cpp
void startMinigame(Call& call);
void getPetTrainingRewards(Call& call);
void processHighScoreAndReward(Call& call);
void consumeInventoryItem(Call& call);
void usePetSnack(Call& call);

// ShopCalls.cpp
void getCrownsItemPrices(Call& call);
void getCrownShopItems(Call& call);
void getPetNames(Call& call);
void buyEnergyElixir(Call& call);
void buyPetSnackPack(Call& call);
void buyCrownShopItem(Call& call);

} // namespace standin
