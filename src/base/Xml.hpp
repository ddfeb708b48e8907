#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// A text is not XML. what() begins with the place: "maps.xml:12: ...".
struct XmlError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// An element of a document, with all that it holds. Copying it copies the tree.
class XmlNode {
public:
    XmlNode() = default; // No element: every question answers with nothing.
    explicit XmlNode(std::string_view name) : _name(name) {}

    explicit operator bool() const { return !_name.empty(); }
    const std::string& name() const { return _name; }
    int line() const { return _line; } // In the text that it was read from, or 0.

    std::string_view attribute(std::string_view name) const; // Missing reads as "".
    bool hasAttribute(std::string_view name) const;
    void setAttribute(std::string_view name, std::string_view value);
    const std::vector<std::pair<std::string, std::string>>& attributes() const { return _attributes; }

    const std::vector<XmlNode>& children() const { return _children; } // Elements, in order.
    std::vector<const XmlNode*> children(std::string_view name) const;
    const XmlNode& child(std::string_view name) const; // The first of that name; no element when missing.
    XmlNode& addChild(XmlNode child);

    /// As written, whatever comments split it; for an element with children all of it as markup.
    std::string text() const;
    std::string trimmedText() const;
    void setText(std::string_view text); // In front of the children, if there are any.

    std::string toText() const; // Escaped, without a declaration; reading it gives the same element.
    bool operator==(const XmlNode& other) const;

private:
    friend class XmlReader;
    void write(std::string& markup) const;
    std::string _name, _text;
    std::string _textBehind; // Between the end of this element and what follows in its parent.
    std::vector<std::pair<std::string, std::string>> _attributes;
    std::vector<XmlNode> _children;
    int _line = 0;
};

/// The root element. A text without any markup, also an empty one, has no elements; any other broken text throws.
/// Blanks between elements count for nothing. No document types, no entities from outside, a limit to nesting.
XmlNode readXml(std::string_view text, std::string_view fileName = "xml");
