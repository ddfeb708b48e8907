/*
 * Builds the full address of each service call from one base. The base is the only value that the
 * creator has to pass; the other members then fill themselves in through their default
 * initializers. Each is a finished string, so changing the base later leaves them as they were.
 */
#pragma once

#include <string>

/// Where the web service takes its calls. Downloaded art lies below the same base.
struct ServicePaths {
    // Must stay the first member: members are initialized in the order of their declaration, and
    // the paths below read it. It should not end in a slash, since each path adds its own: base
    // "B" makes "B/rest/external/minigame/MinigameClientService/getPetList" of "getPetList".
    std::string serverURLBase;

    std::string pathToSystemInfo = call("getSystemInfo");
    std::string pathToLogin = call("loginMinigame");
    std::string pathToLogout = call("logoutMinigame");
    std::string pathToContractCheck = call("isContractVersionCurrent");
    std::string pathToSessionValid = call("isSessionValid");
    std::string pathToGetCharacterList = call("getCharacterList");
    std::string pathToGetPetList = call("getPetList");
    std::string pathToGetPetNames = call("getPetNames");
    std::string pathToStartMinigame = call("startMinigame");
    std::string pathToGetPetTrainingRewards = call("getPetTrainingRewards");
    std::string pathToScoreCheck = call("processHighScoreAndReward");
    std::string pathToProcessMapsComplete = call("mapsCompleted");
    std::string pathToUpdateCharacterData = call("updateCharacterData");
    std::string pathToBuyEnergyElixer = call("buyEnergyElixir");
    std::string pathToBuyCrownShopItem = call("buyCrownShopItem");
    std::string pathToBuyPetSnackPack = call("buyPetSnackPack");
    std::string pathToUsePetSnack = call("usePetSnack");
    std::string pathToConsumeInventoryItem = call("consumeInventoryItem");
    std::string pathToLogMessage = call("logMessage");
    std::string pathToGetCrownsPrices = call("getCrownsItemPrices");
    std::string pathToGetCrownShopItems = call("getCrownShopItems");
    std::string pathToVerifyITunesPurchase = call("verifyAndFulfillITunes");
    // Belongs to another service under the same base, so it does not go through call().
    std::string pathToHandleFirstRun = serverURLBase + "/rest/external/minigame/AdTrackingService/trackAppLaunch";
    std::string pathToCrossdomain = serverURLBase + "/crossdomain.xml";

private:
    std::string call(const std::string& name) const {
        return serverURLBase + "/rest/external/minigame/MinigameClientService/" + name;
    }
};
