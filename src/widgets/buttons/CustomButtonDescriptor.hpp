#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// What a button with a caption says and which colours it has.
struct CustomButtonDescriptor {
    /// Makes a grey button without a caption.
    CustomButtonDescriptor() : CustomButtonDescriptor({}, 0, {}) {}
    /// The colours have names: green, blue, purple and red in any case; any other is grey.
    CustomButtonDescriptor(std::string_view caption, int textSize, std::string_view colorName);

    std::string text; // May have several lines.

    /// With 0, the caption is as large as fits.
    int textSize;
    std::uint32_t color;          // The lower half of the face.
    std::uint32_t darkColor;      // The edge.
    std::uint32_t highlightColor; // The face while it is lit.
    std::uint32_t lightColor;     // The upper half of the face.

    bool multiline() const { return text.find('\n') != std::string::npos; }
};
