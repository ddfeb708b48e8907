#pragma once

#include <algorithm>
#include <string>

/// One character of the companion game. A number that the service did not send is -1, and such a text is empty.
struct CharacterData {
    std::string charId {};
    /// It is sent when a pet is bought.
    std::string charNameId {};
    std::string name {};
    int energy = -1;
    int maxEnergy = -1;
    std::string school {}; // As the service spells it.
    int level = -1;

    /// Sets the energy, but no higher than the maximum.
    void setEnergy(int value) { energy = std::min(value, maxEnergy); }

    bool operator==(const CharacterData&) const = default;
};
