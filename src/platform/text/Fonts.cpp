/*
 * Finds the bundled family and font file for a name in a fixed table. Both functions look the name
 * up through find, so they agree on the font.
 */
#include "platform/text/Fonts.hpp"

#include "base/Files.hpp"

#include <algorithm>
#include <array>

namespace {

struct Font {
    std::string_view name, family, regular, bold;
};

constexpr std::array FONTS {
    Font {"", "DejaVu Sans", "DejaVuSans.ttf", "DejaVuSans-Bold.ttf"}, // The default.
    Font {"Arial", "Liberation Sans", "LiberationSans-Regular.ttf", "LiberationSans-Bold.ttf"},
    Font {"Verdana", "DejaVu Sans", "DejaVuSans.ttf", "DejaVuSans-Bold.ttf"},
    Font {"_embedComicSans", "Comic Neue", "ComicNeue-Regular.otf", "ComicNeue-Bold.otf"},
};

// The first match wins, so "DejaVu Sans" finds the first row and not Verdana's. An unknown name
// also gets the first row, which is why the default must stay there.
const Font& find(std::string_view name) {
    const auto found =
        std::ranges::find_if(FONTS, [&](const Font& font) { return font.name == name || font.family == name; });
    return found == FONTS.end() ? FONTS.front() : *found;
}

} // namespace

std::string Fonts::family(std::string_view name) {
    return std::string(find(name).family);
}

std::filesystem::path Fonts::file(std::string_view name, bool bold) {
    const Font& font = find(name);
    return Files::resource("fonts") / (bold ? font.bold : font.regular);
}
