#pragma once

#include "base/Numbers.hpp"

#include <initializer_list>
#include <string>
#include <string_view>

/// Writes the markup of the sample answers. Nothing is escaped.
namespace SampleXml {

inline std::string field(std::string_view name, std::string_view text) {
    const std::string tag(name);
    return "<" + tag + ">" + std::string(text) + "</" + tag + ">";
}

inline std::string field(std::string_view name, int number) {
    return field(name, toText(number));
}

/// An empty text gives no element.
inline std::string optionalField(std::string_view name, std::string_view text) {
    return text.empty() ? "" : field(name, text);
}

inline std::string join(std::initializer_list<std::string> elements) {
    std::string joined;
    for (const std::string& element : elements) joined += " \t" + element;
    return joined;
}

inline std::string record(std::string_view name, std::initializer_list<std::string> children) {
    return field(name, join(children));
}

/// An accepted answer, whose status is followed by these children.
inline std::string answer(std::string_view root, std::initializer_list<std::string> children) {
    return record(root, {record("Status", {field("Code", 0), field("Msg", "Success")}), join(children)});
}

} // namespace SampleXml
