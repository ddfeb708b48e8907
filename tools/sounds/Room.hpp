#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace sounds {

/// A small room: sixteen echoes that feed each other until they have died away.
class Room {
public:
    double left = 0, right = 0; // What comes back from the walls.

    explicit Room(double seconds); // How long it rings.
    void feed(double sample);

private:
    struct Wall {
        std::vector<double> past; // As long as the way to the wall and back.
        double echo = 0;          // How much of a sound comes back.
        double heard = 0;         // The last sample that did.
    };

    std::array<Wall, 16> _walls;
    std::array<std::vector<double>, 3> _blurs {
        std::vector<double>(71), std::vector<double>(119), std::vector<double>(167)};
    std::size_t _time = 0; // In samples.
    double _level = 0;
};

} // namespace sounds
