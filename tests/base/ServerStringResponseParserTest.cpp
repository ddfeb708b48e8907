/*
 * Feeds form-like text to getNameValuePairs and compares the whole map: a piece without an equals
 * sign is dropped, the first equals sign splits, and values but not names are decoded.
 */
#include "base/ServerStringResponseParser.hpp"

#include <gtest/gtest.h>

TEST(ServerStringResponseParser, DecodesValuesAndKeepsTheLastOfEachName) {
    using Pairs = std::map<std::string, std::string>;
    for (const auto& [text, expected] : std::map<std::string, Pairs> {
             {"a=1&b=2", {{"a", "1"}, {"b", "2"}}},
             {"a=1=2&b&c=", {{"a", "1=2"}, {"c", ""}}},
             {"a=1&a=%41%u0042+&%61=x", {{"a", "AB+"}, {"%61", "x"}}},
             {"=b", {{"", "b"}}},
             {"", {}},
         })
        EXPECT_EQ(ServerStringResponseParser::getNameValuePairs(text), expected) << text;
}
