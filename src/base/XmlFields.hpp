#pragma once

#include "base/Xml.hpp"

#include <initializer_list>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

/// Collects what is wrong with one document, so that its author sees all faults at once.
class XmlFaults {
public:
    explicit XmlFaults(std::string_view fileName) : _fileName(fileName) {}

    /// Notes a fault as "maps.xml:12: message", with the line of the element.
    void add(const XmlNode& element, std::string_view message);
    /// Notes a fault on a line of its own, for texts that run over several lines.
    void add(int line, std::string_view message);

    const std::vector<std::string>& all() const { return _all; }
    bool empty() const { return _all.empty(); }
    /// All faults, one on each line.
    std::string report() const;

private:
    std::string _fileName;
    std::vector<std::string> _all;
};

/// The smallest and the largest value that a field may have.
struct IntegerRange {
    int min = std::numeric_limits<int>::min();
    int max = std::numeric_limits<int>::max();
};

/// Reads the fields of one element. A field is a child element, or an attribute when its name begins with "@".
///
/// Every reader returns a usable value. A field that is absent gives the fallback and is no fault. A field that makes
/// no sense is noted as a fault, such as `enemies.xml:12: health cannot be "-5"`.
///
///     const XmlFields fields(enemy, faults);
///     health = fields.integer("health", {.min = 1});
class XmlFields {
public:
    /// The element and the faults must outlive this object.
    XmlFields(const XmlNode& element, XmlFaults& faults) : _element(element), _faults(faults) {}

    bool has(std::string_view name) const;
    /// Notes a fault for each of these fields that is absent.
    void require(std::initializer_list<std::string_view> names) const;
    /// Notes a fault for each field of any other name. A misspelt one would read like one that is absent.
    void allowOnly(const std::vector<std::string_view>& names) const;

    /// The text without the white space around it.
    std::string text(std::string_view name, std::string_view fallback = {}) const;
    /// A fraction is cut off. An empty field, or one that is no number, reads as 0. The result is clamped to the range.
    int integer(std::string_view name, IntegerRange range = {}, int fallback = 0) const;
    /// An empty field, or one that is no finite number, reads as 0.
    double real(std::string_view name, double fallback = 0) const;
    /// True for "true" and "1", false for "false", "0" and an empty field. Anything else is a fault and reads as false.
    bool flag(std::string_view name, bool fallback = false) const;
    /// One of the choices. Any other text is a fault and reads as the fallback.
    std::string oneOf(
        std::string_view name, std::initializer_list<std::string_view> choices, std::string_view fallback = {}) const;

    /// Notes that the field cannot have its value, for rules that only the caller knows.
    void refuse(std::string_view name) const;

private:
    const XmlNode& _element;
    XmlFaults& _faults;
};
