#pragma once

#include <string>

/// One entry of the quick shops' price list.
struct ItemData {
    std::string templateId {};
    /// It is sent with a purchase, together with the price that the player saw.
    std::string saleId {};
    int price = 0; // Crowns.
    std::string name {};
    std::string description {};
};
