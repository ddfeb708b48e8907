#pragma once

/// What a pet gains from a game or a snack. A gain may be negative.
struct AttributeGainData {
    int strength = 0;
    int agility = 0;
    int will = 0;
    int intellect = 0;
    int power = 0;
    int experience = 0;

    /// The sum of all six gains.
    int totalValue() const;
    bool hasAttributeGain() const { return totalValue() > 0; }

    bool operator==(const AttributeGainData&) const = default;
};
