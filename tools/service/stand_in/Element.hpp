#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class XmlNode;

namespace standin {

/// Reads one element of a content file or of the state file. The first fault throws std::runtime_error, which names
/// file and line. The node must outlive this object.
class Element {
public:
    /// No number in these files is larger, so sums and small products cannot overflow.
    static constexpr int MAX_NUMBER = 100'000'000;

    Element(const XmlNode& node, std::string fileName);

    std::vector<Element> children(std::string_view name) const;
    /// The first child of this name, which must exist.
    Element child(std::string_view name) const;

    /// An attribute that must exist and not be empty.
    std::string text(std::string_view name) const;
    std::string textOr(std::string_view name, std::string_view fallback) const;
    int number(std::string_view name, int min = 0, int max = MAX_NUMBER) const;
    int numberOr(std::string_view name, int fallback, int min = 0, int max = MAX_NUMBER) const;
    /// A time or a serial number, which may need more than 32 bits. It is 0 when the attribute is missing.
    std::int64_t longNumber(std::string_view name) const;
    /// The entries of an attribute that holds a list with commas.
    std::vector<std::string> list(std::string_view name) const;
    /// The element's text, with every run of white space as one blank.
    std::string prose() const;

    [[noreturn]] void fail(const std::string& message) const;

private:
    std::int64_t checked(std::string_view name, std::int64_t min, std::int64_t max) const;

    const XmlNode* _node;
    std::string _fileName;
};

} // namespace standin
