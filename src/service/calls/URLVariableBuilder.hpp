#pragma once

#include "service/transport/ServerComRequest.hpp"

#include <string>
#include <string_view>
#include <vector>

struct ConsumeItemInformation;

/// What the service is told about a played map.
struct ScoreReport {
    std::string mapId {};
    std::string petId {};
    int score = 0;
    /// The two texts of ScoreManager. The first 32 characters of the cipher are the report's guid.
    std::string hash {};
    std::string cipher {};
    int gameTime = 0; // Milliseconds.
    int wavesRemaining = 0;
    std::string_view playResult {};
};

/// The forms that take more than listing their fields. The ids of login, character and device are filled in here.
namespace URLVariableBuilder {

/// The one header of a call that carries the session. It is sent even when the id is empty.
RequestHeaders jSessionHeaderVector(std::string_view sessionId);

/// Adds the field `petId`, unless its value is "0".
void addPetId(FormVariables& form, std::string_view petId);

FormVariables getPetTrainingRewardsVars(const ScoreReport& report, bool isComplete);
FormVariables checkHighScorePrizeVars(const ScoreReport& report, std::string_view currentGameId);
/// A score check that is not tied to a game for prizes.
FormVariables checkHighScoreVars(const ScoreReport& report);
/// Each field of the items holds one value for each of them, joined by "|".
FormVariables consumeInventoryItemVars(const std::vector<ConsumeItemInformation>& items);

} // namespace URLVariableBuilder
