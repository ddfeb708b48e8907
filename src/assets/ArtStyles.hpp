#pragma once

#include "platform/Vector.hpp"

#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// A movement as the art describes it: for each thing that changes its values over the length of the movement.
class Keyframes {
public:
    explicit Keyframes(std::string_view body); // What stands in the braces of @keyframes.
    Pose at(double time) const;                // 0 to 1.

private:
    enum class Easing { None, In, Out, InOut, Hold };
    struct Key {
        double at, first, second;
        Easing easing;
    };
    using Track = std::vector<Key>;
    void add(double at, std::string_view values);
    static Point valueAt(const Track& track, double time);
    static double ease(Easing easing, double time);
    Track _translate, _rotate, _scale, _opacity;
};

/// Which colour stands in for which.
using Palette = std::vector<std::pair<std::uint32_t, std::uint32_t>>;

struct ArtClass {
    std::vector<std::pair<std::string, std::string>> properties; // In order, without the palette.
    Palette palette;
};

/// The CSS of drawings: classes, palettes and movements. Rules for browsers only are passed over.
class ArtStyles {
public:
    void read(std::string_view css); // Adds to what was read before. Key colours stand before their palettes.
    const ArtClass* findClass(std::string_view name) const;
    const Keyframes* findMotion(std::string_view name) const;

private:
    std::map<std::string, std::uint32_t, std::less<>> _keyColors; // "--main"
    std::map<std::string, ArtClass, std::less<>> _classes;
    std::map<std::string, Keyframes, std::less<>> _motions;
};

/// "#e2512f", also short or in capitals; white and black by name. Throws std::invalid_argument for anything else.
std::uint32_t readColor(std::string_view text);
