/*
 * Wraps an XML node so that its attributes can be read as checked values, with faults reported by
 * file and line. The number readers go through checked(), and failures end in fail(), which
 * throws. An Element does not own its node, so the document must outlive it and the children taken
 * from it.
 */
#include "stand_in/Element.hpp"

#include "base/Strings.hpp"
#include "base/Xml.hpp"
#include "stand_in/Text.hpp"

#include <sstream>

namespace standin {

Element::Element(const XmlNode& node, std::string fileName) : _node(&node), _fileName(std::move(fileName)) {}

std::vector<Element> Element::children(std::string_view name) const {
    std::vector<Element> found;
    for (const XmlNode* const node : _node->children(name)) found.emplace_back(*node, _fileName);
    return found;
}

Element Element::child(std::string_view name) const {
    // The search returns a reference even when nothing is found, and such a node tests as false.
    const XmlNode& node = _node->child(name);
    if (!node) fail("<" + std::string(name) + "> is missing");
    return {node, _fileName};
}

// An attribute that is there but empty counts as missing here, while textOr() returns it as the
// empty text.
std::string Element::text(std::string_view name) const {
    if (_node->attribute(name).empty()) fail(std::string(name) + " is missing");
    return std::string(_node->attribute(name));
}

std::string Element::textOr(std::string_view name, std::string_view fallback) const {
    return std::string(_node->hasAttribute(name) ? _node->attribute(name) : fallback);
}

int Element::number(std::string_view name, int min, int max) const {
    // The bounds are ints, so the checked value fits and the cast loses nothing.
    return static_cast<int>(checked(name, min, max));
}

// The fallback is not held against the range. An attribute that is there must be in range, and an
// empty one fails instead of giving the fallback.
int Element::numberOr(std::string_view name, int fallback, int min, int max) const {
    return _node->hasAttribute(name) ? number(name, min, max) : fallback;
}

std::int64_t Element::longNumber(std::string_view name) const {
    constexpr std::int64_t MAX = 1'000'000'000'000'000;
    return _node->hasAttribute(name) ? checked(name, -MAX, MAX) : 0;
}

std::vector<std::string> Element::list(std::string_view name) const {
    std::vector<std::string> entries = splitList(_node->attribute(name), ",");
    for (std::string& entry : entries) entry = trim(entry);
    return entries;
}

std::string Element::prose() const {
    std::istringstream text(_node->text());
    std::vector<std::string> words;
    for (std::string word; text >> word;) words.push_back(word);
    return joinList(words, " ");
}

void Element::fail(const std::string& message) const {
    throw std::runtime_error(_fileName + ":" + std::to_string(_node->line()) + ": " + message);
}

std::int64_t Element::checked(std::string_view name, std::int64_t min, std::int64_t max) const {
    const std::string written = text(name);
    const auto value = readNumber(written);
    if (!value || *value < min || *value > max) fail(std::string(name) + " cannot be \"" + written + '"');
    return *value;
}

} // namespace standin
