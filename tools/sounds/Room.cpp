#include "sounds/Room.hpp"

#include "sounds/Filter.hpp"

#include <cmath>

namespace sounds {

Room::Room(double seconds) {
    double way = .009 * (.5 + seconds); // Seconds to a wall and back; no two walls are equally far.
    for (Wall& wall : _walls) {
        wall.past.resize(static_cast<std::size_t>(way * RATE));
        wall.echo = std::pow(10, -3 * way / seconds);
        way *= 1.1;
    }
    const double usual = _walls[8].echo;
    _level = std::sqrt((1 - usual * usual) / 8); // As much comes back as went in, however long it takes.
}

void Room::feed(double sample) {
    for (auto& blur : _blurs) { // Smears each knock into a small cloud.
        double& past = blur[_time % blur.size()];
        const double blurred = past - .6 * sample;
        past = sample + .6 * blurred;
        sample = blurred;
    }
    double sum = 0;
    for (Wall& wall : _walls) {
        wall.heard += .55 * (wall.past[_time % wall.past.size()] - wall.heard); // Walls dull what they send back.
        sum += wall.heard;
    }
    for (Wall& wall : _walls) wall.past[_time % wall.past.size()] = sample + (wall.heard - sum / 8) * wall.echo;

    left = right = 0;
    for (std::size_t i = 0; i < _walls.size(); i += 4) {
        left += (_walls[i].heard - _walls[i + 2].heard) * _level;
        right += (_walls[i + 1].heard - _walls[i + 3].heard) * _level;
    }
    ++_time;
}

} // namespace sounds
