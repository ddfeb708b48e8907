/*
 * Parses the body of a "@keyframes" rule and computes the pose at a given time. The constructor
 * splits the body into blocks, and add() spreads their values over four tracks, one per property,
 * whose keys stay sorted by time. Later at() asks valueAt() for the tracks that have keys; it
 * finds the keys around the time and blends them by an Easing. A key may bring its own easing,
 * which then goes before the caller's.
 */
#include "assets/svg/Keyframes.hpp"

#include "assets/svg/ArtText.hpp"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <string>

// The table is static, so the keys can hold the returned pointer for as long as they like.
const Easing* Easing::find(std::string_view name) {
    static constexpr Easing EASINGS[] {
        {"linear", 0, 1},
        {"ease-in", .42, 1},
        {"ease-out", 0, .58},
        {"ease-in-out", .42, .58},
        {"step-end", 0, 0, true}};
    const auto found = std::ranges::find(EASINGS, name, &Easing::name);
    return found == std::end(EASINGS) ? nullptr : found;
}

double Easing::at(double time) const {
    // The earlier key holds until the next one is reached.
    if (isStep) return 0;
    // A binary search finds how far along the curve that time lies.
    double low = 0;
    double high = 1;
    double along = time;
    // Halving 24 times narrows the place down to less than a ten-millionth, and needs no
    // derivative.
    for (int step = 0; step < 24; ++step) {
        along = (low + high) / 2;
        const double back = 1 - along;
        // This is the time coordinate of a cubic Bézier curve with control points at start,0 and
        // end,1. It never falls while start and end lie between 0 and 1, which the search relies
        // on.
        const double there = 3 * along * back * back * start + 3 * along * along * back * end + along * along * along;
        if (there < time) {
            low = along;
        } else {
            high = along;
        }
    }
    // The value coordinate of the same curve. With start 0 and end 1 both formulas are equal, so
    // "linear" returns the time itself.
    return along * along * (3 - 2 * along);
}

Keyframes::Keyframes(std::string_view body) {
    while (true) {
        const std::size_t open = body.find('{'), close = body.find('}', std::min(open, body.size()));
        if (close == std::string_view::npos) return;
        const std::string_view values = body.substr(open + 1, close - open - 1);
        // One block may serve several times: "0%, 100% {opacity:1}" adds two keys.
        add(wordsIn(body.substr(0, open), ','), values);
        body.remove_prefix(close + 1);
    }
}

Keyframes::Track* Keyframes::trackNamed(std::string_view property) {
    if (property == "translate") return &_translate;
    if (property == "rotate") return &_rotate;
    if (property == "scale") return &_scale;
    if (property == "opacity") return &_opacity;
    return nullptr;
}

void Keyframes::add(const std::vector<std::string_view>& percentages, std::string_view values) {
    constexpr std::size_t MAX_KEYS = 600; // Two for each frame of the longest clip.
    const std::vector<Property> properties = propertiesIn(values);
    const Easing* easing = nullptr;
    // The easing needs a pass of its own, since it may be written behind the values it applies to.
    // Without one the pointer stays null and valueAt() uses the caller's.
    for (const auto& [name, value] : properties) {
        if (name != "animation-timing-function") continue;
        easing = Easing::find(value);
        if (!easing) throw std::invalid_argument('"' + std::string(value) + "\" is no easing");
    }
    for (const auto& [name, value] : properties) {
        Track* const track = trackNamed(name);
        if (!track) continue;
        std::vector<double> numbers = numbersIn(value);
        if (numbers.empty()) throw std::invalid_argument(std::string(name) + " needs a number");
        // "scale:2" scales both axes, but "translate:5" moves along x only. Rotation and opacity
        // have no use for the second number.
        if (numbers.size() == 1) numbers.push_back(track == &_scale ? numbers[0] : 0);
        if (track->size() + percentages.size() > MAX_KEYS) throw std::invalid_argument("There are too many keys");
        for (const std::string_view percentage : percentages) {
            const double at = numberIn(percentage) / 100;
            // A key goes behind those of the same time, so the track stays sorted and the one
            // written last counts from that time on.
            const auto behind = std::ranges::upper_bound(*track, at, {}, &Key::at);
            track->insert(behind, {at, numbers[0], numbers[1], easing});
        }
    }
}

Point Keyframes::valueAt(const Track& track, double time, const Easing& easing) {
    constexpr double ROUNDING = 5e-4; // Percentages in the art are rounded.
    // Values are rounded to this many steps per unit, so that a movement has equal values on its way back.
    constexpr double STEPS = 4096;
    // A key at 66.67% should count as reached at two thirds of the time. Since .66667 is below
    // .6667, the time is moved ahead a little for the search.
    const auto next = std::ranges::upper_bound(track, time + ROUNDING, {}, &Key::at);
    // The track must not be empty, which at() checks. Before the first key and after the last,
    // both keys are the same one, so its value holds.
    const Key& from = next == track.begin() ? *next : *std::prev(next);
    const Key& to = next == track.end() ? from : *next;
    const Easing& chosen = from.easing ? *from.easing : easing;
    const double duration = to.at - from.at;
    // The time may lie just before the key that the tolerance has chosen, which would make the
    // share negative. A duration of 0 must not be divided by.
    const double share = duration > 0 ? chosen.at(std::max(0., (time - from.at) / duration)) : 0;
    return {
        std::round(std::lerp(from.first, to.first, share) * STEPS) / STEPS,
        std::round(std::lerp(from.second, to.second, share) * STEPS) / STEPS};
}

Pose Keyframes::at(double time, const Easing& easing) const {
    Pose pose;
    if (!_translate.empty()) {
        const Point offset = valueAt(_translate, time, easing);
        pose.x = offset.x;
        pose.y = offset.y;
    }
    // A property without keys keeps the default of Pose.
    if (!_rotate.empty()) pose.rotation = valueAt(_rotate, time, easing).x;
    if (!_scale.empty()) {
        const Point scale = valueAt(_scale, time, easing);
        pose.scaleX = scale.x;
        pose.scaleY = scale.y;
    }
    if (!_opacity.empty()) pose.opacity = valueAt(_opacity, time, easing).x;
    return pose;
}
