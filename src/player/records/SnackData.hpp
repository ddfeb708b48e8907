#pragma once

#include "player/records/AttributeGainData.hpp"

#include <string>

/// One kind of pet snack that a character owns.
struct SnackData {
    std::string school {}; // In lower case.
    std::string templateId {};
    std::string name {};
    /// What one snack of this kind gives the pet.
    AttributeGainData attributeGains {};
    /// The number owned, or -1 when the service sent none. In a list of changes it is the difference.
    int quantity = -1;
};
