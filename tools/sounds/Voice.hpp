#pragma once

#include "sounds/Chance.hpp"
#include "sounds/Instrument.hpp"

#include <vector>

namespace sounds {

/// The samples of one note, from its start until it has died away: in mono, without the room.
std::vector<double> playNote(const Note& note, Chance& chance);

} // namespace sounds
