#include "platform/storage/RecordFormat.hpp"

#include "base/Numbers.hpp"

#include <algorithm>

namespace {

constexpr std::string_view VERSION = "1"; // Raised when older programs could not read the file any more.

XmlNode toXml(const RecordValue& value);

struct Writer {
    XmlNode operator()(std::monostate) const { return XmlNode("absent"); }
    XmlNode operator()(bool flag) const { return withText("flag", flag ? "true" : "false"); }
    XmlNode operator()(std::int32_t number) const { return withText("int", toText(number)); }
    XmlNode operator()(double number) const { return withText("real", toText(number)); }
    XmlNode operator()(const std::string& text) const { return withText("text", text); }
    XmlNode operator()(const RecordValue::List& list) const {
        XmlNode node("list");
        for (const RecordValue& value : list) node.addChild(toXml(value));
        return node;
    }
    XmlNode operator()(const RecordValue::Fields& fields) const {
        XmlNode node("fields");
        for (const auto& [name, value] : fields) node.addChild(toXml(value)).setAttribute("name", name);
        return node;
    }
    XmlNode operator()(const XmlNode& document) const {
        XmlNode node("xml");
        if (document) node.addChild(document);
        return node;
    }

    static XmlNode withText(std::string_view name, std::string_view text) {
        XmlNode node(name);
        node.setText(text);
        return node;
    }
};

XmlNode toXml(const RecordValue& value) {
    return std::visit(Writer(), value.value);
}

[[noreturn]] void fail(const XmlNode& node, std::string_view fileName, std::string_view fault) {
    throw XmlError(std::string(fileName) + ":" + toText(std::max(node.line(), 1)) + ": " + std::string(fault));
}

RecordValue::Fields readFields(const XmlNode& node, std::string_view fileName);

RecordValue readValue(const XmlNode& node, std::string_view fileName) {
    const std::string& kind = node.name();
    if (kind == "absent") return {};
    if (kind == "flag") return {node.text() == "true"};
    if (kind == "int") return {parseInt(node.text())};
    if (kind == "real") return {parseReal(node.text())};
    if (kind == "text") return {node.text()};
    if (kind == "xml") return {node.children().empty() ? XmlNode() : node.children().front()};
    if (kind == "fields") return {readFields(node, fileName)};
    if (kind != "list") fail(node, fileName, "There is no kind of value called " + kind);
    RecordValue::List list;
    for (const XmlNode& child : node.children()) list.push_back(readValue(child, fileName));
    return {std::move(list)};
}

RecordValue::Fields readFields(const XmlNode& node, std::string_view fileName) {
    RecordValue::Fields fields;
    for (const XmlNode& child : node.children()) {
        if (!child.hasAttribute("name")) fail(child, fileName, "A field has no name");
        fields.insert_or_assign(std::string(child.attribute("name")), readValue(child, fileName));
    }
    return fields;
}

} // namespace

std::string writeRecord(const RecordValue::Fields& fields) {
    std::string text = "<record version=\"" + std::string(VERSION) + "\">\n";
    const XmlNode record = toXml({fields});
    for (const XmlNode& field : record.children()) text += field.toText() + "\n";
    return text + "</record>\n";
}

RecordValue::Fields readRecord(std::string_view text, std::string_view fileName) {
    const XmlNode record = readXml(text, fileName);
    if (record.name() != "record") fail(record, fileName, "This is no record");
    if (record.attribute("version") != VERSION) fail(record, fileName, "The record has a version of its own");
    return readFields(record, fileName);
}
