/*
 * Finds a guardian's school by comparing the whole code with a fixed table, so a longer code or
 * one in other letter case gives "unknown".
 */
#include "settings/ItemCodes.hpp"

#include <array>

std::string_view getGuardianSchoolFromSku(std::string_view sku) {
    struct ForSale {
        std::string_view sku, school;
    };
    constexpr std::array GUARDIANS {
        ForSale {PURCHASED_CONTENT_TOWER_MOON, "moon"},
        ForSale {PURCHASED_CONTENT_TOWER_STAR, "star"},
        ForSale {PURCHASED_CONTENT_TOWER_SUN, "sun"},
        ForSale {PURCHASED_CONTENT_TOWER_DAZIDI, "dazidi"},
    };
    for (const ForSale& guardian : GUARDIANS)
        if (guardian.sku == sku) return guardian.school;
    return "unknown";
}
