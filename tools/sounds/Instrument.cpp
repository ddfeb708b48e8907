/*
 * Turns the words of a recipe line into an Instrument or a Layer, and interpolates the curves that
 * layers hold. Tables of rules tie a name to a member and its range. readPairs walks over the
 * names and values of a line, and readWith looks each name up in one table and stores the value
 * through the rule. Faults are thrown, so a caller gets a complete result or none.
 */
#include "sounds/Instrument.hpp"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>
#include <string>

namespace sounds {
namespace {

// In the order of the enum Source, because readLayer casts the index of a word here to a Source.
constexpr std::array<std::string_view, 6> SOURCES {"ring", "body", "string", "tone", "noise", "crackle"};

// Names a field and its range. The type of the field decides through readValue whether a word is
// read as a number or as a curve.
template <typename Owner, typename Value> struct Rule {
    std::string_view name;
    Value Owner::*value;
    double low, high;
};
using PropertyRule = Rule<Instrument, double>;
using NumberRule = Rule<Layer, double>;
using CurveRule = Rule<Layer, Curve>;

constexpr std::array PROPERTIES {
    PropertyRule {"loud", &Instrument::loud, 0, 20},
    PropertyRule {"room", &Instrument::room, 0, 5},
    PropertyRule {"pan", &Instrument::pan, -1, 1},
    PropertyRule {"voices", &Instrument::voices, 1, 16},
};

constexpr std::array NUMBERS {
    NumberRule {"loud", &Layer::loud, 0, 20},        NumberRule {"attack", &Layer::attack, 0, 10},
    NumberRule {"last", &Layer::last, .001, 20},     NumberRule {"release", &Layer::release, .001, 10},
    NumberRule {"flicker", &Layer::flicker, 0, 200}, NumberRule {"narrow", &Layer::narrow, .3, 50},
    NumberRule {"bloom", &Layer::bloom, 0, 2},       NumberRule {"pluck", &Layer::pluck, .01, .5},
};

constexpr std::array CURVES {
    CurveRule {"shape", &Layer::shape, 0, 1},       CurveRule {"bend", &Layer::bend, -60, 60},
    CurveRule {"vibrato", &Layer::vibrato, 0, 12},  CurveRule {"low", &Layer::low, 1, 20000},
    CurveRule {"high", &Layer::high, 1, 20000},     CurveRule {"band", &Layer::band, 1, 20000},
    CurveRule {"clicks", &Layer::clicks, 0, 20000},
};

// "200>3000@0.1>400@0.5": 200 at first, 3000 after 0.1 seconds, 400 after 0.5.
Curve readCurve(std::string_view word, double low, double high) {
    // A Curve has no default constructor, so it starts as a constant whose one point is then
    // removed.
    Curve curve = 0;
    curve.points.clear();
    for (const std::string_view point : split(word, '>')) {
        // Without an @ this is the length of the point, so that the value below is the whole of it
        // and the time is 0.
        const std::size_t at = std::min(point.find('@'), point.size());
        const double seconds = at < point.size() ? readNumber(point.substr(at + 1), 0, 600) : 0;
        // The first point must be at 0 and each later one after its predecessor. Curve::bowed
        // relies on both: it looks back from the next point and divides by the time between two.
        // Hence "200>300" is refused, as its second time is 0 too.
        if (curve.points.empty() ? seconds != 0 : seconds <= curve.points.back().seconds)
            throw std::runtime_error("times must grow: " + std::string(word));
        std::string_view value = point.substr(0, at);
        if (value.ends_with('x')) {
            // One x marks the whole curve. The range is applied to the number as written, so "2x"
            // is checked as 2.
            curve.timesNote = true;
            value.remove_suffix(1);
        }
        curve.points.push_back({seconds, readNumber(value, low, high)});
    }
    if (curve.points.empty()) throw std::runtime_error("not a number: " + std::string(word));
    return curve;
}

// "2.7:0.5:0.1": pitch, loudness, seconds. A tone has only the loudness of its harmonics, one after the other.
Partial readPartial(std::string_view word, Source source, std::size_t harmonic) {
    // The position is the pitch: "tone 1 0.5" gives harmonic 1 at loudness 1 and harmonic 2 at
    // 0.5. The 0 seconds let it last as long as the note.
    if (source == Source::Tone) return {static_cast<double>(harmonic), readNumber(word, 0, 20), 0};
    const Words parts = split(word, ':');
    if (parts.size() != 3) throw std::runtime_error("should read PITCH:LOUDNESS:SECONDS: " + std::string(word));
    return {readNumber(parts[0], 0, 20000), readNumber(parts[1], 0, 20), readNumber(parts[2], .001, 20)};
}

// The unnamed last parameter only selects the overload by the type of the field.
double readValue(std::string_view word, const auto& rule, double) {
    return readNumber(word, rule.low, rule.high);
}

Curve readValue(std::string_view word, const auto& rule, const Curve&) {
    return readCurve(word, rule.low, rule.high);
}

// Reads a name and its value if one of the rules knows the name.
template <typename Owner> bool readWith(const auto& rules, std::string_view name, std::string_view word, Owner& owner) {
    const auto rule = std::ranges::find(rules, name, [](const auto& known) { return known.name; });
    if (rule == rules.end()) return false;
    // A name that is given twice keeps its last value.
    owner.*(rule->value) = readValue(word, *rule, owner.*(rule->value));
    return true;
}

// Calls `read` with each name and value from the word `first` on; it says whether it knew the name.
void readPairs(const Words& words, std::size_t first, const auto& read) {
    for (std::size_t i = first; i < words.size(); i += 2) {
        if (i + 1 == words.size()) throw std::runtime_error("has no value: " + std::string(words[i]));
        if (!read(words[i], words[i + 1])) throw std::runtime_error("unknown: " + std::string(words[i]));
    }
}

} // namespace

double Curve::at(double seconds) const {
    return bowed(seconds, 1);
}

double Curve::bowed(double seconds, double bow) const {
    // From here on some point is later than `seconds`, so the search below finds one. `seconds`
    // must not be negative, or there would be no point before it.
    if (seconds >= points.back().seconds) return points.back().value;
    const auto next = std::ranges::find_if(points, [=](const Point& point) { return point.seconds > seconds; });
    const Point &from = next[-1], &to = next[0];
    const double way = (seconds - from.seconds) / (to.seconds - from.seconds);
    if (bow == 1) return from.value + (to.value - from.value) * way;
    // Interpolates the powers and then undoes the power. From 0 to 1 with a bow of 0.5, halfway
    // gives 0.5 squared, 0.25, instead of 0.5. The values must not be negative here, as a
    // fractional power of them is not a number.
    const double first = std::pow(from.value, bow), last = std::pow(to.value, bow);
    return std::pow(first + (last - first) * way, 1 / bow);
}

Instrument readInstrument(const Words& words) {
    Instrument instrument;
    // The pairs begin after the word "instrument" and the name.
    readPairs(words, 2, [&](std::string_view name, std::string_view word) {
        if (name != "note") return readWith(PROPERTIES, name, word, instrument);
        instrument.pitch = toHertz(readPitch(word));
        return true;
    });
    return instrument;
}

bool isLayer(std::string_view firstWord) {
    return std::ranges::find(SOURCES, firstWord) != SOURCES.end();
}

Layer readLayer(const Words& words) {
    Layer layer;
    // The first word must have passed isLayer; otherwise the index lies beyond the enum.
    layer.source = static_cast<Source>(std::ranges::find(SOURCES, words[0]) - SOURCES.begin());
    std::size_t i = 1;
    // Digits come before letters in the character set, so the partials end at the first name.
    // Counting from 1 also gives readPartial its harmonic.
    for (; i < words.size() && words[i][0] <= '9'; ++i)
        layer.partials.push_back(readPartial(words[i], layer.source, i));
    readPairs(words, i, [&](std::string_view name, std::string_view word) {
        return readWith(NUMBERS, name, word, layer) || readWith(CURVES, name, word, layer);
    });
    return layer;
}

} // namespace sounds
