/*
 * Checks the list of snacks across updates: each new list is sorted by rising gain, and the one
 * before it is kept to work out the difference.
 */
#include "player/items/AvailableSnackInformation.hpp"

#include <gtest/gtest.h>

#include <string>

namespace {

SnackData snack(const std::string& id, int quantity, int gain) {
    return {.templateId = id, .attributeGains = {.will = 1, .experience = gain}, .quantity = quantity};
}

std::string describe(const AvailableSnackInformation::Snacks& snacks) {
    if (!snacks) return "unknown";
    std::string text;
    for (const SnackData& each : *snacks) text += each.templateId + std::to_string(each.quantity);
    return text;
}

TEST(AvailableSnackInformation, SortsByGainAndKnowsWhatEachUpdateBrought) {
    AvailableSnackInformation& snacks = AvailableSnackInformation::getInstance();
    // Removing from a list that has not arrived leaves it unknown, which is not the same as empty.
    snacks.removeSnack("A");
    EXPECT_EQ(describe(snacks.newSnacks()), "unknown");
    snacks.populateSnacks({snack("B", 1, 9), snack("A", 2, 5)});
    EXPECT_EQ(describe(snacks.deltaSnacks()), "A2B1");

    snacks.populateSnacks({snack("A", 1, 5), snack("B", 1, 9), snack("C", 4, 7)});
    EXPECT_EQ(describe(snacks.priorSnacks()), "A2B1");
    // A went from 2 to 1, C is new with 4, and the unchanged B is left out.
    EXPECT_EQ(describe(snacks.deltaSnacks()), "A-1C4");
    snacks.removeSnack("C");
    EXPECT_EQ(describe(snacks.newSnacks()), "A1B1");

    snacks.fedPetSnack = true;
    snacks.clearSnacks();
    EXPECT_FALSE(snacks.fedPetSnack);
    // Clearing forgot the earlier list too, so the whole quantity counts as new.
    snacks.populateSnacks({snack("A", 1, 5)});
    EXPECT_EQ(describe(snacks.deltaSnacks()), "A1");
    snacks.populateSnacks({});
    // A snack that is gone altogether does not appear as a loss.
    EXPECT_EQ(describe(snacks.deltaSnacks()), "");
}

} // namespace
