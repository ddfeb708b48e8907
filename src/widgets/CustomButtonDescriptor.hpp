#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// What a button with a caption says and which colours it has.
struct CustomButtonDescriptor {
    CustomButtonDescriptor() : CustomButtonDescriptor({}, 0, {}) {} // Grey and empty.
    /// The colours have names: green, blue, purple and red in any case; any other is grey.
    CustomButtonDescriptor(std::string_view caption, int textSize, std::string_view colorName);

    std::string text;                                           // May have several lines.
    int textSize;                                               // 0: as large as fits.
    std::uint32_t color, darkColor, highlightColor, lightColor; // Lower face, edge, lit face, upper face.

    bool multiline() const { return text.find('\n') != std::string::npos; }
};
