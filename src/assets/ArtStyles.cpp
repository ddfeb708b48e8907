/*
 * Reads a small part of CSS into colours, classes and movements that are found by name, and works
 * out the pose of a movement at a given time. ArtStyles::read() removes comments, cuts the text
 * into rules and sorts them by selector. The body of a movement goes to Keyframes, which keeps one
 * track of keys for each property and blends each track on its own.
 */
#include "assets/ArtStyles.hpp"

#include "assets/ArtText.hpp"

#include <algorithm>
#include <charconv>
#include <stdexcept>

Keyframes::Keyframes(std::string_view body) {
    while (true) {
        // Without an opening brace the search starts at the end and finds nothing, so an
        // unfinished last block is dropped.
        const std::size_t open = body.find('{'), close = body.find('}', std::min(open, body.size()));
        if (close == std::string_view::npos) return;
        const std::string_view values = body.substr(open + 1, close - open - 1);
        // "0%, 50%" adds the same values at 0 and at .5.
        for (const std::string_view at : wordsIn(body.substr(0, open), ',')) add(numberIn(at) / 100, values);
        body.remove_prefix(close + 1);
    }
}

void Keyframes::add(double at, std::string_view values) {
    const std::vector<Property> properties = propertiesIn(values);
    // The easing is looked for first, because it may stand behind the values it applies to. It
    // holds for every track that this block adds to.
    Easing easing = Easing::None;
    for (const auto& [name, value] : properties)
        if (name == "animation-timing-function")
            easing = value == "ease-in"   ? Easing::In
                : value == "ease-out"     ? Easing::Out
                : value == "ease-in-out"  ? Easing::InOut
                : value.starts_with("st") ? Easing::Hold
                                          : Easing::None;
    for (const auto& [name, value] : properties) {
        Track* const track = name == "translate" ? &_translate
            : name == "rotate"                   ? &_rotate
            : name == "scale"                    ? &_scale
            : name == "opacity"                  ? &_opacity
                                                 : nullptr;
        if (!track) continue;
        std::vector<double> numbers = numbersIn(value);
        if (numbers.empty()) throw std::invalid_argument(std::string(name) + " needs a number");
        // A single number counts for both directions of a scale, but leaves the second value of
        // the others at 0: "scale: 1.2" is 1.2 and 1.2, "translate: 5px" is 5 and 0.
        if (numbers.size() == 1) numbers.push_back(track == &_scale ? numbers[0] : 0);
        // Keys stay sorted by time, and a new one goes behind those of the same time. So a value
        // runs towards the first of them and then jumps to the last.
        const auto behind = std::ranges::find_if(*track, [at](const Key& key) { return key.at > at; });
        track->insert(behind, {at, numbers[0], numbers[1], easing});
    }
}

// How far a value has come when so much of the time between two keys is over.
double Keyframes::ease(Easing easing, double time) {
    // No progress means that the old value stays until the next key is reached.
    if (easing == Easing::Hold) return 0;
    if (easing == Easing::None) return time;
    // The curve from (0, 0) to (1, 1) with the control points (x1, 0) and (x2, 1).
    const double x1 = easing == Easing::Out ? 0 : .42, x2 = easing == Easing::In ? 1 : .58;
    // x grows with s, so 24 halvings find the s whose x is the time, to within a ten-millionth.
    double low = 0, high = 1, s = time;
    for (int step = 0; step < 24; ++step) {
        s = (low + high) / 2;
        const double x = 3 * s * (1 - s) * (1 - s) * x1 + 3 * s * s * (1 - s) * x2 + s * s * s;
        (x < time ? low : high) = s;
    }
    // This is the curve's y at s: with control heights 0 and 1, 3s²(1 - s) + s³ comes down to s²(3
    // - 2s).
    return s * s * (3 - 2 * s);
}

// The track must not be empty, which at() checks. Before the first key its value holds, and after
// the last key that one's.
Point Keyframes::valueAt(const Track& track, double time) {
    constexpr double ROUNDING = 5e-4; // Percentages in the art are rounded.
    // A key at 66.67% counts as reached by frame 2 of 3, whose time is only .66667.
    const auto next = std::ranges::find_if(track, [time](const Key& key) { return key.at > time + ROUNDING; });
    if (next == track.begin()) return {next->first, next->second};
    const Key& from = *std::prev(next);
    if (next == track.end()) return {from.first, from.second};
    // The tolerance can pick a key slightly ahead of the time, and max() keeps the share from
    // going below 0. The easing is that of the key where the stretch begins.
    const double share = ease(from.easing, std::max(0., (time - from.at) / (next->at - from.at)));
    return {from.first + (next->first - from.first) * share, from.second + (next->second - from.second) * share};
}

// A property without keys keeps the default of Pose.
Pose Keyframes::at(double time) const {
    Pose pose;
    if (!_translate.empty()) {
        const Point offset = valueAt(_translate, time);
        pose.x = offset.x, pose.y = offset.y;
    }
    if (!_rotate.empty()) pose.rotation = valueAt(_rotate, time).x;
    if (!_scale.empty()) {
        const Point scale = valueAt(_scale, time);
        pose.scaleX = scale.x, pose.scaleY = scale.y;
    }
    if (!_opacity.empty()) pose.opacity = valueAt(_opacity, time).x;
    return pose;
}

static std::string withoutComments(std::string_view css) {
    std::string clean;
    while (true) {
        const std::size_t start = css.find("/*");
        clean += css.substr(0, start);
        // An unclosed comment swallows the rest of the text.
        const std::size_t end = css.find("*/", std::min(start, css.size()));
        if (end == std::string_view::npos) return clean;
        css.remove_prefix(end + 2);
    }
}

void ArtStyles::read(std::string_view css) {
    const std::string clean = withoutComments(css);
    // The pieces cut out below are views into clean, so whatever is kept must be copied.
    for (std::string_view rest = clean;;) {
        const std::size_t open = rest.find('{');
        if (open == std::string_view::npos) return;
        std::size_t close = open + 1;
        // Blocks inside @keyframes have braces of their own, so the count finds the brace that
        // closes the whole rule. If there is none, the body reaches to the end of the text.
        for (int depth = 1; close < rest.size(); ++close) {
            if (rest[close] == '{') ++depth;
            if (rest[close] == '}' && --depth == 0) break;
        }
        const std::string_view selector = trimmed(rest.substr(0, open));
        const std::string_view body = rest.substr(open + 1, close - open - 1);
        rest.remove_prefix(std::min(close + 1, rest.size()));

        if (selector == ":root") {
            for (const auto& [name, value] : propertiesIn(body))
                _keyColors.insert_or_assign(std::string(name), readColor(value));
        } else if (selector.starts_with("@keyframes")) {
            // Skips the 10 characters of "@keyframes". A later movement of the same name replaces
            // the earlier one.
            _motions.insert_or_assign(std::string(trimmed(selector.substr(10))), Keyframes(body));
        } else if (selector.starts_with('.')) {
            // A class that occurs again adds to its earlier properties and palette.
            ArtClass& made = _classes[std::string(selector.substr(1))];
            // If "--main" is #ff0000 in :root, "--main: #00ff00" in a class pairs red with green.
            // The colour is looked up now, so a key that is not yet known is passed over.
            for (const auto& [name, value] : propertiesIn(body)) {
                if (!name.starts_with("--"))
                    made.properties.emplace_back(name, value);
                else if (const auto key = _keyColors.find(name); key != _keyColors.end())
                    made.palette.emplace_back(key->second, readColor(value));
            }
        }
    }
}

const ArtClass* ArtStyles::findClass(std::string_view name) const {
    const auto found = _classes.find(name);
    return found == _classes.end() ? nullptr : &found->second;
}

const Keyframes* ArtStyles::findMotion(std::string_view name) const {
    const auto found = _motions.find(name);
    return found == _motions.end() ? nullptr : &found->second;
}

std::uint32_t readColor(std::string_view text) {
    if (text == "white") return 0xFFFFFF;
    if (text == "black") return 0;
    std::uint32_t rgb = 0;
    const char* const end = text.data() + text.size();
    if ((text.size() == 7 || text.size() == 4) && text.front() == '#') {
        const auto [stop, error] = std::from_chars(text.data() + 1, end, rgb, 16);
        // The digits must reach the end of the text, so "#12g" is refused. The short "#abc" is
        // spread to 0x0A0B0C, and times 0x11 that is 0xAABBCC.
        if (error == std::errc() && stop == end)
            return text.size() == 7 ? rgb : ((rgb & 0xF00) << 8 | (rgb & 0xF0) << 4 | (rgb & 0xF)) * 0x11;
    }
    throw std::invalid_argument('"' + std::string(text) + "\" is no colour");
}
