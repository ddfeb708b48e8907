/*
 * Pins how names and messages are cut down for display: control and direction characters vanish,
 * line breaks stay up to a limit, and shortened text ends in three dots.
 */
#include "base/ShownText.hpp"

#include <gtest/gtest.h>

namespace {

std::string times(int count, std::string_view text) {
    std::string all;
    for (int i = 0; i < count; ++i) all += text;
    return all;
}

} // namespace

TEST(ShownText, HasNeitherControlCharactersNorEndlessWords) {
    const std::pair<std::string, std::string> cases[] {
        {"Sir Toffee", "Sir Toffee"},
        {"Moon  \nGuardian", "Moon  \nGuardian"},
        {"Egg \u202E006", "Egg 006"},
        {"\u2067Egg\u2069 \u200F\a\x7F\u0085", "Egg "},
        {times(48, "é"), times(48, "é")},
        {times(30'000, "é"), times(48, "é") + "..."},
        {times(48, "é") + "\u202E", times(48, "é")},
        {times(9, "\n"), "\n\n\n..."},
    };
    for (const auto& [text, shown] : cases) EXPECT_EQ(shownName(text), shown) << text;

    // A message keeps 2000 characters or 40 lines: of 50 lines, 39 breaks survive.
    EXPECT_EQ(shownMessage(times(50'000, "x")), times(2000, "x") + "...");
    EXPECT_EQ(shownMessage(times(50, "x\n")), times(39, "x\n") + "x...");
}
