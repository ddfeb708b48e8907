/*
 * Fills a descriptor's four colours from a table of named schemes, so a definition gives one
 * colour word instead of four values.
 */
#include "widgets/buttons/CustomButtonDescriptor.hpp"

#include "base/Strings.hpp"

#include <algorithm>
#include <array>

namespace {

struct Shades {
    std::string_view name;
    std::uint32_t color, darkColor, highlightColor, lightColor;
};

constexpr std::array SHADES {
    Shades {"green", 0x6BCA0B, 0x399105, 0x8CFF05, 0x00FF00},  Shades {"blue", 0x0770B4, 0x054B7A, 0x0AFFE4, 0x85CCFA},
    Shades {"purple", 0x8C1AE7, 0x7717CA, 0xEB75E1, 0xD07EC1}, Shades {"red", 0x9D1515, 0x871212, 0xFF1B1B, 0xE41B1B},
    Shades {"grey", 0x999999, 0x333333, 0xFFFFFF, 0xBBBBBB}, // The last one is the fallback.
};

const Shades& shadesNamed(std::string_view name) {
    // The name is put into lower case first, so the names in the table must be lower case: "Red"
    // finds red.
    const auto found = std::ranges::find(SHADES, lowerCase(name), &Shades::name);
    // A name that the table lacks, such as pink, gets the grey of the last row.
    return found == SHADES.end() ? SHADES.back() : *found;
}

} // namespace

CustomButtonDescriptor::CustomButtonDescriptor(std::string_view caption, int size, std::string_view colorName)
    : text(caption), textSize(size) {
    const Shades& shades = shadesNamed(colorName);
    color = shades.color;
    darkColor = shades.darkColor;
    highlightColor = shades.highlightColor;
    lightColor = shades.lightColor;
}
