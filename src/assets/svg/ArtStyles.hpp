#pragma once

#include "assets/svg/Keyframes.hpp"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Maps a key colour to the colour that replaces it.
using Palette = std::map<std::uint32_t, std::uint32_t>;

/// No palette has more colours than a file has key colours.
inline constexpr std::size_t MAX_KEY_COLORS = 200;

struct ArtClass {
    /// The properties in their order, without those of the palette.
    std::vector<std::pair<std::string, std::string>> properties;
    Palette palette;
};

/// The CSS of drawings: classes, palettes and animations. Rules that only browsers need are ignored.
class ArtStyles {
public:
    /// Adds the rules to those read before. Key colours must come before the palettes that use them. `file` and `line`
    /// say where the text begins, for messages. Throws ArtError.
    void read(std::string_view css, const std::string& file, int line = 1);

    const ArtClass* findClass(std::string_view name) const;
    const Keyframes* findMotion(std::string_view name) const;

private:
    void addRule(std::string_view selector, std::string_view body);
    std::map<std::string, std::uint32_t, std::less<>> _keyColors; // By a name such as "--main".
    std::map<std::string, ArtClass, std::less<>> _classes;
    std::map<std::string, Keyframes, std::less<>> _motions;
};

/// Parses a colour such as "#e2512f". Throws std::invalid_argument for any other form.
std::uint32_t readColor(std::string_view text);
