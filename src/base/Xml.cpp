/*
 * Reads XML into a tree of nodes and writes such a tree back as markup. The reader lets pugixml
 * parse a private copy, refuses what the tree must not hold, and then copies the elements
 * recursively with their attributes, texts and line numbers. Text before the first child belongs
 * to the element itself, and text after a child is kept in that child, so that writing can put the
 * texts back in order. Faults in the input are thrown as XmlError with file name and line.
 */
#include "base/Xml.hpp"

#include "base/Strings.hpp"

#include <pugixml.hpp>

#include <algorithm>

namespace {

// The nesting of elements is limited, so that it is safe to walk the tree recursively.
constexpr int MAX_DEPTH = 250;

// child() returns a reference to this when nothing matches, so it has to outlive the call.
const XmlNode NO_ELEMENT;

/// Whether the character stands for itself wherever it is written.
bool isPlain(char character) {
    const bool isMarkup = character == '&' || character == '<' || character == '>' || character == '"';
    // The cast lets the bytes of characters beyond ASCII count as plain, even where char is
    // signed.
    return static_cast<unsigned char>(character) >= ' ' && !isMarkup;
}

// Expects a character that isPlain() has refused. A tab stays in text, but in an attribute it
// becomes the numeric reference 9, since a parser would read a bare one as a space.
void escape(std::string& markup, char character, XmlPlace place) {
    const bool inAttribute = place == XmlPlace::Attribute;
    const bool isBlank = character == '\n' || character == '\t';
    if (character == '&')
        markup += "&amp;";
    else if (character == '<')
        markup += "&lt;";
    else if (character == '>')
        markup += "&gt;";
    else if (character == '"' && inAttribute)
        markup += "&quot;";
    else if (character == '\0')
        markup += "\uFFFD"; // XML cannot hold it.
    else if (character == '"' || (isBlank && !inAttribute))
        markup += character;
    else
        markup.append("&#").append(std::to_string(character)).append(";"); // A parser would change or reject it.
}

} // namespace

/// Turns the parser's tree into ours.
class XmlReader {
public:
    // Only views are kept, so both texts must outlive the reader.
    XmlReader(std::string_view text, std::string_view fileName) : _text(text), _fileName(fileName) {}

    XmlNode read() {
        // The parser's values end at a zero, so one within the text would cut them short.
        if (const std::size_t zero = _text.find('\0'); zero != std::string_view::npos) fail(zero, "A zero character");
        // The parser overwrites its buffer, while the lines are counted in the unchanged `_text`.
        _buffer = _text;
        pugi::xml_document document;
        // The parser would silently skip document types and text outside of elements. The extra
        // options turn them into nodes, which the loop below can refuse.
        const auto result = document.load_buffer_inplace(
            _buffer.data(), _buffer.size(),
            pugi::parse_default | pugi::parse_ws_pcdata | pugi::parse_doctype | pugi::parse_fragment,
            pugi::encoding_utf8);
        if (!result) fail(static_cast<std::size_t>(result.offset), result.description());

        XmlNode root;
        for (const pugi::xml_node node : document) {
            if (node.type() == pugi::node_doctype) fail(0, "Document types are not allowed");
            if (node.type() != pugi::node_element) {
                if (!isBlank(node)) fail(placeOf(node.value()), "Text outside of the root element");
            } else if (root) {
                fail(placeOf(node.name()), "A second root element");
            } else {
                read(node, root, 1);
            }
        }
        if (!root) fail(_text.size(), "No element");
        return root;
    }

private:
    // Fills `element` from `node` and calls itself for child elements, in document order. The root
    // has depth 1.
    void read(pugi::xml_node node, XmlNode& element, int depth) {
        if (depth > MAX_DEPTH) fail(placeOf(node.name()), "Elements are nested too deeply");
        element._name = node.name();
        element._line = lineOf(placeOf(node.name()));
        element._attributes.reserve(static_cast<std::size_t>(std::ranges::distance(node.attributes())));
        for (const pugi::xml_attribute attribute : node.attributes())
            element._attributes.emplace_back(attribute.name(), attribute.value());

        const auto elements = std::ranges::count(node.children(), pugi::node_element, &pugi::xml_node::type);
        element._children.reserve(static_cast<std::size_t>(elements));
        // Where the next text goes: into `_text` up to the first child element, then into the
        // `_textBehind` of the latest child.
        std::string* text = &element._text;
        for (pugi::xml_node child = node.first_child(); child;) {
            if (child.type() == pugi::node_element) {
                read(child, element._children.emplace_back(), depth + 1);
                text = &element._children.back()._textBehind;
                child = child.next_sibling();
                continue;
            }
            // Comments and sections split a text into several nodes.
            const pugi::xml_node first = child;
            bool onlyBlanks = true;
            for (; child && child.type() != pugi::node_element; child = child.next_sibling())
                onlyBlanks = onlyBlanks && isBlank(child);
            // Blanks beside child elements count as indentation and are dropped. An element
            // without child elements keeps them, so a single space can be its text.
            if (onlyBlanks && elements > 0) continue;
            for (pugi::xml_node piece = first; piece != child; piece = piece.next_sibling()) *text += piece.value();
        }
    }

    static bool isBlank(pugi::xml_node node) {
        const char* character = node.value();
        while (*character == ' ' || *character == '\n' || *character == '\t' || *character == '\r') ++character;
        return *character == '\0';
    }

    // The parser works in place, so a pointer into the buffer gives the position in the text.
    std::size_t placeOf(const char* inBuffer) const { return static_cast<std::size_t>(inBuffer - _buffer.data()); }

    // Must be called with growing positions, so that each line is counted only once.
    int lineOf(std::size_t place) {
        _line += static_cast<int>(std::count(_text.begin() + _counted, _text.begin() + place, '\n'));
        _counted = place;
        return _line;
    }

    // Counts from the start instead of calling lineOf(), because a fault may lie before the
    // position that was counted last.
    [[noreturn]] void fail(std::size_t place, std::string_view fault) {
        const auto end = _text.begin() + std::min(place, _text.size());
        const auto line = 1 + std::count(_text.begin(), end, '\n');
        throw XmlError(std::string(_fileName) + ":" + std::to_string(line) + ": " + std::string(fault));
    }

    std::string_view _text, _fileName;
    // Parsing changes the contents, but names and values still begin at their original offsets, on
    // which placeOf() relies.
    std::string _buffer;
    // How far lineOf() has come in `_text`; `_line` is the line at that position.
    std::size_t _counted = 0;
    int _line = 1;
};

// A text without any "<" gives an empty node and no error.
XmlNode readXml(std::string_view text, std::string_view fileName) {
    if (text.find('<') == std::string_view::npos) return {};
    return XmlReader(text, fileName).read();
}

// Copies runs of plain characters at once and hands the others one by one to escape().
void appendXml(std::string& markup, std::string_view text, XmlPlace place) {
    auto next = text.begin();
    while (next != text.end()) {
        const auto special = std::find_if_not(next, text.end(), isPlain);
        markup.append(next, special);
        next = special;
        if (next != text.end()) escape(markup, *next++, place);
    }
}

// A missing attribute and an empty one look the same here; hasAttribute() tells them apart. The
// view points into this node, so a later setAttribute() can invalidate it.
std::string_view XmlNode::attribute(std::string_view name) const {
    const auto found = std::ranges::find(_attributes, name, &std::pair<std::string, std::string>::first);
    return found == _attributes.end() ? std::string_view() : found->second;
}

bool XmlNode::hasAttribute(std::string_view name) const {
    return std::ranges::find(_attributes, name, &std::pair<std::string, std::string>::first) != _attributes.end();
}

// A known name keeps its place and a new one goes to the end. This order shows in the markup.
void XmlNode::setAttribute(std::string_view name, std::string_view value) {
    const auto found = std::ranges::find(_attributes, name, &std::pair<std::string, std::string>::first);
    if (found != _attributes.end())
        found->second = value;
    else
        _attributes.emplace_back(name, value);
}

// Looks at direct children only. The pointers lead into this node's own list, so adding a child
// can invalidate them.
std::vector<const XmlNode*> XmlNode::children(std::string_view name) const {
    std::vector<const XmlNode*> found;
    for (const XmlNode& child : _children)
        if (child._name == name) found.push_back(&child);
    return found;
}

// Returns the first match, or else the shared empty element, so calls can be chained without a
// check in between.
const XmlNode& XmlNode::child(std::string_view name) const {
    const auto found = std::ranges::find(_children, name, &XmlNode::_name);
    return found == _children.end() ? NO_ELEMENT : *found;
}

XmlNode& XmlNode::addChild(XmlNode child) {
    child._textBehind.clear(); // That text belonged to its old parent.
    return _children.emplace_back(std::move(child));
}

// Without children this is the bare, unescaped text. With children it is the markup of the whole
// element, including its own tags.
std::string XmlNode::text() const {
    return _children.empty() ? _text : toText();
}

std::string XmlNode::trimmedText() const {
    return trim(text());
}

// Replaces only the text before the first child; the children and the texts behind them stay.
void XmlNode::setText(std::string_view text) {
    _text = text;
}

std::string XmlNode::toText() const {
    std::string markup;
    if (*this) write(markup);
    return markup;
}

// Leaves out its own `_textBehind`, which the parent writes after the closing tag.
void XmlNode::write(std::string& markup) const {
    markup.append("<").append(_name);
    for (const auto& [name, value] : _attributes) {
        markup.append(" ").append(name).append("=\"");
        appendXml(markup, value, XmlPlace::Attribute);
        markup += '"';
    }
    if (_children.empty() && _text.empty()) {
        markup += "/>";
        return;
    }
    markup += '>';
    appendXml(markup, _text, XmlPlace::Text);
    for (const XmlNode& child : _children) {
        child.write(markup);
        appendXml(markup, child._textBehind, XmlPlace::Text);
    }
    markup.append("</").append(_name).append(">");
}

// The line is not compared. `_textBehind` counts for the children but not for the two nodes
// themselves, since it belongs to their parents' content.
bool XmlNode::operator==(const XmlNode& other) const {
    const auto sameWithTextBehind = [](const XmlNode& a, const XmlNode& b) {
        return a == b && a._textBehind == b._textBehind;
    };
    return _name == other._name && _text == other._text && _attributes == other._attributes
        && std::ranges::equal(_children, other._children, sameWithTextBehind);
}
