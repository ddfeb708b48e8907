/*
 * Runs joinAddress() over pairs of a base and a path, where the path must not change which host
 * the result names.
 */
#include "platform/network/Address.hpp"

#include <gtest/gtest.h>

namespace {

TEST(Address, JoinedOnesKeepTheHostOfTheirBase) {
    const struct {
        const char *base, *path;
        bool isGood;
    } cases[] {
        {"https://play.example", "/art/oak.svg?v=3", true},
        {"https://play.example/", "art/a b.svg", true},
        {"https://play.example/files", "https://other.example/", true},
        {"https://play.example", ".evil.example/", false},
        {"https://play.example", "@evil.example/", false},
        {"https://play.example", ":444/", false},
        {"https://play.example", ":x@evil.example/", false},
        {"https://play.example/", "a\r\nb", false},
        {"", "/a", false}};
    for (const auto& [base, path, isGood] : cases)
        EXPECT_EQ(joinAddress(base, path), isGood ? base + std::string(path) : "") << base << path;
}

} // namespace
