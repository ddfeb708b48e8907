#pragma once

#include "base/Xml.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "player/scores/MapScoreInformation.hpp"

/// Gives each pet of the answer its list of best map scores.
inline void takePetScores(const XmlNode& answer) {
    MapScoreInformation& scores = MapScoreInformation::getInstance();
    for (const XmlNode* pet : answer.children("PetData"))
        scores.addPetMapScoreData(pet->child("PetId").trimmedText(), ServerResponseParser::getMapScores(*pet));
    scores.updateStoredScores();
}
