#pragma once

#include "assets/svg/Keyframes.hpp"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Which colour stands in for which.
using Palette = std::map<std::uint32_t, std::uint32_t>;

/// No palette has more colours than a file has key colours.
inline constexpr std::size_t MAX_KEY_COLORS = 200;

struct ArtClass {
    std::vector<std::pair<std::string, std::string>> properties; // In order, without the palette.
    Palette palette;
};

/// The CSS of drawings: classes, palettes and movements. Rules for browsers only are passed over.
class ArtStyles {
public:
    /// Adds to what was read before; key colours stand before their palettes. The text begins on that line of the file.
    /// Throws ArtError.
    void read(std::string_view css, const std::string& file, int line = 1);

    const ArtClass* findClass(std::string_view name) const;
    const Keyframes* findMotion(std::string_view name) const;

private:
    void addRule(std::string_view selector, std::string_view body);
    std::map<std::string, std::uint32_t, std::less<>> _keyColors; // "--main"
    std::map<std::string, ArtClass, std::less<>> _classes;
    std::map<std::string, Keyframes, std::less<>> _motions;
};

/// "#e2512f". Throws std::invalid_argument for anything else.
std::uint32_t readColor(std::string_view text);
