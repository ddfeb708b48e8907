/*
 * Writes a small SVG text from a catalogue row and lets ArtFile read it, so a card takes the same
 * way as a drawing. The inner svg is the piece, with the row's name as its id.
 */
#include "assets/ArtCard.hpp"

#include "assets/svg/ArtFile.hpp"
#include "assets/svg/ArtText.hpp"
#include "base/Numbers.hpp"

#include <algorithm>

static std::string attribute(std::string_view name, std::string_view value) {
    return ' ' + std::string(name) + "=\"" + std::string(value) + '"';
}

std::shared_ptr<const ClipDefinition> makeCard(const ArtEntry& entry) {
    const double width = numberIn(entry.width);
    const double height = numberIn(entry.height);
    // The text must fit both ways. A card of 100 by 40 with a name of 20 letters gets min(14, 20,
    // 8) = 8.
    const double letters = std::min({14., height / 2, 1.6 * width / static_cast<double>(entry.name.size())});
    std::string drawing = "<svg><svg" + attribute("id", entry.name) + attribute("width", entry.width)
        + attribute("height", entry.height) + attribute("data-frames", entry.frames)
        + attribute("data-labels", entry.labels) + "><rect" + attribute("width", entry.width)
        + attribute("height", entry.height) + " rx=\"6\" fill=\"#fff5cf\" stroke=\"#3b2340\" stroke-width=\"2\"/><text"
        + attribute("x", toText(width / 2)) + attribute("y", toText(height / 2 + letters / 3))
        + attribute("font-size", toText(letters)) + " text-anchor=\"middle\" fill=\"#3b2340\">"
        + std::string(entry.name) + "</text>";
    // Each child becomes a named group with a small square: "arrow:long-arrow" gives "arrow", and
    // a word without a colon is taken whole.
    for (const std::string_view child : wordsIn(entry.children))
        drawing += "<g" + attribute("data-name", child.substr(0, child.find(':')))
            + "><rect width=\"16\" height=\"16\" fill=\"#e2512f\" opacity=\".5\"/></g>";
    ArtFile file(std::string(entry.name), drawing + "</svg></svg>");
    return file.read(*file.pieces().front());
}
