#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace sounds {

/// The reverb of a small room: sixteen delay lines that feed each other.
class Room {
public:
    /// The reverb's output for the last sample.
    double left = 0, right = 0;

    /// The reverb dies away in this many seconds.
    explicit Room(double seconds);
    void feed(double sample);

private:
    struct Wall {
        std::vector<double> past; // The delay line.
        double echo = 0;          // The share of the sound that comes back.
        double heard = 0;         // The last sample that came back.
    };

    std::array<Wall, 16> _walls;
    std::array<std::vector<double>, 3> _blurs {
        std::vector<double>(71), std::vector<double>(119), std::vector<double>(167)};
    std::size_t _time = 0; // In samples.
    double _level = 0;
};

} // namespace sounds
