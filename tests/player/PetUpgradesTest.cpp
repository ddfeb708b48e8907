/*
 * Checks with a table of pet levels and owned items which upgrade is chosen for a map, and that
 * the result is empty if none would help.
 */
#include "player/pets/PetUpgrades.hpp"

#include <gtest/gtest.h>

#include <set>

namespace {

TEST(PetUpgrades, OnlyTheBestUpgradeThatRaisesThePetCounts) {
    const std::string mega = "MW-POWERUP-PET-6-MAP";
    const std::string epic = "MW-POWERUP-PET-5-MAP";
    // The 5 helps a pet of level 3 but not of level 4; the 6 still helps at 4 but not at 5.
    const struct {
        int petLevel;
        std::set<std::string> owned;
        std::string used;
    } cases[] {
        {0, {mega, epic}, mega}, {3, {epic}, epic},     {4, {epic}, ""},
        {4, {mega}, mega},       {5, {mega, epic}, ""}, {0, {"MW-POWERUP-PET-6-OTHER"}, ""},
    };
    for (const auto& each : cases) {
        const auto isOwned = [&](const std::string& sku) { return each.owned.contains(sku); };
        EXPECT_EQ(findPetUpgrade(each.petLevel, "MAP", isOwned), each.used) << "level " << each.petLevel;
    }
}

} // namespace
