/*
 * Turns a record's fields into XML text and back. Each value becomes an element named after its
 * kind, with the field's name as an attribute; the items of a list have no name. Lists and fields
 * can nest, so both directions recurse. A new kind needs an entry in KINDS, an add() and a branch
 * in readValue(), or what was written cannot be read back.
 */
#include "platform/storage/RecordFormat.hpp"

#include "base/Numbers.hpp"

#include <algorithm>
#include <iterator>

namespace {

constexpr std::string_view VERSION = "1"; // Raised when older programs could not read the file any more.

/// The element of each kind of value, in the order of the variant.
constexpr std::string_view KINDS[] {"absent", "flag", "int", "real", "text", "list", "fields", "xml"};
// Checks the count alone; the order must be kept by hand.
static_assert(std::size(KINDS) == std::variant_size_v<decltype(RecordValue::value)>);

/// Writes values straight into a text. To build a tree of elements first would take several times as long.
class Writer {
public:
    explicit Writer(std::string& markup) : _markup(markup) {}

    void write(const std::string& name, const RecordValue& value) {
        std::string attribute = " name=\"";
        appendXml(attribute, name, XmlPlace::Attribute);
        write(value, attribute + '"');
    }

private:
    void write(const RecordValue& value, std::string_view attribute = {}) {
        const std::string_view kind = KINDS[value.value.index()];
        _markup.append("<").append(kind).append(attribute).append(">");
        const std::size_t start = _markup.size();
        // The type in the variant picks the add(). Lists and fields call write() again from there.
        std::visit([this](const auto& content) { add(content); }, value.value);
        if (_markup.size() > start) {
            _markup.append("</").append(kind).append(">");
        } else {
            // An empty value is shortened: the slash goes in before the bracket just written, at
            // start - 1, and no end tag follows. The element's name still tells an empty text from
            // an absent value.
            _markup.insert(start - 1, "/");
        }
    }

    void add(std::monostate) {}
    void add(bool flag) { _markup += flag ? "true" : "false"; }
    void add(std::int32_t number) { _markup += toText(number); }
    void add(double number) { _markup += toText(number); }
    void add(const std::string& text) { appendXml(_markup, text, XmlPlace::Text); }
    void add(const RecordValue::List& list) {
        for (const RecordValue& value : list) write(value);
    }
    void add(const RecordValue::Fields& fields) {
        for (const auto& [name, value] : fields) write(name, value);
    }
    void add(const XmlNode& document) { _markup += document.toText(); }

    std::string& _markup;
};

[[noreturn]] void fail(const XmlNode& node, std::string_view fileName, std::string_view fault) {
    throw XmlError(std::string(fileName) + ":" + toText(std::max(node.line(), 1)) + ": " + std::string(fault));
}

// Declared early because readValue() and readFields() call each other.
RecordValue::Fields readFields(const XmlNode& node, std::string_view fileName);

RecordValue readValue(const XmlNode& node, std::string_view fileName) {
    const std::string& kind = node.name();
    if (kind == "absent") return {};
    // Any text but "true" reads as false.
    if (kind == "flag") return {node.text() == "true"};
    if (kind == "int") return {parseInt(node.text())};
    if (kind == "real") return {parseReal(node.text())};
    if (kind == "text") return {node.text()};
    // The first child alone is kept, and without one the value is a default node.
    if (kind == "xml") return {node.children().empty() ? XmlNode() : node.children().front()};
    if (kind == "fields") return {readFields(node, fileName)};
    // Tested last, so that what gets past this line is a list.
    if (kind != "list") fail(node, fileName, "There is no kind of value called " + kind);
    RecordValue::List list;
    for (const XmlNode& child : node.children()) list.push_back(readValue(child, fileName));
    return {std::move(list)};
}

RecordValue::Fields readFields(const XmlNode& node, std::string_view fileName) {
    RecordValue::Fields fields;
    for (const XmlNode& child : node.children()) {
        // List items go through readValue() directly, so the name is required just here. If a name
        // occurs twice, the last value wins.
        if (!child.hasAttribute("name")) fail(child, fileName, "A field has no name");
        fields.insert_or_assign(std::string(child.attribute("name")), readValue(child, fileName));
    }
    return fields;
}

} // namespace

std::string writeRecord(const RecordValue::Fields& fields) {
    std::string text = "<record version=\"" + std::string(VERSION) + "\">\n";
    for (const auto& [name, value] : fields) {
        // Each top-level field gets its own element and line break, in the map's order, which is
        // sorted by name.
        Writer(text).write(name, value);
        text += '\n';
    }
    return text + "</record>\n";
}

RecordValue::Fields readRecord(std::string_view text, std::string_view fileName) {
    const XmlNode record = readXml(text, fileName);
    if (record.name() != "record") fail(record, fileName, "This is no record");
    // The fields of another version are not interpreted. RecordFile::load() catches the error and
    // puts the file aside.
    if (record.attribute("version") != VERSION) fail(record, fileName, "The record has a version of its own");
    return readFields(record, fileName);
}
