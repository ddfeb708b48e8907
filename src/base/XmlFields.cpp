/*
 * Turns the attributes and child elements of one XML element into text, numbers, flags and words,
 * and gathers a message for each unusable value instead of stopping at the first. The typed
 * readers look a field up with has, take its trimmed text and convert it. When the value does not
 * fit, they call refuse, which adds a message with a line number to the fault list, and reading
 * goes on.
 */
#include "base/XmlFields.hpp"

#include "base/Numbers.hpp"
#include "base/Strings.hpp"

#include <algorithm>
#include <cmath>

namespace {

bool isAttribute(std::string_view name) {
    return name.starts_with('@');
}

std::string plainName(std::string_view name) {
    return std::string(isAttribute(name) ? name.substr(1) : name);
}

} // namespace

void XmlFaults::add(const XmlNode& element, std::string_view message) {
    add(element.line(), message);
}

void XmlFaults::add(int line, std::string_view message) {
    _all.push_back(_fileName + ":" + toText(line) + ": " + std::string(message));
}

std::string XmlFaults::report() const {
    std::string report;
    for (const std::string& fault : _all) {
        if (!report.empty()) report += '\n';
        report += fault;
    }
    return report;
}

bool XmlFields::has(std::string_view name) const {
    if (isAttribute(name)) return _element.hasAttribute(name.substr(1));
    return static_cast<bool>(_element.child(name));
}

void XmlFields::require(std::initializer_list<std::string_view> names) const {
    for (const std::string_view name : names) {
        if (!has(name)) _faults.add(_element, _element.name() + " has no " + plainName(name));
    }
}

void XmlFields::allowOnly(const std::vector<std::string_view>& names) const {
    const auto isKnown = [&](std::string_view name) { return std::ranges::find(names, name) != names.end(); };
    for (const auto& [name, value] : _element.attributes()) {
        // Known names keep their "@", so "@id" allows an attribute id but not a child element id.
        if (!isKnown("@" + name)) _faults.add(_element, _element.name() + " cannot have an attribute \"" + name + "\"");
    }
    for (const XmlNode& child : _element.children()) {
        if (!isKnown(child.name())) _faults.add(child, _element.name() + " cannot have a <" + child.name() + ">");
    }
}

std::string XmlFields::text(std::string_view name, std::string_view fallback) const {
    if (!has(name)) return std::string(fallback);
    if (isAttribute(name)) return trim(_element.attribute(name.substr(1)));
    return _element.child(name).trimmedText();
}

int XmlFields::integer(std::string_view name, IntegerRange range, int fallback) const {
    if (!has(name)) return fallback;
    const double written = std::trunc(parseReal(text(name)));
    // NaN and infinity become 0 before the clamp, and a range without 0 then moves that to its
    // nearest limit.
    const double number = std::isfinite(written) ? written : 0;
    const double allowed = std::clamp<double>(number, range.min, range.max);
    // Compares with the number before the clamp: with a minimum of 1, "-5.7" is cut to -5, noted
    // and read as 1, while "3.9" reads as 3 without a fault. NaN equals nothing, so it is noted
    // too.
    if (allowed != written) refuse(name);
    return toInt(allowed);
}

double XmlFields::real(std::string_view name, double fallback) const {
    if (!has(name)) return fallback;
    const double written = parseReal(text(name));
    if (std::isfinite(written)) return written;
    refuse(name);
    return 0;
}

bool XmlFields::flag(std::string_view name, bool fallback) const {
    if (!has(name)) return fallback;
    // The empty choice lets an empty field through without a fault. A refused word comes back
    // empty as well, and so reads as false.
    const std::string word = oneOf(name, {"true", "1", "false", "0", ""});
    return word == "true" || word == "1";
}

std::string XmlFields::oneOf(
    std::string_view name, std::initializer_list<std::string_view> choices, std::string_view fallback) const {
    if (!has(name)) return std::string(fallback);
    std::string written = text(name);
    if (std::ranges::find(choices, written) != choices.end()) return written;
    refuse(name);
    return std::string(fallback);
}

void XmlFields::refuse(std::string_view name) const {
    const bool hasOwnLine = !isAttribute(name) && has(name);
    const XmlNode& place = hasOwnLine ? _element.child(name) : _element;
    _faults.add(place, plainName(name) + " cannot be \"" + text(name) + "\"");
}
