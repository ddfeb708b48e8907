#pragma once

#include "base/Xml.hpp"

#include <string>
#include <string_view>

// The record that brings a payout back after the game was killed. It holds the service's answer, so showing it again
// needs no second call.
//
//     <stateRestore stateName="rewardState" sessionPrizesOnly="true">
//         <stateRestore stateName="rewardStatePrize" score="Score: 1200"><HighScorePrizeResponse>...

/// The outer element, which belongs to the reward screen itself.
struct RewardRecord {
    bool sessionPrizesOnly = false;
    /// The element of a PrizeRecord or a TrainingRecord.
    XmlNode payout;

    static RewardRecord read(const XmlNode& element);
    XmlNode toXml() const;

    /// The state name of the sub-screen that wrote the payout.
    std::string_view payoutName() const;
    /// False when the record is damaged, or when its answer was given to another login than the one with this id.
    bool canBeRestored(std::string_view clientSessionId) const;
};

struct PrizeRecord {
    /// The score line as it was shown.
    std::string scoreLine;
    XmlNode answer;

    static PrizeRecord read(const XmlNode& element);
    XmlNode toXml() const;
};

struct TrainingRecord {
    /// Whether the screen showed the training's answer, or the pet's reaction to a snack.
    enum class Point { Training, Snack };

    Point point = Point::Training;
    bool fedPetSnack = false;
    int snackEnjoyment = 0;
    XmlNode answer;

    static TrainingRecord read(const XmlNode& element);
    XmlNode toXml() const;
};
