#include "sounds/Instrument.hpp"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>
#include <string>

namespace sounds {
namespace {

constexpr std::array<std::string_view, 6> SOURCES {"ring", "body", "string", "tone", "noise", "crackle"};

template <typename Value> struct Rule {
    std::string_view name;
    Value Layer::*value;
    double low, high;
};

constexpr std::array NUMBERS {
    Rule<double> {"loud", &Layer::loud, 0, 20},        Rule<double> {"attack", &Layer::attack, 0, 10},
    Rule<double> {"last", &Layer::last, .001, 20},     Rule<double> {"release", &Layer::release, .001, 10},
    Rule<double> {"flicker", &Layer::flicker, 0, 200}, Rule<double> {"narrow", &Layer::narrow, .3, 50},
    Rule<double> {"bloom", &Layer::bloom, 0, 2},       Rule<double> {"pluck", &Layer::pluck, .01, .5},
};

constexpr std::array CURVES {
    Rule<Curve> {"shape", &Layer::shape, 0, 1},       Rule<Curve> {"bend", &Layer::bend, -60, 60},
    Rule<Curve> {"vibrato", &Layer::vibrato, 0, 12},  Rule<Curve> {"low", &Layer::low, 1, 20000},
    Rule<Curve> {"high", &Layer::high, 1, 20000},     Rule<Curve> {"band", &Layer::band, 1, 20000},
    Rule<Curve> {"clicks", &Layer::clicks, 0, 20000},
};

// "200>3000@0.1>400@0.5": 200 at first, 3000 after 0.1 seconds, 400 after 0.5.
Curve readCurve(std::string_view word, double low, double high) {
    Curve curve = 0;
    curve.points.clear();
    for (const std::string_view point : split(word, '>')) {
        const std::size_t at = std::min(point.find('@'), point.size());
        const double seconds = at < point.size() ? readNumber(point.substr(at + 1), 0, 600) : 0;
        if (curve.points.empty() ? seconds != 0 : seconds <= curve.points.back().seconds)
            throw std::runtime_error("times must grow: " + std::string(word));
        std::string_view value = point.substr(0, at);
        if (value.ends_with('x')) {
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
    if (source == Source::Tone) return {static_cast<double>(harmonic), readNumber(word, 0, 20), 0};
    const Words parts = split(word, ':');
    if (parts.size() != 3) throw std::runtime_error("should read PITCH:LOUDNESS:SECONDS: " + std::string(word));
    return {readNumber(parts[0], 0, 20000), readNumber(parts[1], 0, 20), readNumber(parts[2], .001, 20)};
}

void readProperty(std::string_view name, std::string_view word, Layer& layer) {
    for (const auto& rule : NUMBERS)
        if (name == rule.name) return void(layer.*rule.value = readNumber(word, rule.low, rule.high));
    for (const auto& rule : CURVES)
        if (name == rule.name) return void(layer.*rule.value = readCurve(word, rule.low, rule.high));
    throw std::runtime_error("unknown: " + std::string(name));
}

} // namespace

double Curve::at(double seconds) const {
    return bowed(seconds, 1);
}

double Curve::bowed(double seconds, double bow) const {
    if (seconds >= points.back().seconds) return points.back().value;
    const auto next = std::ranges::find_if(points, [=](const Point& point) { return point.seconds > seconds; });
    const Point &from = next[-1], &to = next[0];
    const double way = (seconds - from.seconds) / (to.seconds - from.seconds);
    if (bow == 1) return from.value + (to.value - from.value) * way;
    const double first = std::pow(from.value, bow), last = std::pow(to.value, bow);
    return std::pow(first + (last - first) * way, 1 / bow);
}

bool isLayer(std::string_view firstWord) {
    return std::ranges::find(SOURCES, firstWord) != SOURCES.end();
}

Layer readLayer(const Words& words) {
    Layer layer;
    layer.source = static_cast<Source>(std::ranges::find(SOURCES, words[0]) - SOURCES.begin());
    std::size_t i = 1;
    for (; i < words.size() && words[i][0] <= '9'; ++i)
        layer.partials.push_back(readPartial(words[i], layer.source, i));
    for (; i < words.size(); i += 2) {
        if (i + 1 == words.size()) throw std::runtime_error("has no value: " + std::string(words[i]));
        readProperty(words[i], words[i + 1], layer);
    }
    return layer;
}

} // namespace sounds
