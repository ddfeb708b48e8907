#pragma once

#include "base/Xml.hpp"
#include "player/records/ServerResponseParser.hpp"
#include "player/scores/MapScoreInformation.hpp"

/// Gives each pet of the answer its list of best map scores.
inline void takePetScores(const XmlNode& answer) {
    for (const XmlNode* pet : answer.children("PetData")) {
        MapScoreInformation::getInstance().addPetMapScoreData(
            pet->child("PetId").trimmedText(), ServerResponseParser::getMapScores(*pet));
    }
}
