#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Thrown for a text that is not well-formed XML. what() begins with the file and line: "maps.xml:12: ...".
struct XmlError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// An element of a document, with all that it holds. Copying it copies the tree.
class XmlNode {
public:
    /// Makes a null element. It converts to false, and all its getters return empty values.
    XmlNode() = default;
    explicit XmlNode(std::string_view name) : _name(name) {}

    explicit operator bool() const { return !_name.empty(); }
    const std::string& name() const { return _name; }
    /// The line in the text that the element was read from, or 0.
    int line() const { return _line; }

    /// Returns an empty text when the attribute is missing.
    std::string_view attribute(std::string_view name) const;
    bool hasAttribute(std::string_view name) const;
    void setAttribute(std::string_view name, std::string_view value);
    const std::vector<std::pair<std::string, std::string>>& attributes() const { return _attributes; }

    /// The child elements, in document order.
    const std::vector<XmlNode>& children() const { return _children; }
    std::vector<const XmlNode*> children(std::string_view name) const;
    /// Returns the first child of that name, or a null element.
    const XmlNode& child(std::string_view name) const;
    XmlNode& addChild(XmlNode child);

    /// Returns the text as written, without comments. For an element with children it returns the whole element as
    /// markup.
    std::string text() const;
    std::string trimmedText() const;
    /// The text stands in front of any children.
    void setText(std::string_view text);

    /// Returns the element as markup, without an XML declaration. Reading that gives an equal element.
    std::string toText() const;
    bool operator==(const XmlNode& other) const;

private:
    friend class XmlReader;
    void write(std::string& markup) const;
    std::string _name, _text;
    /// The text between the end of this element and the next element in its parent.
    std::string _textBehind;
    std::vector<std::pair<std::string, std::string>> _attributes;
    std::vector<XmlNode> _children;
    int _line = 0;
};

/// Returns the root element, or a null element for a text without any markup. Throws XmlError for any other malformed
/// text, for a document type and for too deep nesting. White space between elements is dropped.
XmlNode readXml(std::string_view text, std::string_view fileName = "xml");

enum class XmlPlace { Text, Attribute };

/// Appends a text to markup, with escapes where they are needed. Reading the markup gives the same text.
void appendXml(std::string& markup, std::string_view text, XmlPlace place);
