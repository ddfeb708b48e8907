/*
 * Turns the body of a CSS @keyframes rule into one sorted track of keys per property, and reads a
 * pose from these tracks at a time between 0 and 1. The constructor splits the body into blocks,
 * add() files their values by time, and at() samples each track through valueAt(). An easing bends
 * the way from one key to the next.
 */
#include "assets/Keyframes.hpp"

#include "assets/ArtText.hpp"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <string>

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
    if (isStep) return 0;
    // The curve is a cubic Bezier with the control points (start, 0) and (end, 1). Halving finds
    // the place whose x is the time, and 24 halvings leave an error below 1e-7.
    double low = 0, high = 1, along = time; // Where on its curve that time lies.
    for (int step = 0; step < 24; ++step) {
        along = (low + high) / 2;
        const double back = 1 - along;
        const double there = 3 * along * back * back * start + 3 * along * along * back * end + along * along * along;
        (there < time ? low : high) = along;
    }
    // The y at that place. With 0 and 1, as for linear, x has this same formula, so the time comes
    // back as it was.
    return along * along * (3 - 2 * along);
}

Keyframes::Keyframes(std::string_view body) {
    while (true) {
        const std::size_t open = body.find('{'), close = body.find('}', std::min(open, body.size()));
        if (close == std::string_view::npos) return;
        const std::string_view values = body.substr(open + 1, close - open - 1);
        for (const std::string_view at : wordsIn(body.substr(0, open), ',')) add(numberIn(at) / 100, values);
        body.remove_prefix(close + 1);
    }
}

void Keyframes::add(double at, std::string_view values) {
    // The easing is sought before the values are filed, so it also holds for values written ahead
    // of it in the block. Without one it stays null, and valueAt() takes the easing of the whole
    // animation.
    const std::vector<Property> properties = propertiesIn(values);
    const Easing* easing = nullptr;
    for (const auto& [name, value] : properties) {
        if (name != "animation-timing-function") continue;
        easing = Easing::find(value);
        if (!easing) throw std::invalid_argument('"' + std::string(value) + "\" is no easing");
    }
    for (const auto& [name, value] : properties) {
        Track* const track = name == "translate" ? &_translate
            : name == "rotate"                   ? &_rotate
            : name == "scale"                    ? &_scale
            : name == "opacity"                  ? &_opacity
                                                 : nullptr;
        if (!track) continue;
        std::vector<double> numbers = numbersIn(value);
        if (numbers.empty()) throw std::invalid_argument(std::string(name) + " needs a number");
        // "scale: 2" means 2 both ways, but "translate: 5" means 5 and 0.
        if (numbers.size() == 1) numbers.push_back(track == &_scale ? numbers[0] : 0);
        // Going behind equal times keeps the track sorted. Two keys at one time make a jump:
        // values run up to the first and go on from the last.
        const auto behind = std::ranges::upper_bound(*track, at, {}, &Key::at);
        track->insert(behind, {at, numbers[0], numbers[1], easing});
    }
}

Point Keyframes::valueAt(const Track& track, double time, const Easing& easing) {
    constexpr double ROUNDING = 5e-4; // Percentages in the art are rounded.
    const auto next = std::ranges::upper_bound(track, time + ROUNDING, {}, &Key::at);
    // The track must not be empty here, which at() sees to. Before the first key and after the
    // last, the value stands still.
    if (next == track.begin()) return {next->first, next->second};
    const Key& from = *std::prev(next);
    if (next == track.end()) return {from.first, from.second};
    // A key at .3334 counts as reached at time .3333, which would give a share below 0.
    const double share =
        (from.easing ? *from.easing : easing).at(std::max(0., (time - from.at) / (next->at - from.at)));
    return {std::lerp(from.first, next->first, share), std::lerp(from.second, next->second, share)};
}

Pose Keyframes::at(double time, const Easing& easing) const {
    const auto read = [&](const Track& track, double& first, double& second) {
        if (track.empty()) return;
        constexpr double STEPS = 4096; // To the unit, so that the same place is the same number on the way back.
        const Point value = valueAt(track, time, easing);
        first = std::round(value.x * STEPS) / STEPS;
        second = std::round(value.y * STEPS) / STEPS;
    };
    Pose pose;
    double opacity = 1, none = 0;
    read(_translate, pose.x, pose.y);
    read(_rotate, pose.rotation, none);
    read(_scale, pose.scaleX, pose.scaleY);
    read(_opacity, opacity, none);
    if (!_opacity.empty()) pose.opacity = opacity;
    return pose;
}
