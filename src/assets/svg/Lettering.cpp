/*
 * Places a text letter by letter. A first pass measures all letters, because the anchor can shift
 * the start only once the whole width is known. A second pass moves a pen position along and adds
 * the outline of each turned letter.
 */
#include "assets/svg/Lettering.hpp"

#include "assets/svg/ArtText.hpp"
#include "base/Strings.hpp"

#include <algorithm>

static constexpr std::string_view FONT = "Comic Neue";

Outline writeLetters(const XmlNode& text, const ElementStyle& style) {
    const XmlNode& span = text.child("tspan"); // Editors put one around the words.
    const XmlNode& run = span ? span : text;
    // The inner element's own attribute wins; one that it lacks comes from the outer element.
    const auto attribute = [&](std::string_view name) { return (run.hasAttribute(name) ? run : text).attribute(name); };
    const std::vector<double> dx = numbersIn(attribute("dx"));
    const std::vector<double> dy = numbersIn(attribute("dy"));
    const std::vector<double> turns = numbersIn(attribute("rotate"));
    const auto at = [](const std::vector<double>& values, std::size_t index) {
        return index < values.size() ? values[index] : 0;
    };

    std::vector<std::string> letters;
    std::vector<double> widths;
    double total = 0;
    for (const char32_t letter : toCodePoints(run.trimmedText())) {
        letters.push_back(toUtf8({&letter, 1}));
        widths.push_back(Letters::advance(letters.back(), FONT, true, style.fontSize) + style.letterSpacing);
        total += widths.back() + at(dx, letters.size() - 1);
    }
    // Widths of 10 and 12 with a dx of 0 and 3 make a total of 25, so "middle" starts 12.5 before
    // x.
    const double before = style.anchor == "middle" ? total / 2 : style.anchor == "end" ? total : 0;
    double x = numberIn(attribute("x")) - before;
    double y = numberIn(attribute("y"));
    Outline outline;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        x += at(dx, i);
        y += at(dy, i);
        // The last angle holds for all letters left over: with angles 10 and 20, the third letter
        // turns by 20 too.
        const double turn = turns.empty() ? 0 : turns[std::min(i, turns.size() - 1)];
        outline.add(
            Letters::outline(letters[i], FONT, true, style.fontSize),
            Matrix::rotation(turn).then(Matrix::translation(x, y)));
        x += widths[i];
    }
    return outline;
}
