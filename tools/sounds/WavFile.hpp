#pragma once

#include "sounds/Recording.hpp"

#include <string>

namespace sounds {

/// Plain has 16 bits per sample. Packed is ADPCM at a quarter of that size, for long sounds.
enum class Packing { Plain, Packed };

/// The bytes of a WAV file.
std::string toWav(const Recording& recording, Packing packing);

} // namespace sounds
