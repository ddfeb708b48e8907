/*
 * Runs the string helpers on literal inputs and compares whole results. The cases centre on
 * malformed input, where the helpers differ: percentDecode leaves a broken escape as it stands,
 * decodeUri throws, and the UTF-8 conversions put U+FFFD in its place.
 */
#include "base/Strings.hpp"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace std::string_literals;

namespace {

TEST(Strings, SplitTrimAndReplace) {
    using Pieces = std::vector<std::string>;
    EXPECT_EQ(split("a,,b,", ","), (Pieces {"a", "", "b", ""}));
    EXPECT_EQ(split("", ","), (Pieces {""}));
    EXPECT_EQ(split("a=1&b", "&"), (Pieces {"a=1", "b"}));
    EXPECT_EQ(trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(trim(" \n"), "");
    // Matches do not overlap: the first two letters become "ab" and the single "a" left over
    // stays. An empty pattern changes nothing.
    EXPECT_EQ(replaceAll("aaa", "aa", "ab"), "aba");
    EXPECT_EQ(replaceAll("abc", "", "x"), "abc");
}

TEST(Strings, PercentDecodingGivesCharactersNotBytes) {
    const struct {
        std::string encoded, decoded;
    } cases[] {
        {"%41%u0042", "AB"},
        {"x+y", "x+y"},
        {"%", "%"},
        {"50%", "50%"},
        {"%4", "%4"},
        {"%4g", "%4g"},
        {"%u12", "%u12"},
        {"%E9", "é"},
        {"%u2019", "’"},
        {"%uD83D%uDC31", "🐱"},
        {"%uD83D!", "\uFFFD!"},
        {"%uDC31", "\uFFFD"},
        {"%uD83D%uD83D%uDC31", "\uFFFD🐱"},
        {"%2C%2c", ",,"},
        {"é%00", "é\0"s}};
    // An escape names a character, so %E9 alone is é. Two %u halves join into one character, and a
    // half without its partner becomes U+FFFD.
    for (const auto& [encoded, decoded] : cases) EXPECT_EQ(percentDecode(encoded), decoded) << encoded;
}

TEST(Strings, AreEncodedForFormsAndScripts) {
    EXPECT_EQ(percentEncodeForm("a b+c&d=é*-._~\n"), "a+b%2Bc%26d%3D%C3%A9*-._%7E%0A");
    EXPECT_EQ(escapeScript("Linux_my pet (é’🐱)@*_+-./"), "Linux_my%20pet%20%28%E9%u2019%uD83D%uDC31%29@*_+-./");
}

TEST(Strings, AddressesAreDecodedExceptWhereItWouldChangeThem) {
    EXPECT_EQ(decodeUri("%3CWebViewData%3Eab%7Cc%C3%A9%20%3C/WebViewData%3E"), "<WebViewData>ab|cé </WebViewData>");
    // These escapes stand for a slash, a question mark and a hash, which would split the address
    // differently once decoded.
    EXPECT_EQ(decodeUri("a%2fb%3Fc%23+"), "a%2fb%3Fc%23+");
    for (const char* const broken : {"%", "%4", "%zz", "%C3", "%C3x", "%A9", "%ED%A0%80", "%C0%80", "%F5%80%80%80"})
        EXPECT_THROW(decodeUri(broken), std::invalid_argument) << broken;
}

TEST(Strings, BytesThatAreNoUtf8BecomeAMark) {
    EXPECT_EQ(toCodePoints("aé’🐱"), U"aé’🐱");
    EXPECT_EQ(toUtf8(U"aé’🐱"), "aé’🐱");
    EXPECT_EQ(toCodePoints("a\xFF\xC3"), U"a\uFFFD\uFFFD");
    EXPECT_EQ(toUtf8(toCodePoints("\xED\xA0\x80")), "\uFFFD\uFFFD\uFFFD"); // Half of a pair.
    EXPECT_EQ(toUtf8(std::u32string {0xD800, 0x110000}), "\uFFFD\uFFFD");
}

TEST(Strings, Md5IsThatOfTheStandard) {
    EXPECT_EQ(md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    // The s suffix keeps the zero byte and what follows it in the hashed text.
    EXPECT_EQ(md5("a\0b"s), "70350f6027bce3713f6b76473084309b");
}

} // namespace
